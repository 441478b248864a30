import type { Dialog, Page } from '@playwright/test';
import type { Username } from '../demo-school/accounts.ts';
import type { SchoolServer } from '../demo-school/server/school-server.ts';

/** The school has a name of its own, as on the web: on "localhost" the client would look for a developer's server. */
export const addressOfSchool = ({ url }: SchoolServer) => `http://school.test:${new URL(url).port}/`;

/** The home page of somebody who is signed in. */
export const homeMenu = (page: Page) => page.getByRole('navigation', { name: 'Main menu' });

/** Loads the client at an address, with the account signed in as it is after a reload, and waits for the first page. */
export async function arriveAt(
  { school }: SchoolServer,
  page: Page,
  account: Username,
  address: string,
): Promise<void> {
  const { token } = school.sessions.open(school.accounts.find(({ username }) => username === account)!);
  // A client that is open already would only follow the address. What is typed in it may go.
  if (page.url() !== 'about:blank') {
    const letGo = (dialog: Dialog) => dialog.accept();
    page.on('dialog', letGo);
    await page.goto('about:blank');
    page.off('dialog', letGo);
  }
  const script = await page.addInitScript((kept) => {
    sessionStorage.clear();
    sessionStorage.setItem('aToken', kept);
  }, JSON.stringify(token));
  await page.goto(address, { waitUntil: 'commit' });
  await (address === '/' ? homeMenu(page) : page.locator('app-root > ui-view > *').first()).waitFor({
    state: 'attached',
  });
  await script.dispose();
}
