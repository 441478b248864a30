/*
 * Uses the booking grid by mouse and by keyboard: drawing, reserving, moving and deleting,
 * changing days, and coming back to a page left open. `openGrid` sets the clock to Monday and
 * waits until the day is drawn; `settled` gives the same certainty after later changes. Much here
 * depends on the order of answers, so calls are refused, lost, delayed or held back before the
 * press that sends them. What the page shows is then compared with the calls that the school has
 * received.
 */
import { bookedOn } from '../../demo-school/booking/days.ts';
import { barriers } from '../barriers.ts';
import { choose } from '../choose.ts';
import { expect, loseAnswer, test } from '../journey.ts';
import { pressAfterLostAnswer, seeToast } from '../parts.ts';
import { LIST, button, sent } from './booking-page.ts';
import {
  answer,
  booking,
  cellOf,
  dialog,
  holdBack,
  nameOf,
  openGrid,
  pointIn,
  rowOf,
  settled,
  tooltip,
} from './grid-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a teacher reserves a period and a drawn time, finds both after a reload, and deletes one', async ({
  page,
  school,
}) => {
  await openGrid(page, school, 'headofyear');
  await cellOf(page, 'Camera kit', 'Period 3').click();
  await expect(dialog(page)).toContainText('Book Camera kit on 09/11/2026');
  await dialog(page).getByLabel('Information').fill('Portraits');
  // The second click must neither send the booking again nor reach the grid once the form is gone.
  // The checks below count one call for Portraits, no dialog and no tooltip.
  await button(dialog(page), 'Reserve').dblclick();
  await expect(booking(page, 'Portraits')).toHaveClass(/_removable/);
  await settled(page);
  await expect(dialog(page)).toHaveCount(0);
  await expect(tooltip(page)).toHaveCount(0);

  // The box stops at the new booking, and is let go beside the grid.
  const { x, y } = await pointIn(cellOf(page, 'Camera kit', '12:25'), 13);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await expect(tooltip(page)).toContainText('12:30 - 12:35');
  // At two pixels a minute, 200 pixels would reach back 100 minutes, to before 11:00. Portraits
  // ends at 12:05, and there the box stops.
  await page.mouse.move(x - 200, 20, { steps: 5 });
  await page.mouse.up();
  // The button was let go outside the grid. If that went unnoticed, this movement would still pull
  // the box along.
  await page.mouse.move(x + 100, y);
  await expect(tooltip(page)).toContainText('12:05 - 12:35');

  // The panel moves the grid, and keys typed into its field stay there.
  await button(page, 'Show more filters').click();
  await page.getByLabel('Resource name').press('Enter');
  // Measured only now, because the opened panel has pushed the grid down. The 20 pixels to the
  // right add ten minutes: 12:35 becomes 12:45.
  const handle = await pointIn(page.locator('.stbl__drag-handle._right'), 1);
  await page.mouse.move(handle.x, handle.y);
  await page.mouse.down();
  await page.mouse.move(handle.x + 20, y, { steps: 2 });
  await page.mouse.up();
  await expect(tooltip(page)).toContainText('12:05 - 12:45');
  expect(await barriers(page, 'b-reservations')).toEqual([]);
  await page.keyboard.press('Enter');
  await dialog(page).getByLabel('Information').fill('Lunch club');
  await answer(page, 'Reserve');
  await expect(booking(page, 'Lunch club')).toHaveClass(/_removable/);
  expect(sent(school, 'ResourceReservationCreate')).toMatchObject([
    { resource_id: '1003', date: '2026-11-09', start_time: '11:05', end_time: '12:05', information: 'Portraits' },
    { resource_id: '1003', date: '2026-11-09', start_time: '12:05', end_time: '12:45', information: 'Lunch club' },
  ]);

  // After a reload the page has nothing left in memory, so the bookings must come from the school.
  await page.reload();
  // Something on the way has answered in the school's place.
  school.answer('Quorvel.ResourceReservationDelete', { message: 'blocked' });
  await booking(page, 'Portraits').click();
  await page.keyboard.press('Delete');
  await answer(page, 'Yes');
  // A reply without a result is no success: the page must report a failure and may not announce a
  // deletion.
  await seeToast(page, "That didn't work");
  await expect(page.getByText('Booking deleted')).toHaveCount(0);
  await booking(page, 'Portraits').click();
  school.refuse('Quorvel.ResourceReservationDelete', 'Not today.');
  await button(tooltip(page), /^Delete/).click();
  await expect(dialog(page)).toContainText('Portraits, Camera kit, 11:05 - 12:05');
  await answer(page, 'Yes');
  await expect(page.getByText('The booking could not be deleted')).toBeVisible();
  await booking(page, 'Portraits').click();
  await page.keyboard.press('Delete');
  await answer(page, 'Yes');
  await expect(page.getByText('Booking deleted')).toBeVisible();
  // The pattern list has one entry, so Lunch club must be the only booking left in the row.
  await expect(rowOf(page, 'Camera kit').locator('._reservation-item')).toHaveText([/Lunch club/]);
});

