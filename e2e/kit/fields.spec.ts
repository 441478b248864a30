/*
 * Fills in the kit's fields as a user would: selects, dates and times, numbers and a form with
 * gaps. Each test opens the section itself, a few after making the window low. Lists and calendars
 * open outside their fields, so they are mostly sought on the whole page, and the tests wait for
 * the focus to arrive before sending the next key.
 */
import { type Page, expect, openKit, test } from './kit-journey.ts';

/**
 * Without exact, the name Day would also find the field called Day and time.
 */
const dateField = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });

test('a learner is found among two thousand by keyboard @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const learner = page.getByLabel('Learner');
  const rows = page.getByRole('option');
  await learner.focus();
  await page.keyboard.press('Enter');
  // Of the two thousand, only 12 are in the page at first; stepping down brings in more, 19 after
  // twelve steps.
  await expect(rows).toHaveCount(12);
  for (let step = 0; step < 12; step++) await page.keyboard.press('ArrowDown');
  await expect(rows).toHaveCount(19);

  await page.keyboard.type('kowalska 691');
  await expect(rows).toHaveCount(1);
  await page.keyboard.press('Enter');
  await expect(page.locator('b-select').first()).toContainText('Grace Kowalska 691');
  // Choosing closes the list and hands the focus back to the field.
  await expect(rows).toHaveCount(0);
  await expect(learner).toBeFocused();
});

test('a form names what it lacks, and goes to the first of it @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const form = page.locator('form');
  const gaps = form.getByText('Please fill in this field.');
  await form.getByLabel('Name').fill('Rivers');
  await form.getByRole('button', { name: 'Send' }).click();
  // Name is filled in, so the form group and the due date are the two that are missing.
  await expect(gaps).toHaveCount(2);
  await expect(form.getByLabel('Form group')).toBeFocused();
  await expect(form.getByLabel('Form group')).toHaveAccessibleDescription('Please fill in this field.');

  // The form has put the focus on the select, so Enter opens it there, and the next Enter takes
  // the option that is marked.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('listbox', { name: 'Form group' })).toBeVisible();
  await page.keyboard.press('Enter');
  await dateField(page, 'Due on').press('Enter');
  // The next Enter must go to the calendar, so the test waits until the focus is inside it.
  await expect(page.locator('date-picker :focus')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(gaps).toHaveCount(0);
  await form.getByRole('button', { name: 'Send' }).click();
  await expect(form.getByRole('button', { name: 'Sent' })).toBeVisible();
});

test('a number stays as it was typed, and a whole one takes no point', async ({ page }) => {
  await openKit(page, 'fields');
  const weight = page.getByLabel('Weight in kg');
  await weight.click();
  await page.keyboard.type('4,5');
  // In a plain number field the arrow, and in some browsers the wheel, would change the value by a
  // step.
  await page.keyboard.press('ArrowUp');
  await page.mouse.wheel(0, 100);
  await expect(weight).toHaveValue('4.5');

  const pages = page.getByLabel('Pages');
  // Typed key by key, so the field meets the point as a user would enter it. Read as a decimal,
  // 1.000 would be one and pass for whole, but the field has to refuse it.
  await pages.pressSequentially('1.000');
  expect(await pages.evaluate((field: HTMLInputElement) => field.checkValidity())).toBe(false);
  await expect(pages).toHaveAccessibleDescription('Whole numbers only.');
  await pages.fill('1000');
  await pages.press('Tab');
  await expect(pages).toHaveAccessibleDescription('');
});

test('a day and a time are picked, from a page to the next @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const field = dateField(page, 'Day and time');
  const picker = page.getByRole('dialog', { name: 'Day and time' });
  await field.click();
  // The heading leads outwards, from days to months and from months to years. The choices then
  // lead back in: year, month, day, hour and minute.
  await picker.getByRole('button', { name: /^\w+ \d{4}$/ }).click();
  await picker.getByRole('button', { name: /^\d{4}$/ }).click();
  await picker.getByRole('button', { name: '2027' }).click();
  await picker.getByRole('button', { name: 'March 2027' }).click();
  await picker.getByRole('button', { name: 'Tuesday, 9 March 2027' }).click();
  await picker.getByRole('button', { name: '14:00' }).click();
  await picker.getByRole('button', { name: '14:35' }).click();
  await expect(field).toHaveText('09/03/2027 14:35');
  await expect(field).toBeFocused();

  await field.click();
  await picker.getByRole('button', { name: 'Next' }).click();
  // The button sets its own day, whichever page the calendar has been turned to and whatever was
  // picked before.
  await page.getByRole('button', { name: 'All day' }).click();
  await expect(field).toHaveText('05/01/2026 00:00');
});

