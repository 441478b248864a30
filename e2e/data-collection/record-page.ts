import { childrenOf } from '../../demo-school/accounts.ts';
import { fullName } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import type { Page } from '../journey.ts';

export const UPDATE = '/#!/data-collection/update-information';
export const MANAGE = '/#!/data-collection/manage';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const firstName = (page: Page) => page.getByRole('textbox', { name: 'Preferred first name' });
export const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

export function familyOf({ school }: SchoolServer) {
  const account = school.accounts.find(({ username }) => username === 'parent')!;
  return { parent: school.parents[0], children: childrenOf(account, school) };
}

/** What the calls of a method have carried. */
export const sent = ({ calls }: SchoolServer, method: string) =>
  calls
    .filter((call) => call.method === `Quorvel.${method}`)
    .map(({ params }) => Object.fromEntries(Object.entries(params).filter(([name]) => !/token/i.test(name))));

/** In the list of a wide window, or the drop-down of a phone. */
export async function choosePerson(page: Page, person: Parameters<typeof fullName>[0]): Promise<void> {
  const screen = page.locator('b-collection-update');
  await screen.locator('form').waitFor();
  if (page.viewportSize()!.width <= 740) await screen.locator('pr-user-selector [aria-expanded]').click();
  await screen
    .getByRole('listitem')
    .getByRole('button', { name: fullName(person) })
    .click();
}