test('a booking that is too short is not sent, and a refused one keeps its form', async ({ page, school }) => {
  await openGrid(page, school);
  // The middle of the cell gives a box of five minutes, 08:35 to 08:40, which is below the minimum
  // of 15.
  await cellOf(page, 'Camera kit', '08:30').click();
  await expect(tooltip(page)).toContainText('08:35 - 08:40');
  await button(tooltip(page), 'Reserve (Enter)').click();
  await button(dialog(page), 'Reserve').click();
  await expect(page.getByText('at least 15 minutes')).toBeVisible();
  // Escape closes the form alone. The drawn time stays, so it can be made longer without starting
  // again.
  await page.keyboard.press('Escape');
  await expect(dialog(page)).toHaveCount(0);
  await expect(tooltip(page)).toBeVisible();
  expect(sent(school, 'ResourceReservationCreate')).toEqual([]);

  // Holds the call on its way, because the state in between, a booking shown but not yet
  // confirmed, would otherwise pass too quickly to be checked.
  const release = await holdBack(page, 'ResourceReservationCreate');
  school.refuse('Quorvel.ResourceReservationCreate', 'Somebody was quicker.');
  await cellOf(page, 'Camera kit', 'Period 2').click();
  const information = dialog(page).getByLabel('Information');
  await information.fill('Portraits');
  const reserve = button(dialog(page), 'Reserve');
  await reserve.click();
  // Stands for any booking in this row, which is empty at first. The same locator therefore later
  // finds the confirmed booking too.
  const unconfirmed = rowOf(page, 'Camera kit').locator('._reservation-item');
  await expect(unconfirmed).toHaveClass(/_disabled/);
  // The route stays in place, but its promise is now fulfilled, so later calls of this method pass
  // without delay.
  release();
  await expect(unconfirmed).toHaveCount(0);
  await expect(page.getByText('Somebody was quicker.')).toBeVisible();
  await expect(page.getByText('The booking could not be made')).toBeVisible();
  await expect(information).toHaveValue('Portraits');

  // Booked, but nobody has heard of it.
  await pressAfterLostAnswer(page, 'Quorvel.ResourceReservationCreate', reserve);
  await expect(dialog(page)).toHaveCount(0);
  await expect(unconfirmed).toHaveClass(/_removable/);
  await expect(page.getByText('The booking could not be made')).toHaveCount(0);
  // The refused call and the one whose answer was lost. The press after that has found the booking
  // there and sent no third.
  expect(sent(school, 'ResourceReservationCreate')).toHaveLength(2);
});

