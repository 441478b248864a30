/*
 * Tries the demo as teacher, parent and learner, signing in through its own buttons and not
 * through arrive. openDemo sets the clock, signs in and only then goes to the page under test.
 * After a save, seeSuccess waits for the toast and closes it, so the next save cannot be credited
 * with the old one. Teachers write records and detentions here, while parents and learners are
 * held to reading.
 */
import { choose as chooseExactly } from '../choose.ts';
import { type Page, expect, homeMenu, test } from '../journey.ts';
import { row } from '../registers/register-page.ts';
import { NOW, addFromRow, button, choose, fillBehaviour, form } from './record-form.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

async function openDemo(page: Page, role: string, address: string): Promise<void> {
  // Set before the first load, so that the client starts with this time.
  await page.clock.setSystemTime(NOW);
  await page.goto('/#!/demo');
  await button(page, `${role} demo`).click();
  // The menu shows that the sign-in is done; changing the address sooner could cut it short.
  await expect(homeMenu(page)).toBeVisible();
  await page.goto(`/#!${address}`);
}

/** A toast may lie over what is pressed next. */
async function seeSuccess(page: Page): Promise<void> {
  const toast = page.locator('b-toast._success');
  await toast.getByRole('button', { name: 'Close' }).click();
  await expect(toast).toHaveCount(0);
}

test('the demo takes records from the search, for one learner and for several @phone', async ({ page }) => {
  await openDemo(page, 'Teacher', '/behaviour/search');
  await addFromRow(page, 'achievement');
  await choose(form(page), 'Achievement type', 'Good effort');
  await button(page, 'Save achievement').click();
  await seeSuccess(page);

  // For several learners the kind is chosen first, then the learners, and Next leads to the form.
  await page.locator('pick-buttons').getByRole('button', { name: 'behaviour' }).click();
  for (const place of [0, 1]) await page.locator('b-student-select input').nth(place).check();
  await page.locator('pick-buttons').getByRole('button', { name: 'Next' }).click();
  await fillBehaviour(page);
  await button(page, 'Save behaviour').click();
  await seeSuccess(page);
  await expect(page).toHaveURL(/behaviour\/search/);
});

test('the demo takes a record in a register @phone', async ({ page }) => {
  await openDemo(page, 'Teacher', '/registers');
  await page
    .getByRole('button', { name: /, Period \d/ })
    .first()
    .click();
  // Picks the first learner by whichever control the row has, a toggle button or a checkbox.
  await row(page, 0).locator('[aria-pressed], input[type=checkbox]').first().click();
  const opener = button(page.locator('register-buttons'), 'Behaviour');
  await opener.click();
  await fillBehaviour(page);
  await button(page, 'Save behaviour').click();
  await seeSuccess(page);
  await expect(opener).toBeDisabled();
});

for (const role of ['Parent', 'Student']) {
  test(`the ${role} demo has records of both kinds, and a report card to read @phone`, async ({ page, isMobile }) => {
    await openDemo(page, role, '/behaviour/summary/points/achievement');
    const rows = page.locator('t-summary-records tbody tr');
    await expect(rows).toHaveCount(6);
    await page.goto('/#!/behaviour/summary/points/behaviour');
    await expect(rows).toHaveCount(4);
    await expect(page.getByRole('button', { name: /Delete|Add behaviour/ })).toHaveCount(0);
    // The strip has only just appeared, and still moves when it is pressed again.
    const next = button(page.locator('sl-tabs'), 'Next');
    // A phone reaches the report cards by three presses of the arrow. The click is made inside the
    // page, because Playwright's own would wait for the arrow to stand still.
    if (isMobile) for (let tab = 0; tab < 3; tab++) await next.evaluate((arrow: HTMLElement) => arrow.click());
    else await button(page, 'Report cards').click();
    await button(page, 'Details').click();
    await expect(page.getByRole('dialog')).toContainText('Isaac Osei');
    // A disabled box shows that the card can be read but not filled in.
    await expect(page.getByRole('dialog').getByRole('checkbox').first()).toBeDisabled();
  });
}

test("the demo's detentions can be made, filtered, marked and changed @phone", async ({ page, school }) => {
  await openDemo(page, 'Teacher', '/detentions/sessions');
  await button(page, 'Add detention').click();
  await page.getByRole('combobox', { name: 'End time' }).click();
  // The picker asks twice: 16:00 sets the hour, then 16:30 the minutes within it.
  for (const name of ['16:00', '16:30']) await page.locator('date-picker').getByRole('button', { name }).click();
  await chooseExactly(page, 'Room', school.school.rooms[0].name);
  const { forename, surname } = school.school.employees[0];
  await chooseExactly(page, 'Teacher', `${forename} ${surname}`);
  await button(page, 'Add').click();
  await seeSuccess(page);

  await chooseExactly(page, 'Type', 'After school');
  await page.locator('t-detentions').getByRole('link').first().click();
  const learners = page.locator('t-detention-learners tbody tr');
  // Kept as text, because the labels of the row's controls are found by it: Attended, Edit and
  // Remove.
  const name = await learners.first().locator('th bdi').innerText();
  await chooseExactly(page, `Attended: ${name}`, 'Came late');
  await seeSuccess(page);
  await button(page, `Edit: ${name}`).click();
  await button(page, 'Update').click();
  await seeSuccess(page);
  await learners.first().getByRole('checkbox').check();
  // The learner goes into the other session and stays in this one too, which is why Remove still
  // finds the name below.
  await button(page, 'Add to another session').click();
  await choose(page.getByRole('dialog'), 'Detention', 'Homework catch-up');
  await button(page, 'Save').click();
  await seeSuccess(page);
  await button(page, `Remove: ${name}`).click();
  await button(page, 'Yes').click();
  await seeSuccess(page);
  await expect(learners).toHaveCount(5);
  await page.locator('detention-session').getByRole('link', { name: 'Close' }).click();
  // The type After school was chosen before the session was opened, and the list must still be
  // narrowed by it.
  await expect(page.locator('t-detentions tbody tr')).toHaveCount(2);
});
