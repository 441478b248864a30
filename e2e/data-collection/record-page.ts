/*
 * Holds what the tests of the data collection pages share: addresses, the family they act as, and
 * ways to find fields, people and recorded calls.
 */
import { childrenOf } from '../../demo-school/accounts.ts';
import { fullName } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import type { Page } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button, dialog } from '../parts.ts';

export const UPDATE = '/#!/data-collection/update-information';
export const MANAGE = '/#!/data-collection/manage';

export const firstName = (page: Page) => page.getByRole('textbox', { name: 'Preferred first name' });

export function familyOf({ school }: SchoolServer) {
  // The parent is simply the first of the school, while the children are looked up through the
  // account; both must belong to one family.
  const account = school.accounts.find(({ username }) => username === 'parent')!;
  return { parent: school.parents[0], children: childrenOf(account, school) };
}

/**
 * Takes the method without its prefix, whereas `refuse` and `delay` want the full name.
 */
export const sent = callsOf('Quorvel.');

/** In the list of a wide window, or the drop-down of a phone. */
export async function choosePerson(page: Page, person: Parameters<typeof fullName>[0]): Promise<void> {
  const screen = page.locator('b-collection-update');
  await screen.locator('form').waitFor();
  // At 740 pixels or less the people are in a closed drop-down, which has to be opened first.
  if (page.viewportSize()!.width <= 740) await screen.locator('pr-user-selector [aria-expanded]').click();
  await screen
    .getByRole('listitem')
    .getByRole('button', { name: fullName(person) })
    .click();
}
