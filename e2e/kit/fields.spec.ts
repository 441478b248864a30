import { type Page, expect, openKit, test } from './kit-journey.ts';

const dateField = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });

test('a learner is found among two thousand by keyboard @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const learner = page.getByLabel('Learner');
  const rows = page.getByRole('option');
  await learner.focus();
  await page.keyboard.press('Enter');
  await expect(rows).toHaveCount(12);
  for (let step = 0; step < 12; step++) await page.keyboard.press('ArrowDown');
  await expect(rows).toHaveCount(19);

  await page.keyboard.type('kowalska 691');
  await expect(rows).toHaveCount(1);
  await page.keyboard.press('Enter');
  await expect(page.locator('b-select').first()).toContainText('Grace Kowalska 691');
  await expect(rows).toHaveCount(0);
  await expect(learner).toBeFocused();
});

test('a form names what it lacks, and goes to the first of it @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const form = page.locator('form');
  const gaps = form.getByText('Please fill in this field.');
  await form.getByLabel('Name').fill('Rivers');
  await form.getByRole('button', { name: 'Send' }).click();
  await expect(gaps).toHaveCount(2);
  await expect(form.getByLabel('Form group')).toBeFocused();
  await expect(form.getByLabel('Form group')).toHaveAccessibleDescription('Please fill in this field.');

  await page.keyboard.press('Enter');
  await expect(page.getByRole('listbox', { name: 'Form group' })).toBeVisible();
  await page.keyboard.press('Enter');
  await dateField(page, 'Due on').press('Enter');
  await expect(page.locator('date-picker :focus')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(gaps).toHaveCount(0);
  await form.getByRole('button', { name: 'Send' }).click();
  await expect(form.getByRole('button', { name: 'Sent' })).toBeVisible();
});

test('a day and a time are picked, from a page to the next @phone', async ({ page }) => {
  await openKit(page, 'fields');
  const field = dateField(page, 'Day and time');
  const picker = page.getByRole('dialog', { name: 'Day and time' });
  await field.click();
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
  await page.getByRole('button', { name: 'All day' }).click();
  await expect(field).toHaveText('05/01/2026 00:00');
});

test('dates are picked in a dialog, which Escape leaves open while it closes the calendar @phone', async ({ page }) => {
  await openKit(page, 'fields');
  await page.getByRole('button', { name: 'Choose dates' }).click();
  const dialog = page.getByRole('dialog', { name: 'Choose dates' });
  const from = dialog.getByRole('combobox', { name: 'From' });
  await from.click();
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
  await expect(page.getByRole('button', { name: /^(\d\d\/\d\d\/\d{4}) - \1$/ })).toBeVisible();
});