test('a colleague without rights sees who holds a room, is offered nothing, and can move a lesson', async ({
  page,
  school,
}) => {
  await openGrid(page, school, 'headofyear');
  await booking(page, 'Reading hour').click();
  await expect(tooltip(page)).toContainText(school.school.employees[0].surname);
  await expect(tooltip(page).getByRole('button')).toHaveCount(1);
  // Had the key opened a question, Escape would have closed only that, and the tooltip would still
  // be there.
  await page.keyboard.press('Delete');
  await page.keyboard.press('Escape');
  await expect(tooltip(page)).toHaveCount(0);

  await nameOf(page, 'Minibus').click();
  await expect(page.locator('._resource-btn')).toHaveCount(1);
  await button(nameOf(page, 'Minibus'), 'Information').click();
  await expect(dialog(page)).toContainText('The keys are in the school office.');
  await page.keyboard.press('Escape');

  const lessons = rowOf(page, 'Assembly hall').locator('._movable');
  // The hall may hold lessons already, so the later checks compare with this count and not with a
  // fixed number.
  const before = await lessons.count();
  // The hall is the first row, so the last movable lesson is taken in order to have one from
  // another room.
  await page.locator('._movable').last().click();
  await button(tooltip(page), 'Move').click();
  await choose(dialog(page), 'Choose a room', 'Assembly hall');
  // The first answer is lost; the grid shows what has become of the lesson, and the second press moves it no further.
  await loseAnswer(page, 'Quorvel.TimetableEntryRoomReplace');
  await button(dialog(page), 'Move').click();
  // Passes before the second press: after the lost answer the grid already shows the lesson in the
  // hall.
  await expect(lessons).toHaveCount(before + 1);
  await answer(page, 'Move');
  await expect(page.getByText('Booking moved')).toBeVisible();
  await expect(lessons).toHaveCount(before + 1);
  await expect(tooltip(page)).toHaveCount(0);
  expect(sent(school, 'TimetableEntryRoomReplace')).toHaveLength(1);
});

test('by keyboard: over names, free cells and bookings, to reserve and to delete', async ({ page, school }) => {
  await openGrid(page, school);
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const focused = page.locator(':focus');
  // Starts from a button ahead of the grid, so that Tab has to enter it as it would for a person
  // at the keyboard.
  await button(page, 'Next day').focus();
  await press('Tab');
  await expect(page.locator('._resource').first()).toBeFocused();

  await nameOf(page, 'Minibus').click();
  // Escape puts away the buttons that the click has opened, Enter brings them back, and Tab goes
  // into them.
  await press('Escape', 'Enter', 'Tab');
  await expect(button(nameOf(page, 'Minibus'), 'Edit')).toBeFocused();
  await press('Escape', 'End', ...Array(12).fill('ArrowLeft'));
  await expect(focused).toHaveAccessibleName(/^Hockey match, .*, 13:00 - 16:00$/);
  // One step left of the match is the free cell before it. Enter there draws that cell's last five
  // minutes, 12:55 to 13:00, up to the start of the match.
  await press('ArrowLeft', 'Enter');
  await expect(tooltip(page)).toContainText('12:55 - 13:00');
  // The second button in the tooltip takes the drawn box away again.
  await press('Tab', 'Tab', 'Enter');
  await expect(tooltip(page)).toHaveCount(0);

  // Down leads from the Minibus to Camera kit, right to Period 4 at 13:00, and Enter on a free
  // period opens the form.
  await press('ArrowDown', 'ArrowRight', 'Enter');
  await button(dialog(page), 'Reserve').press('Enter');
  // The focus must go to the new booking, because the keys below act on whatever has it.
  await expect(focused).toHaveClass(/_reservation-item.*_removable/);
  expect(sent(school, 'ResourceReservationCreate')).toMatchObject([{ resource_id: '1003', start_time: '13:00' }]);
  await settled(page);
  await press('Enter', 'Shift+Delete');
  await button(dialog(page), 'Yes').press('Enter');
  await expect(page.getByText('Booking deleted')).toBeVisible();
  // With the booking gone, the focus returns to the period it had covered instead of being lost.
  await expect(cellOf(page, 'Camera kit', 'Period 4')).toBeFocused();
});

