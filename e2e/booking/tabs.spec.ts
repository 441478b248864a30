/*
 * Runs the changes and report tabs of the booking page in a browser and checks both what is shown
 * and which calls reached the school. A refusal or delay is set on `school` before the step that
 * makes the call, and a refusal is used up by one call, so the same button succeeds when pressed
 * again. Refused calls still count in what `sent` returns. The expected dates take Monday 9
 * November 2026 as today.
 */
import { choose } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { LIST, button, dialog, openBooking, sent, told } from './booking-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const table = (page: Page, name: string) => page.getByRole('table', { name });
/**
 * The row headers in the order shown, so the first of them tells how the report is sorted.
 */
const names = (page: Page) => page.locator('t-bookings-report tbody th');

/**
 * The day is given exactly as its button is labelled, weekday first, as in 'Friday, 6 November
 * 2026'.
 */
async function pickDay(page: Page, field: string, day: string): Promise<void> {
  await page.getByRole('combobox', { name: field }).click();
  await button(page, day).click();
}

test("the office reads a day's closures and changes, and prints them @phone", async ({ page, school }) => {
  await openBooking(page, school, '?page=changes');
  await expect(table(page, 'Room closures')).toContainText('Heating repairs');
  await expect(table(page, 'Room changes')).toContainText('Library');

  // The chosen day moves to Sunday although its load fails, while the tables keep Monday's
  // entries. The sentence checked below tells the reader which day they belong to.
  school.refuse('Quorvel.ResourceChanges', 'Not now.');
  await button(page, 'Previous day').click();
  await told(page, 'Not now.');
  await expect(page.getByText('These are the changes of Monday Nov 9, 2026.')).toBeVisible();

  await button(page, 'Sunday Nov 8, 2026').click();
  await dialog(page, 'Calendar')
    .getByRole('button', { name: /14 November/ })
    .click();
  await expect(button(page, 'Saturday Nov 14, 2026')).toBeEnabled();
  // Nothing is on for the 14th, so both lists show their empty notice. Shown and chosen day agree
  // again, and the sentence goes.
  await expect(page.locator('t-room-list ui-empty')).toHaveCount(2);
  await expect(page.getByText('These are the changes')).toBeHidden();

  school.refuse('Quorvel.ResourceChangesPDF', 'No paper.');
  await button(page, 'Print').click();
  await told(page, 'No paper.');
  // The wait starts before the click and is awaited after it, or a quick download could be missed.
  const download = page.waitForEvent('download');
  await button(page, 'Print').click();
  expect((await download).suggestedFilename()).toBe('Room changes.pdf');
  expect(sent(school, 'ResourceChangesPDF').at(-1)).toEqual({ date: '2026-11-14', format: 2 });
});

test('the tabs share their day, and the next visit opens on today', async ({ page, school }) => {
  await openBooking(page, school, '?page=changes');
  await expect(button(page, 'Next day')).toBeEnabled();
  // Pressed by keyboard, the button must keep its focus through the load, so that one can go on
  // day by day.
  await button(page, 'Next day').press('Enter');
  await expect(button(page, 'Tuesday Nov 10, 2026')).toBeEnabled();
  await expect(button(page, 'Next day')).toBeFocused();
  await button(page, 'Report').click();
  await expect(names(page).first()).toBeVisible();
  await page.goBack();
  await expect(button(page, 'Tuesday Nov 10, 2026')).toBeVisible();

  await page.goto('/#!/');
  // Going back within the booking page kept the 10th. Here the tab must be gone first, since it is
  // leaving the page that resets the day.
  await expect(page.locator('b-changes')).toBeHidden();
  await page.goBack();
  await expect(button(page, 'Monday Nov 9, 2026')).toBeVisible();
});

