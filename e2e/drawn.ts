import { setTimeout as sleep } from 'node:timers/promises';
import type { Locator, Page } from '@playwright/test';

const PRESSES = ['click', 'tap', 'check', 'uncheck', 'press'] as const;

/** Milliseconds after which a page that draws nothing, as under a stopped clock, is no longer waited for. */
const PATIENCE = 2000;

let isInstalled = false;

/**
 * The client draws what a press has changed with the next picture. A person sees that picture before pressing again;
 * a journey could still find the rows and ticks of before. So from now on every press ends with that picture.
 */
export function endPressesDrawn(page: Page): void {
  if (isInstalled) return;
  isInstalled = true;
  const locators: Locator = Object.getPrototypeOf(page.locator('html'));
  for (const name of PRESSES) {
    const press = locators[name] as (this: Locator, ...parameters: unknown[]) => Promise<void>;
    locators[name] = async function (this: Locator, ...parameters: unknown[]) {
      await press.apply(this, parameters);
      // The press may have closed its window, or led to another document.
      const drawn = this.page()
        .evaluate('new Promise(requestAnimationFrame)')
        .catch(() => undefined);
      await Promise.race([drawn, sleep(PATIENCE)]);
    };
  }
}
