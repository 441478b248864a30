/*
 * Allocates medical tests, enters results and opens the two overviews in a browser, partly signed
 * in to the demo school and partly in the demo. Where a test signs in, `sent` reads back the calls
 * that the school received, and refusals or delays are set up before the press that should meet
 * them. `addWeeks` fills in the dates of the allocation form, so users must have been chosen and
 * `Next` pressed before it is called.
 */
import { choose } from '../choose.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { pressOn } from '../keyboard.ts';
import { pressAfterBrokenLine } from '../parts.ts';
import { openDemo } from '../schoolday/day.ts';
import { button, dialog, refused, seeToast, sent, slowed } from './care-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const TESTS = '/#!/medicaltest';

/** Takes the day, the hour and the minute at which the picker opens. */
async function addWeeks(page: Page, weeks: number): Promise<void> {
  await pressOn(page.locator('f-add-time-test b-date-time-select button').first());
  // The locator is looked up afresh for each click, so the same expression finds the current cell
  // of whichever view is showing by then.
  for (let view = 0; view < 3; view++) await page.locator('date-picker [tabindex="0"]').last().click();
  // The first session counts as a week: 3 gives sessions on days 0, 7 and 14.
  await page.getByLabel('Weeks').fill(String(weeks));
  await button(page, 'Add session').click();
}

test('tests are allocated over several weeks, less one date, and only once @phone', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load/);
  await arrive(page, 'employee', TESTS);
  await button(page, 'ADD ALLOCATE').click();
  const learner = page.locator('b-student-select').first();
  // The row's text runs over several lines, and the first of them is the name that the next dialog
  // has to repeat.
  const [name] = (await learner.innerText()).trim().split('\n');
  await learner.getByRole('checkbox').check();
  await button(page.locator('pick-buttons'), 'Next').click();
  await expect(dialog(page, 'Medical tests')).toContainText(name);
  await expect(button(page, 'Done')).toBeDisabled();
  // Ticked while a learner is chosen. The change to staff below has to undo it, which the request
  // at the end shows.
  await page.getByLabel('Parents enter the result').click();
  await addWeeks(page, 3);
  // `nth` counts from 0, so this deletes the middle session, day 7, and leaves days 0 and 14.
  await page.getByRole('button', { name: 'Delete:' }).nth(1).click();

  await button(page.locator('f-add-time-test'), 'Back').click();
  await button(page, 'Yes').click();
  await choose(page, 'Type of user', 'Staff');
  await page.locator('l-users-search').getByRole('listitem').first().getByRole('checkbox').check();
  await button(page.locator('pick-buttons'), 'Next').click();
  await expect(page.getByRole('button', { name: 'Delete:' })).toHaveCount(2);
  // Once the question is declined, `Next` has to be pressed again: the Escapes led back to the
  // choice of users, and the two dates must have outlived that.
  for (let press = 0; press < 2; press++) await page.keyboard.press('Escape');
  await button(dialog(page, 'Unsaved changes'), 'No').click();
  await button(page.locator('pick-buttons'), 'Next').click();
  await expect(page.getByRole('button', { name: 'Delete:' })).toHaveCount(2);
  await expect(page.getByLabel('Parents enter the result')).toBeHidden();
  await page.getByLabel('Number of test kits').fill('4');
  // Counted before the refused attempt, so that the poll below can only be satisfied by a reading
  // of the list made after this point.
  const readings = sent(school, 'MedicalTests').length;
  await refused(page, school, 'MedicalTestAllocate', () => button(page, 'Done').click());
  // The page behind shows what there is by now, for whoever gives up.
  await expect.poll(() => sent(school, 'MedicalTests').length).toBeGreaterThan(readings);
  // From here on the list can't be read at all. The allocation itself still goes through, so the
  // dialogs must close although the reading after it fails.
  school.refuse('Quorvel.MedicalTests', 'No list.', { lasting: true });
  await pressAfterBrokenLine(school, 'Quorvel.MedicalTestAllocate', button(page, 'Done'));
  await seeToast(page, 'No list.');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The last call is the one to look at, as the refused one is also on record. The times depend on
  // the day of the run and are checked apart.
  const { times, ...rest } = sent(school, 'MedicalTestAllocate').at(-1) as { times: string[] };
  expect(rest).toEqual({
    require_parent_submission: false,
    test_kit_count: 4,
    learner_ids: [],
    employee_ids: [expect.any(String)],
  });
  // Read as UTC, so that a change to or from summer time between the sessions can't make the
  // difference 13.96 or 14.04 days.
  const [first, last] = times.map((time) => Date.parse(`${time.replace(' ', 'T')}Z`));
  expect((last - first) / 86_400_000).toBe(14);
});

