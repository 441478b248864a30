/*
 * Helpers that let browser tests open and fill the form for a behaviour or achievement record.
 * They keep no state: the form is looked up by its element on each use, and a row of the search
 * leads to it.
 */
import { type Locator, type Page, expect } from '../journey.ts';
import { callsOf } from '../school.ts';

export { button } from '../parts.ts';
export { MONDAY as NOW } from '../school.ts';

export const form = (page: Page) => page.locator('f-student-points');
export const sent = callsOf('Quorvel.');

/** By keyboard in a searchable list, or in the device's own. */
export async function choose(within: Locator, label: string, text: string): Promise<void> {
  // The label is matched by its start alone, and goes into the pattern unescaped.
  const field = within.getByLabel(new RegExp(`^${label}`)).first();
  if (await field.evaluate(({ tagName }) => tagName === 'SELECT')) {
    const value = await field.locator('option', { hasText: text }).first().getAttribute('value');
    await field.selectOption(value);
    return;
  }
  await field.focus();
  await field.pressSequentially(text);
  // Enter takes an option of the list, so the list must first have narrowed to the text; pressed
  // sooner, it could take another.
  await expect(within.page().getByRole('option').first()).toContainText(text);
  await field.press('Enter');
}

/** What the school requires of a behaviour record. */
export async function fillBehaviour(page: Page, type = 'No homework'): Promise<void> {
  await choose(form(page), 'Behaviour type', type);
  await choose(form(page), 'Location', 'Corridor');
  await form(page).getByLabel('Comments').fill('Seen twice');
}

/** Opens the form from a row of the search. */
export async function addFromRow(page: Page, kind: 'behaviour' | 'achievement', place = 0): Promise<void> {
  const row = page.locator('b-student-search').nth(place);
  await row.locator('pr-s-student').click();
  await row.getByRole('button', { name: kind }).click();
  await form(page).waitFor();
}
