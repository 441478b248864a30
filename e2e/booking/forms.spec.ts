/*
 * Fills in the forms that open from the grid: the one that books a resource and the one that moves
 * a lesson to another room. `reserve` opens the first from a free period, while the second is
 * reached by a click on a movable lesson and then Move. What the forms allow is checked on the
 * page, and what they send is compared with the calls and bookings of the demo school.
 */
import { bookedOn } from '../../demo-school/booking/days.ts';
import { choose } from '../choose.ts';
import { type Locator, type Page, expect, test } from '../journey.ts';
import { LIST, button, dialog, openBooking, resourceNames, sent, told } from './booking-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * Matches the table only while it is not busy, so whatever is done through this locator first
 * waits for the day's bookings.
 */
const grid = (page: Page) => page.locator('t-resource-reservations ._table[aria-busy=false]');

/**
 * The date in the title is the Monday on which `openBooking` sets the clock. The form is awaited
 * here, so callers can use it at once.
 */
async function reserve(page: Page, name: string, period: string): Promise<Locator> {
  await grid(page).locator('._row', { hasText: name }).locator(`._period[aria-label*="${period}"]`).click();
  const form = dialog(page, `Book ${name} on 09/11/2026`);
  await form.waitFor();
  return form;
}

test('a manager books several weeks at once for a colleague @phone', async ({ page, school }) => {
  const { id, title, forename, surname } = school.school.employees[1];
  await openBooking(page, school);
  const form = await reserve(page, 'Assembly hall', 'Period 1');
  await expect(form.locator('b-select').last()).toContainText(school.school.employees[0].surname);
  await choose(form, 'Teacher', `${title} ${forename} ${surname}`);
  await form.getByLabel('Information').fill('Rehearsal');

  await choose(form, 'Repeat', 'Every day');
  await form.getByRole('combobox', { name: 'Or until' }).click();
  // The booking is for Monday the 9th, so a repetition cannot end on the day before it.
  await expect(button(page, 'Sunday, 8 November 2026')).toBeDisabled();
  await button(page, 'Friday, 13 November 2026').click();
  // An end date and a number of days exclude each other: once the date is chosen, the number is
  // locked.
  await expect(form.getByLabel('Number of days')).toBeDisabled();

  await choose(form, 'Repeat', 'Every week');
  const weeks = form.getByLabel('Number of weeks');
  await expect(weeks).toHaveAccessibleDescription(/from 1 to 12, or the booking is not repeated/);
  // 13 is one more than the twelve weeks allowed. With 3 the field is valid again, and its
  // description goes away.
  await weeks.fill('13');
  await expect(weeks).toHaveAttribute('aria-invalid', 'true');
  await weeks.fill('3');
  await expect(weeks).toHaveAccessibleDescription('');
  // Enter in this field does not send the form but moves the focus to Teacher. The single call
  // found below confirms it.
  await page.keyboard.press('Enter');
  await expect(form.getByLabel('Teacher')).toBeFocused();
  await button(form, 'Reserve').click();

  // Three weekly bookings from 9 November fall on the 9th, 16th and 23rd, so the last date proves
  // the whole series. The school is polled because the press does not wait for its answer.
  await expect.poll(() => bookedOn('2026-11-23', school.school).at(-1)).toMatchObject({ information: 'Rehearsal' });
  // The series travels as one call with a count, not as three calls.
  expect(sent(school, 'ResourceReservationCreate')).toMatchObject([
    { employee_id: id, start_time: '08:55', end_time: '09:50', repeat: { type: 'Weekly', count: 3 } },
  ]);
});

test('a teacher books for herself, within the time that is free', async ({ page, school }) => {
  await openBooking(page, school, '', 'headofyear');
  const form = await reserve(page, 'Library', 'Period 1');
  // Without a manager's rights there is no choice of teacher.
  await expect(form.getByRole('combobox', { name: 'Teacher' })).toBeHidden();
  await form.getByRole('combobox', { name: 'Until' }).click();
  // 10:00 lies beyond the free time that begins with Period 1, so it cannot be chosen as the end.
  await expect(button(page, '10:00')).toBeDisabled();
  // The second click of a double click would take what now lies under it, 09:45.
  await button(page, '09:00').dblclick();
  await expect(form.getByRole('combobox', { name: 'Until' })).toHaveText('09:00');
  // The list is still open after the double click, so the end can be corrected from 09:00 to 09:30
  // without opening it again.
  await button(page, '09:30').click();
  await button(form, 'Reserve').click();
  await expect
    .poll(() => sent(school, 'ResourceReservationCreate'))
    .toMatchObject([{ start_time: '08:55', end_time: '09:30' }]);
  // `toMatchObject` overlooks additional properties, so the absence of `repeat` needs a check of
  // its own.
  expect(sent(school, 'ResourceReservationCreate')[0]).not.toHaveProperty('repeat');
});