test('dates are picked in a dialog, which Escape leaves open while it closes the calendar @phone', async ({ page }) => {
  await openKit(page, 'fields');
  await page.getByRole('button', { name: 'Choose dates' }).click();
  const dialog = page.getByRole('dialog', { name: 'Choose dates' });
  const from = dialog.getByRole('combobox', { name: 'From' });
  await from.click();
  // Escape has to stop at the calendar; the field that regains the focus belongs to the dialog,
  // which is therefore still open.
  await page.keyboard.press('Escape');
  await expect(page.locator('date-picker')).toHaveCount(0);
  await expect(from).toBeFocused();

  const today = page.locator('date-picker [aria-current=date]');
  await from.click();
  await today.click();
  await dialog.getByRole('combobox', { name: 'To' }).click();
  await today.click();
  await dialog.getByRole('button', { name: 'Add' }).click();
  await expect(dialog).toHaveCount(0);
  // Both ends were set to today, so the pattern asks for the same date twice and holds on whatever
  // day the test runs.
  await expect(page.getByRole('button', { name: /^(\d\d\/\d\d\/\d{4}) - \1$/ })).toBeVisible();
});

test('a select opens on its value, however far down, and leads upwards from there', async ({ page }) => {
  await openKit(page, 'fields');
  // The space and the word boundary keep a number from matching part of another: 149 would
  // otherwise find 1493.
  const row = (id: number) => page.getByRole('option', { name: new RegExp(` ${id}\\b`) });
  await page.getByLabel('Learner').press('Enter');
  await expect(row(1500)).toBeInViewport({ ratio: 0.9 });
  await expect(row(1500)).toHaveClass(/marked/);

  // Seven steps up from 1500 lead to 1493, which has to be in the page by then. The eighth leads
  // to 1492, and the pattern below takes either.
  for (let step = 0; step < 7; step++) await page.keyboard.press('ArrowUp');
  await expect(row(1493)).toBeAttached();
  await page.keyboard.press('ArrowUp');
  await expect(page.locator('.ng-option-marked')).toContainText(/149[23]/);
  await expect(page.locator('.ng-option-marked')).toBeInViewport();

  // Reaching the top brings in earlier rows. 1487 must still be in view after 1486 is added above
  // it, so the list has not jumped away.
  await page.locator('.ng-dropdown-panel-items').evaluate((box) => box.scrollTo(0, 0));
  await expect(row(1486)).toBeAttached();
  await expect(row(1487)).toBeInViewport();
  await row(1486).click();
  await expect(page.locator('b-select').first()).toContainText('1486');
});

test('the names in a select of several wrap inside their form', async ({ page }) => {
  await openKit(page, 'fields');
  const select = page.locator('b-select', { hasText: 'Three at most' });
  const { width } = (await select.boundingBox())!;
  // A long name on purpose: it may make the field taller, but the width measured before must stay
  // the same.
  await select.getByRole('combobox').fill('Aleksandra Featherstone-Hughes 1006');
  await page.getByRole('option', { name: '1006' }).click();
  await page.keyboard.press('Escape');
  const names = select.locator('.ng-value');
  await expect(names).toContainText('1006');
  expect((await select.boundingBox())!.width).toBe(width);
  // More than 40 pixels high means that the name has wrapped.
  expect((await names.boundingBox())!.height).toBeGreaterThan(40);
});

test('a click from an open calendar into another field leaves the focus there', async ({ page }) => {
  await openKit(page, 'fields');
  await dateField(page, 'Day').click();
  // Unless the calendar already holds the focus, the click would not show whether closing it pulls
  // the focus back.
  await expect(page.locator('date-picker :focus')).toBeVisible();
  await page.getByLabel('Points, 0 to 9').click();
  await expect(page.locator('date-picker')).toHaveCount(0);
  // Sent to the page and not to the field, so the 7 arrives only if the focus has stayed there.
  await page.keyboard.type('7');
  await expect(page.getByLabel('Points, 0 to 9')).toHaveValue('7');
});

test("a picker's additions are in view in a low window, and reached by keyboard", async ({ page }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await openKit(page, 'fields');
  const field = dateField(page, 'Day and time');
  const allDay = page.getByRole('button', { name: 'All day' });
  await field.click();
  // A ratio of 1 asks for the whole element to be in view, not just an edge of it.
  await expect(allDay).toBeInViewport({ ratio: 1 });
  await expect(page.locator('date-picker')).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Tab');
  await expect(allDay).toBeFocused();
  // From the addition, Tab goes round to the first control of the calendar instead of leaving it.
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Previous' })).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(field).toHaveText('05/01/2026 00:00');
  await expect(field).toBeFocused();
});

test('a time alone has no other day to turn to', async ({ page }) => {
  await openKit(page, 'fields');
  const picker = page.getByRole('dialog', { name: 'Time' });
  await dateField(page, 'Time').click();
  await expect(picker.getByRole('button', { name: '10:00' })).toBeFocused();
  await expect(picker.getByRole('button', { name: 'Next' })).toHaveCount(0);
  // PageDown must not turn to another day. The first Enter takes the hour and the second the
  // minute, which gives 10:00.
  for (const key of ['PageDown', 'Enter', 'Enter']) await page.keyboard.press(key);
  await expect(dateField(page, 'Time')).toHaveText('10:00');
});
