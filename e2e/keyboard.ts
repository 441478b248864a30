import { type Locator, type Page, expect } from '@playwright/test';

const MOST_STOPS = 150;

/** Walks to an element with Tab alone, so that one which the keyboard can't reach fails the journey. */
export async function tabTo(target: Locator): Promise<void> {
  await expect(target).toBeEnabled();
  const isAhead = await target.evaluate(
    (element) => !(element.compareDocumentPosition(document.activeElement!) & Node.DOCUMENT_POSITION_FOLLOWING),
  );
  for (let stop = 0; stop < MOST_STOPS; stop++) {
    if (await target.evaluate((element) => element === document.activeElement)) return;
    await target.page().keyboard.press(isAhead ? 'Tab' : 'Shift+Tab');
  }
  await expect(target).toBeFocused();
}

export async function pressOn(target: Locator, ...keys: string[]): Promise<void> {
  await tabTo(target);
  for (const key of keys.length ? keys : ['Enter']) await target.page().keyboard.press(key);
}

export async function typeIn(target: Locator, text: string): Promise<void> {
  await tabTo(target);
  await target.page().keyboard.type(text);
}

/** Chooses in a `b-select` with the arrows. */
export async function chooseByKeys(field: Locator, option: string): Promise<void> {
  const page = field.page();
  await pressOn(field, 'ArrowDown');
  const marked = page.locator('.ng-option-marked');
  for (let row = 0; row < MOST_STOPS && !(await marked.innerText()).includes(option); row++) {
    const before = await marked.getAttribute('aria-posinset');
    await page.keyboard.press('ArrowDown');
    // The mark is drawn a frame later; read too early, it leads past the row that is wanted.
    await expect(marked).not.toHaveAttribute('aria-posinset', before!);
  }
  await expect(marked).toContainText(option);
  await page.keyboard.press('Enter');
}

/** Goes from one member of staff to another in the header's switch. */
export async function switchByKeys(page: Page, from: string, to: string): Promise<void> {
  await page.locator('pr-switch').getByRole('button', { name: from }).press('Enter');
  await expect(page.getByRole('option').first()).toBeVisible();
  await page.keyboard.type(to);
  await expect(page.getByRole('option')).toHaveCount(1);
  await page.keyboard.press('Enter');
}