test('no free room, and a filter that finds nothing, say so @phone', async ({ page, school }) => {
  await openBooking(page, school);
  await grid(page).waitFor();
  await page.locator('._reservation-item._movable').first().click();
  // A successful reply that names no rooms at all. The form must read it as "none free".
  school.answer('Quorvel.TimetableEntryAvailableRooms', { jsonrpc: '2.0', id: '1', result: { success: true } });
  await button(page, 'Move').click();
  const form = page.locator('f-resource-reservation-move');
  await expect(form.getByText('No room is free')).toBeVisible();
  await expect(button(form, 'Move')).toBeDisabled();
  await button(form, 'Cancel').click();

  await button(page, 'Show more filters').click();
  await page.getByLabel('Resource name').fill('zzz');
  await expect(page.getByText('Nothing found')).toBeVisible();
  await button(page.locator('t-resource-reservations'), 'Clear filters').click();
  await expect(page.getByLabel('Resource name')).toHaveValue('');
  await expect(page.locator('._resource').first()).toBeVisible();
  // Phones add a blank to a word that they complete.
  await page.getByLabel('Resource name').fill('Kit ');
  // The blank at the end and the capital letter do not matter: "Kit " still finds Camera kit.
  await expect(resourceNames(page)).toHaveText(['Camera kit']);
});

test('a lesson that a colleague has moved meanwhile stays there, unless one agrees to move it on', async ({
  page,
  school,
  alsoArrive,
}) => {
  await openBooking(page, school);
  await grid(page).waitFor();
  // Chooses the room but leaves the last press to the caller, so that both windows hold an open
  // form for the same lesson before either of them sends.
  const open = async (window: Page, room: string) => {
    await window.locator('._reservation-item._movable').first().click();
    await button(window, 'Move').click();
    const form = window.locator('f-resource-reservation-move');
    await choose(form, 'Choose a room', room);
    return button(form, 'Move');
  };
  const colleague = await alsoArrive('headofyear', LIST);
  await grid(colleague).waitFor();
  const move = await open(page, 'Meeting room');
  await (await open(colleague, 'Assembly hall')).click();
  await told(colleague, 'Booking moved');

  const question = dialog(page, 'Changed meanwhile');
  // The colleague has moved the lesson since this form was opened, so the press asks first and
  // sends nothing.
  await move.click();
  await expect(question).toContainText('Assembly hall');
  // Escape takes back only the question. The form stays with its room chosen, and the next press
  // asks again.
  await page.keyboard.press('Escape');
  await move.click();
  await button(question, 'No').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText('Booking moved')).toHaveCount(0);
  // The one call is the colleague's.
  expect(sent(school, 'TimetableEntryRoomReplace')).toHaveLength(1);
});

test('a lesson moves only to a chosen room, and the office reads of it', async ({ page, school }) => {
  await openBooking(page, school);
  await grid(page).waitFor();
  await page.locator('._reservation-item._movable').first().click();
  await button(page, 'Move').click();
  const form = page.locator('f-resource-reservation-move');
  // Without a chosen room the button can be pressed but only points out the empty field. It is
  // disabled only when there is no room to choose, as tested above.
  await button(form, 'Move').click();
  await expect(form.getByText('Please fill in this field.')).toBeVisible();
  await choose(form, 'Choose a room', 'Meeting room');
  school.refuse('Quorvel.TimetableEntryRoomReplace', 'Not now.');
  await button(form, 'Move').click();
  await told(page, 'Not now.');
  await button(form, 'Move').click();
  await told(page, 'Booking moved');
  // The refused call and the repeated one. The press without a room has sent nothing, and the form
  // kept its room after the refusal.
  expect(sent(school, 'TimetableEntryRoomReplace')).toHaveLength(2);
  await button(page, 'Room changes').click();
  await expect(page.getByRole('table', { name: 'Room changes' })).toContainText('Meeting room');
});