test("a day never shows another day's bookings, and leaving loads nothing more", async ({ page, school }) => {
  await openGrid(page, school);
  const bookings = page.locator('._reservation-item');
  // The dates in the order in which they were asked for, refused calls included.
  const days = () => sent(school, 'ResourceReservations').map(({ date }) => date);

  school.refuse('Quorvel.ResourceReservations', 'Closed.');
  await button(page, 'Next day').click();
  await expect(page.getByText('The bookings could not be loaded')).toBeVisible();
  await expect(bookings).toHaveCount(0);
  // An empty grid after a failed load looks like a free day, hence the warning.
  await expect(page.getByText('What looks free may be taken.')).toBeVisible();
  await button(page, 'Refresh').click();
  await expect(booking(page, 'Reading hour')).toBeVisible();
  await expect(page.getByText('What looks free may be taken.')).toBeHidden();

  // Monday's reply comes after that of Sunday, on which nothing is booked.
  school.delay('Quorvel.ResourceReservations', 1000);
  await button(page, 'Previous day').click();
  // Waits until Monday's call is out, so that the delay falls on it and not on Sunday's.
  await expect.poll(days).toHaveLength(4);
  await button(page, 'Previous day').click();
  await expect.poll(days).toHaveLength(5);
  await settled(page);
  await expect(bookings).toHaveCount(0);

  await page.goto('/#!/');
  await expect(page.locator('b-reservations')).toHaveCount(0);
  await page.goto(LIST);
  await expect(booking(page, 'Reading hour')).toBeVisible();
  // Monday, Tuesday refused, Tuesday again, then back to Monday and Sunday. The last is the return
  // to the page, which starts at today and not at the Sunday that was left.
  expect(days()).toEqual(['2026-11-09', '2026-11-10', '2026-11-10', '2026-11-09', '2026-11-08', '2026-11-09']);
});

test('a deletion that is answered after the tab was left and opened again takes the booking away', async ({
  page,
  school,
}) => {
  await openGrid(page, school);
  const release = await holdBack(page, 'ResourceReservationDelete');
  await booking(page, 'Reading hour').click();
  await page.keyboard.press('Delete');
  await answer(page, 'Yes');
  await button(page, 'Report').click();
  await expect(page.locator('b-report')).toBeVisible();
  await page.goBack();
  // The school has not received the deletion yet, so the reopened grid still shows the booking.
  // The late answer must then reach this new grid, not the one that was left.
  await expect(booking(page, 'Reading hour')).toBeVisible();
  release();
  await expect(booking(page, 'Reading hour')).toHaveCount(0);
});

test('the free rest of a period is booked alone, and each press on two bookings takes the next @phone', async ({
  page,
  school,
}) => {
  const date = '2026-11-09';
  // Writes straight into the school's data, which allows overlapping bookings. It has to happen
  // before `openGrid` loads the day. The information doubles as the id, so each text may be used
  // once.
  const book = (start_time: string, end_time: string, information: string, person: number, lesson?: string) =>
    bookedOn(date, school.school).push({
      id: information,
      resource_id: '1003',
      employee_id: school.school.employees[person].id,
      ...{ date, start_time, end_time, information, timetable_entry_id: lesson },
    });
  book('08:55', '09:20', 'Set-up', 1);
  book('11:05', '12:05', 'Moved lesson', 1);
  book('11:05', '12:05', 'Choir', 0);
  book('13:00', '14:00', 'Dance A', 0, '1');
  book('13:00', '14:00', 'Dance B', 1, '2');
  await openGrid(page, school);

  const period = cellOf(page, 'Camera kit', 'Period 1');
  await expect(period).toHaveAccessibleName('Period 1, 08:55 - 09:50, partly taken');
  // 90 pixels are 45 minutes: the click falls at 09:40, after Set-up has ended at 09:20. The form
  // offers the free rest from there.
  const free = await pointIn(period, 90);
  await page.mouse.click(free.x, free.y);
  await expect(dialog(page).getByRole('combobox', { name: 'From' })).toHaveText('09:20');
  await answer(page, 'Cancel');
  await settled(page);

  await expect(booking(page, 'Choir')).toHaveAccessibleName(/^Choir, .*, 11:05 - 12:05, booked more than once$/);
  // Classes that are taught together are no double booking.
  await expect(booking(page, 'Dance B')).toHaveAccessibleName(/, 13:00 - 14:00$/);
  for (const names of [
    ['Choir', 'Moved lesson', 'Choir'],
    ['Dance B', 'Dance A', 'Dance B'],
  ]) {
    // Both bookings cover the same time, so one point hits both. It is taken once, and the third
    // click must come round to the first booking again.
    const { x, y } = await pointIn(booking(page, names[0]));
    for (const name of names) {
      await page.mouse.click(x, y);
      await expect(tooltip(page)).toContainText(name);
    }
  }
});