test('by keyboard, tests are sent once, and their form stays until they have arrived', async ({ page, school }) => {
  await arrive(page, 'employee', TESTS);
  await pressOn(button(page, 'ADD ALLOCATE'));
  await pressOn(page.locator('b-student-select').first().getByRole('checkbox'), 'Space');
  const next = button(page.locator('pick-buttons'), 'Next');
  await pressOn(next);
  await pressOn(page.locator('f-add-time-test b-date-time-select button').first());
  for (let view = 0; view < 3; view++) await pressOn(page.locator('date-picker [tabindex="0"]').last());
  await pressOn(button(page, 'Add session'));
  // Has to be in place before `Done` is pressed. Until `answer` is called, the allocation hangs
  // between the page and the school.
  const answer = await slowed(page, 'MedicalTestAllocate');
  // The Escape comes while the call is still held, and must not close the form. The Enter after it
  // must not send a second allocation.
  await pressOn(button(page, 'Done'), 'Enter', 'Escape');
  await expect(page.locator('f-add-time-test')).toBeVisible();
  await page.keyboard.press('Enter');
  answer();
  await expect(page.locator('f-add-time-test, b-select-users')).toHaveCount(0);
  expect(sent(school, 'MedicalTestAllocate')).toHaveLength(1);
});

test('the demo takes tests and a result, and gives guidance @phone', async ({ page }) => {
  await openDemo(page, 'Teacher', TESTS);
  await button(page, 'ADD ALLOCATE').click();
  await page.locator('b-student-select').first().getByRole('checkbox').check();
  await button(page.locator('pick-buttons'), 'Next').click();
  await addWeeks(page, 2);
  await button(page, 'Done').click();
  await button(page, 'Enter result').first().click();
  await page.getByRole('radio', { name: 'Negative' }).check();
  await button(page, 'Save').click();
  await expect(page.getByText('The school office will ring you')).toBeVisible();
});

test('a result is entered by keyboard, and its guidance read @phone', async ({ page, school }) => {
  await arrive(page, 'employee', TESTS);
  const block = page.locator('t-medical-tests').first();
  await pressOn(button(block, 'Enter result').first());
  await expect(button(page, 'Save')).toBeDisabled();
  await pressOn(page.getByRole('radio', { name: 'Positive' }), 'Space');
  // The chosen result has to survive the refusal, since the next press on `Save` follows without
  // choosing again.
  await refused(page, school, 'MedicalTestResultSubmit', () => pressOn(button(page, 'Save')));
  await pressOn(button(page, 'Save'));
  await expect(page.getByText('Please stay at home and rest.')).toBeVisible();
  await expect(button(page, 'Save')).toBeHidden();
  await seeToast(page, 'Test result saved');
  await pressOn(button(page.locator('.modal__foot'), 'Close'));
  await expect(block.locator('.tag')).toHaveText(['Negative', 'Positive']);
  // `Enter result` has given way to the result in this row, so the focus is expected on the cell
  // instead of being lost with the button.
  await expect(block.locator('td', { hasText: 'Positive' })).toBeFocused();
});

test('families are asked for results, and not served the staff list', async ({ page, school }) => {
  await arrive(page, 'parent', TESTS);
  // Without this wait, the empty list of calls below could merely mean that the page had not asked
  // for anything yet.
  await expect(page.locator('t-medical-tests').first()).toBeVisible();
  expect(sent(school, 'Employees')).toEqual([]);
});

test('an overview shows times as the school writes them, in summer too', async ({ page, school }) => {
  // A time in June without a zone: any conversion between UTC and British summer time would turn
  // 09:05 into 08:05 or 10:05.
  const employees = [{ name: 'Sam Lee', unused_tests: 0, test_date: '2026-06-08 09:05:00', next_scheduled: null }];
  school.answer('Quorvel.MedicalTestDashboard', { result: { success: true, employees } });
  await arrive(page, 'employee', `${TESTS}/staff-dashboard`);
  await expect(page.locator('test-dashboard tbody td')).toHaveText(['0', '', '09:05', '', '']);
});

test('both overviews open, live and in the demo', async ({ page }) => {
  // Functions, so that the second way in starts only after the first has been checked on the same
  // page.
  for (const open of [() => openDemo(page, 'Teacher', TESTS), () => arrive(page, 'employee', TESTS)]) {
    await open();
    await button(page, 'Staff Dashboard').click();
    await expect(page.locator('test-dashboard tbody tr')).toHaveCount(3);
    await button(page, 'Student Dashboard').click();
    // Both overviews use the same element, so this column shows that the student one has taken
    // over before its rows are counted.
    await expect(page.getByRole('columnheader', { name: 'Form' })).toBeVisible();
    await expect(page.locator('test-dashboard tbody tr')).toHaveCount(4);
  }
});
