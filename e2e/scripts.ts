import { readFileSync, readdirSync } from 'node:fs';
import type { Page } from '@playwright/test';

/** Milliseconds without a request after which the browser has all that the page may need. */
const QUIET = 3_000;

/** Waits until the dialogs have come that can be opened from the page. */
export async function scriptsHaveCome(page: Page): Promise<void> {
  let last = Date.now();
  const note = () => (last = Date.now());
  page.on('request', note);
  while (Date.now() - last < QUIET) await page.waitForTimeout(200);
  page.off('request', note);
}

/** Until the next load, the files of the client that is open are gone from the server. */
export async function release(page: Page): Promise<void> {
  let isOld = true;
  await page.route('**/*', (route) => {
    isOld &&= !route.request().isNavigationRequest();
    return isOld && route.request().url().endsWith('.js') ? route.fulfill({ status: 404 }) : route.continue();
  });
}

/** The address of the built file in which something is said. */
export function fileWith(client: string, pattern: RegExp): string {
  const folder = process.env['CLIENT'] ?? client;
  const found = readdirSync(folder).find(
    (name) => name.endsWith('.js') && pattern.test(readFileSync(`${folder}/${name}`, 'utf8')),
  );
  return `**/${found}`;
}

/** The address of the built file that a component is in. */
export const fileOf = (client: string, selector: string) =>
  fileWith(client, new RegExp(`selectors: ?\\[\\[["'\`]${selector}["'\`]`));
