/*
 * An evening is created through the form and its preview, with refusals and a lost answer on the
 * way, and a shorter journey tries the staff pages in the demo. Preview and creation go through
 * the same school method and differ by a flag, so a refusal set just before a press hits whichever
 * of the two comes next. The steps build on each other: the session, booking times and choices
 * made in the form are what the final request is compared with.
 */
import { eveningsOf } from '../../demo-school/evenings/evenings.ts';
import { pickInPicker } from '../choose.ts';
import { arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { seeToast } from '../parts.ts';
import { DETAILS, EVENTS, NOW, OWN_SLOTS, button, dialog, savedBy, sent, teacherRows } from './staff.ts';

// The browser lives in another time zone on purpose of the check: a time picked as 09:30 must
// reach the school as 09:30, not shifted by the hours between.
test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'America/New_York' });

test('an administrator creates an evening in two steps, through refusals @phone', async ({ page, school }) => {
  school.clock = NOW;
  await page.clock.setSystemTime(NOW);
  await arrive(page, 'employee', EVENTS);
  await button(page, 'Add event').click();
  const form = dialog(page, 'New event');
  const next = form.getByRole('button', { name: /^Next/ });
  await form.getByRole('textbox', { name: 'Name' }).fill('Options evening');
  await form.getByRole('combobox', { name: 'Dates' }).click();
  // The picker is led through the day, the hour and then the exact time. With no end chosen yet,
  // Add must complain; the end then needs no day of its own and falls on the same date.
  await pickInPicker(page, 'From', '19 November', '16:00', '16:00');
  await button(page, 'Add').click();
  await expect(page.getByText('Please fill in all the fields.')).toBeVisible();
  await pickInPicker(page, 'To', '16:00', '16:30');
  await button(page, 'Add').click();
  await expect(form).toContainText('2026-11-19 16:00 - 2026-11-19 16:30');
  await form.getByRole('combobox', { name: 'Dates' }).click();
  // 16:15 to 16:45 overlaps the first session by a quarter of an hour, which brings the question.
  // No adds nothing and leaves the times in place for another press; Yes adds the session, which
  // is then removed again.
  await pickInPicker(page, 'From', '19 November', '16:00', '16:15');
  await pickInPicker(page, 'To', '16:00', '16:45');
  for (const answer of ['No', 'Yes']) {
    await button(page, 'Add').click();
    await expect(page.getByText('would be offered twice')).toBeVisible();
    await button(page, answer).click();
  }
  await form.getByRole('button', { name: 'Remove' }).last().click();
  await expect(form.getByRole('button', { name: 'Remove' })).toHaveCount(1);

  await expect(form.getByRole('combobox', { name: 'Booking closes' })).toBeDisabled();
  await pickInPicker(page, 'Booking opens', '12 November', '09:00', '09:30');
  await pickInPicker(page, 'Booking closes', '13 November', '09:00', '09:30');
  // Opening on the 14th comes after closing on the 13th, so a value that was fine turns wrong
  // through a change to the other field. Moving it back must clear the message.
  await pickInPicker(page, 'Booking opens', '14 November', '09:00', '09:30');
  await expect(form.getByText('must close after it opens')).toBeVisible();
  await pickInPicker(page, 'Booking opens', '12 November', '09:00', '09:30');
  await expect(form.getByText('must close after it opens')).toHaveCount(0);
  await form.getByRole('combobox', { name: 'Learners' }).click();
  await page.getByRole('checkbox', { name: 'Select all' }).click();
  await expect(page.getByRole('checkbox', { name: 'Select all' })).toBeChecked();
  await button(page, 'Accept').click();
  // A slot has no length yet.
  await next.click();
  await expect(page.getByText('required fields')).toBeVisible();
  await form.getByLabel('Length of a slot').fill('10');
  await form.getByLabel('Bookings for each learner').fill('0');
  // The first refusal meets the request for the preview. The form has to keep its entries, as Next
  // is pressed again without filling in anything.
  school.refuse('Quorvel.ParentEventCreate', 'No preview just now.');
  await next.click();
  await expect(page.getByText('No preview just now.')).toBeVisible();
  await next.click();

  const preview = dialog(page, 'Preview');
  await button(preview, 'Teachers with more learners than slots').press('Enter');
  await expect(dialog(page, 'Teachers with too many learners')).toContainText(/, \d+ slots/);
  await page.keyboard.press('Escape');
  await button(preview, '19/11/2026').click();
  // Half an hour in slots of ten minutes gives three starts; 16:30 is the end and begins no slot.
  await expect(preview.locator('t-slots li')).toHaveText(['16:00', '16:10', '16:20']);
  // This takes the teachers away from the English groups. In the saved sheet their lines then have
  // an empty column before the last one, and their number is used again for the request below.
  await preview.getByRole('checkbox', { name: 'English' }).press('Space');
  const { lines } = await savedBy(button(preview, 'Checking sheet'));
  const english = lines.filter((line) => line.startsWith('"English"'));
  expect(english[0]).toMatch(/,"","\w[^"]+"$/);
  school.refuse('Quorvel.ParentEventCreate', 'Not just now.');
  await button(preview, 'Create').click();
  await expect(page.getByText('Not just now.')).toBeVisible();
  // Whoever goes back to the form after a lost answer makes no second evening.
  await loseAnswer(page, 'Quorvel.ParentEventCreate');
  await button(preview, 'Create').click();
  // The answer to the creation is lost, so the page can't say whether the evening was made.
  await seeToast(page, "isn't known");
  await button(preview, 'Cancel').click();
  // The choice of teachers goes with the preview.
  await button(page, 'Yes').click();
  await next.click();
  // The choice was dropped with the first preview, so English has to be unticked once more, or its
  // groups would be sent with teachers.
  await preview.getByRole('checkbox', { name: 'English' }).press('Space');
  await button(preview, 'Create').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.locator('t-events')).toContainText('Options evening');

  // Previews are recorded under the same name, so they are filtered out, and the last creation is
  // taken because refused and unanswered ones came before it.
  const request = sent(school, 'Create').findLast(({ preview }) => !preview);
  // One session is left after the removal, and the 0 entered as bookings for each learner is sent
  // as null.
  expect(request).toMatchObject({
    preview: false,
    sessions: { length: 1 },
    available_to_parents: '2026-11-12 09:30',
    closed_to_parents: '2026-11-13 09:30',
    bookable_slots_per_learner: null,
    buffer_duration: 0,
  });
  expect(request.teaching_groups.filter(({ teacher_ids }: any) => !teacher_ids.length)).toHaveLength(english.length);
  const made = eveningsOf(school.school).filter(({ name }) => name === 'Options evening');
  // The array of one value checks two things: the repeated creation made no second evening, and
  // the one that exists has teachers.
  expect(made.map(({ teachers }) => teachers.length > 0)).toEqual([true]);
  await button(page, 'Add event').press('Enter');
  // After a success the form opens empty, with neither the name nor the learners of the evening
  // just made.
  await expect(form.getByRole('textbox', { name: 'Name' })).toHaveValue('');
  await expect(form.locator('l-photos-group')).toHaveCount(0);
});

test("the demo opens a teacher's slots and the details, and says what it can't do", async ({ page, expectError }) => {
  expectError(/Demo mode/);
  await page.goto('/#!/demo');
  await button(page, 'Teacher demo').click();
  await homeMenu(page).waitFor();
  await page.goto(OWN_SLOTS);
  const row = page.locator('t-teacher-event ._booked').first();
  // Marking attendance works in the demo, while changing a location is turned down. The dialog
  // must then stay open beside the message.
  await row.getByRole('checkbox').click();
  await expect(row.locator('.tag')).toHaveText('Attended');
  await page.goto(DETAILS);
  await button(teacherRows(page).first(), 'Change location').click();
  await page.getByRole('textbox', { name: 'Location' }).fill('Hall');
  await button(page, 'Change').click();
  await expect(page.getByText("This can't be done in the demo.")).toBeVisible();
  await expect(dialog(page, 'Change location')).toBeVisible();
});