test('usage is sorted, opened, and read over chosen dates @phone', async ({ page, school }) => {
  await openBooking(page, school, '?page=report');
  await expect(names(page).first()).toHaveText('Art studio');
  expect(sent(school, 'ResourceUsage')).toEqual([{ from_date: '2026-11-02', until_date: '2026-11-09' }]);
  await button(page, 'Minibus').click();
  await button(page, 'Name').click();
  await expect(names(page).first()).toHaveText('Sports hall 2');
  // The opened details are a row of their own, and `+` finds them only directly after Minibus, so
  // this fails if sorting parts the two.
  await expect(page.locator('tr:has-text("Minibus") + tr.staff td').nth(2)).toHaveText('6');
  await button(page, 'Total use').click();
  await expect(names(page).first()).toHaveText('Camera kit');

  school.refuse('Quorvel.ResourceUsage', 'Not now.');
  await pickDay(page, 'To', 'Friday, 6 November 2026');
  await told(page, 'Not now.');
  await expect(names(page).first()).toHaveText('Camera kit');
  await expect(page.getByText('The figures are for 02/11/2026 to 09/11/2026.')).toBeVisible();

  await pickDay(page, 'From', 'Thursday, 5 November 2026');
  await expect(names(page).first()).toHaveText('Assembly hall');
  await expect(page.getByText('The figures are for')).toBeHidden();
  // The slice drops the call for the usual week. The refused call is listed, and its end, the 6th,
  // carries over into the next one although its figures never came.
  expect(sent(school, 'ResourceUsage').slice(1)).toEqual([
    { from_date: '2026-11-02', until_date: '2026-11-06' },
    { from_date: '2026-11-05', until_date: '2026-11-06' },
  ]);

  // An end before the usual start.
  await page.reload();
  // The reload has put the start back to the 2nd, which is later than the 1st. The start then
  // moves to a week before the new end: 1 November less 7 days is 25 October.
  await pickDay(page, 'To', 'Sunday, 1 November 2026');
  await expect(page.getByRole('combobox', { name: 'From' })).toHaveText('25/10/2026');
  await expect
    .poll(() => sent(school, 'ResourceUsage').at(-1))
    .toEqual({ from_date: '2026-10-25', until_date: '2026-11-01' });
});

test('a tab that the school has not granted is neither offered nor loaded', async ({ page, school }) => {
  await openBooking(page, school, '?page=report', 'headofyear');
  // An array has to match the whole set of buttons, so one tab too many fails as well.
  await expect(page.locator('page-tabs').getByRole('button')).toHaveText(['Bookings']);
  expect(sent(school, 'ResourceUsage')).toEqual([]);
  expect(sent(school, 'Employees')).toHaveLength(1);
});

test('bookings open while the staff list is slow or refused, and who needs it has it @phone', async ({
  page,
  school,
}) => {
  const [{ title, forename, surname }] = school.school.employees;
  // Long enough for the booking to be seen first without its teacher's surname and then, with no
  // further action, with it.
  school.delay('Quorvel.Employees', 2000);
  await openBooking(page, school);
  const held = page.locator('._reservation-item', { hasText: 'Reading hour' });
  await expect(held).not.toContainText(surname);
  await expect(held).toContainText(surname);

  await page.reload();
  school.refuse('Quorvel.Employees', 'No staff today.');
  await told(page, 'No staff today.');
  await page
    .getByRole('gridcell', { name: /^Period 3/ })
    .last()
    .click();
  // The choice succeeds only if the names were fetched after the refusal.
  await choose(page.getByRole('dialog'), 'Teacher', `${title} ${forename} ${surname}`);
});

// A refused first load leaves no earlier entries to keep on screen, unlike a refused change of day
// or dates.
for (const [tab, method] of [
  ['changes', 'ResourceChanges'],
  ['report', 'ResourceUsage'],
]) {
  test(`who arrives on the ${tab} and can't be served is led home`, async ({ page, school }) => {
    school.refuse(`Quorvel.${method}`, 'Not now.');
    await arrive(page, 'employee', `${LIST}?page=${tab}`);
    await told(page, 'Not now.');
    await expect(page).not.toHaveURL(/resource-booking/);
    await expect(homeMenu(page)).toBeVisible();
  });
}