test('a page that was left open over night goes on to the new day, but not under a form', async ({ page, school }) => {
  await openGrid(page, school);
  // Stands in for coming back to the window: on this event the page compares its day with the
  // clock.
  const look = () => page.evaluate(() => dispatchEvent(new Event('focus')));
  await cellOf(page, 'Camera kit', 'Period 3').click();
  await expect(dialog(page)).toContainText('Book Camera kit on 09/11/2026');
  await page.clock.setSystemTime(new Date(2026, 10, 10, 7, 50));
  await look();
  await expect(page.getByText('Not today', { exact: true })).toBeVisible();
  // An open form keeps its day and says so; changing the day beneath it would book for the wrong
  // date.
  await expect(dialog(page)).toContainText('This is for Monday 9 November, not for today.');
  await answer(page, 'Cancel');
  // With the form closed, the same event now takes the grid to Tuesday.
  await look();
  await expect(button(page, 'Tuesday Nov 10, 2026')).toBeVisible();
  await settled(page);
  await cellOf(page, 'Camera kit', 'Period 3').click();
  await answer(page, 'Reserve');
  await expect.poll(() => sent(school, 'ResourceReservationCreate')).toMatchObject([{ date: '2026-11-10' }]);

  await button(page, 'Room changes').click();
  await expect(page.getByRole('table', { name: 'Room changes' })).toBeVisible();
  await page.clock.setSystemTime(new Date(2026, 10, 11, 7, 50));
  await look();
  await expect(button(page, 'Wednesday Nov 11, 2026')).toBeVisible();
  await expect.poll(() => sent(school, 'ResourceChanges').at(-1)).toMatchObject({ date: '2026-11-11' });

  // What was known in advance of a day is read again once it has come.
  for (const [tab, method, today] of [
    ['Room changes', 'ResourceChanges', 12],
    ['Bookings', 'ResourceReservations', 13],
  ] as const) {
    // The clock stands at the day before `today`, so one press on Next day loads that day in
    // advance. The second round relies on the first having set the clock to the 12th.
    await button(page, tab).click();
    await button(page, 'Next day').click();
    const ofThatDay = () => sent(school, method).filter(({ date }) => date === `2026-11-${today}`);
    await expect.poll(ofThatDay).toHaveLength(1);
    await page.clock.setSystemTime(new Date(2026, 10, today, 7, 50));
    await look();
    await expect.poll(ofThatDay).toHaveLength(2);
  }
});

test('under a dialog the grid follows neither mouse nor keys', async ({ page, school }) => {
  await openGrid(page, school);
  // From 3 to 93 pixels are 46.5 minutes, which rounds to 08:45. Enter is pressed while the mouse
  // button is still down, so the form opens in the middle of drawing.
  const { x, y } = await pointIn(cellOf(page, 'Library', '08:00'), 3);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x + 90, y, { steps: 3 });
  await page.keyboard.press('Enter');
  await expect(dialog(page)).toContainText('08:45');

  await page.mouse.move(x + 160, y, { steps: 3 });
  await page.mouse.up();
  // Dispatched straight to the elements, because a real click would be stopped by the dialog that
  // lies over them.
  await cellOf(page, 'Minibus', 'Period 1').dispatchEvent('mousedown');
  await page.locator('._table [tabindex]').dispatchEvent('keydown', { key: 'ArrowDown' });
  await answer(page, 'Cancel');
  // Neither the further 70 pixels nor the two events have changed the box.
  await expect(tooltip(page)).toContainText('08:00 - 08:45');
});

test('the demo reserves and deletes @phone', async ({ page, isMobile }) => {
  // The same steps serve both kinds of device, by touch on a phone and by mouse elsewhere.
  const act = isMobile ? 'tap' : 'click';
  await page.goto('/#!/demo');
  await button(page, /Teacher demo/).click();
  await page.waitForURL((url) => !url.hash.includes('demo'));
  await page.goto(LIST);
  // Called only to scroll the cell to the middle of the view; the point itself is not needed.
  await pointIn(cellOf(page, 'Camera kit', 'Period 1'));
  await cellOf(page, 'Camera kit', 'Period 1')[act]();
  await answer(page, 'Reserve');
  await settled(page);
  await pointIn(booking(page, 'Reading hour'));
  await booking(page, 'Reading hour')[act]();
  await button(tooltip(page), /^Delete/)[act]();
  await answer(page, 'Yes');
  await expect(page.getByText('Booking deleted')).toBeVisible();
});
