/*
 * Books, changes and cancels appointments at a parents' evening as a parent, as staff and in the
 * demo. Wide screens show a grid and phones a list; `openTime` hides that difference, but the form
 * and some requests still differ, hence the checks of `isMobile`. The evening behind the page is
 * live, so a test can let another family take a time or move a booking between two presses. Lost
 * answers, refusals and delays are prepared before the press they should meet, and the recorded
 * calls then show that nothing was sent twice.
 */
import { barriers } from '../barriers.ts';
import { choose } from '../choose.ts';
import { arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import {
  BOOKING,
  LIST,
  NOW,
  booked,
  button,
  dialog,
  openEvening,
  openTime,
  sent,
  takeTime,
  toast,
  withoutOthers,
} from './booking-page.ts';

// The browser stands in Tokyo, yet an appointment at 16:40 must read 16:40. Times are shown as the
// school states them and not shifted to the browser's zone.
test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'Asia/Tokyo' });

// Runs before a test arrives, so the first reading already has the fixed time. Other families'
// bookings are gone, which leaves the times used below free.
test.beforeEach(({ school }) => {
  school.clock = NOW;
  withoutOthers(school);
});

test('a parent is too late for one time, books another, and cancels it @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'parent', LIST);
  await page.getByRole('link', { name: 'Progress evening' }).click();
  await openTime(page, isMobile, 'Isaac Osei', 'Science', '17:00');
  await page.getByLabel('Comment').fill('About the mock');
  // The time is taken after the form has opened, so the page still believes that 17:00 is free.
  takeTime(school, '200006', 17);
  await button(dialog(page), 'Book').click();
  await expect(toast(page, 'Somebody has just booked this time')).toBeVisible();
  await expect(page.getByLabel('Comment')).toHaveValue('About the mock');
  expect(await barriers(page, '[role=dialog]')).toEqual([]);
  // On a phone the form offers a list of times. It has lost 17:00 and nothing is chosen any more,
  // so Book first asks for a time. In the grid the form belongs to one cell, so it has to be left,
  // with a Yes because of the typed comment, and opened again at 16:40.
  if (isMobile) {
    const times = dialog(page).getByRole('combobox', { name: 'Available times' });
    await expect(times.getByRole('option', { name: '17:00' })).toHaveCount(0);
    await button(dialog(page), 'Book').click();
    await expect(toast(page, 'required fields')).toBeVisible();
    await choose(dialog(page), 'Available times', '16:40');
  } else {
    await button(dialog(page), 'Cancel').click();
    await button(dialog(page), 'Yes').click();
    await openTime(page, isMobile, 'Isaac Osei', 'Science', '16:40');
    await page.getByLabel('Comment').fill('About the mock');
  }
  // Keeps the booking on its way while the second half of the double click comes.
  school.delay('Quorvel.ParentEventBookSlot', 300);
  await button(dialog(page), 'Book').dblclick();
  await expect(dialog(page)).toHaveCount(0);
  // The phone sends the event's id as text and the grid sends it as a number. `toEqual` tells the
  // two apart.
  const ids = { event_id: isMobile ? '2' : 2, learner_id: '200001', teacher_id: '200006' };
  // `slice(1)` drops the try for 17:00 that came too late. Just one call may remain, so the double
  // click booked once.
  expect(sent(school, 'BookSlot').slice(1)).toEqual([
    { ...ids, slot_id: 20000600004, notes_to_teacher: 'About the mock' },
  ]);
  // After booking, the times are read again for this parent, which is how the page learns what is
  // taken now.
  expect(sent(school, '').at(-1)).toEqual({ event_id: 2, parent_id: '200009' });

  await booked(page, '16:40', 'Science').click();
  await expect(dialog(page)).toContainText('25/11/2026 16:40');
  await expect(dialog(page)).toContainText('About the mock');
  school.refuse('Quorvel.ParentEventCancelBookedSlot', 'Not now');
  // The staff list stays refused from here on, and cancelling must work without it.
  school.refuse('Quorvel.Employees', 'No staff list today', { lasting: true });
  await button(dialog(page), 'Cancel booking').click();
  await expect(toast(page, 'Not now')).toBeVisible();
  await button(dialog(page), 'Cancel booking').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(booked(page, '16:40', 'Science')).toHaveCount(0);
  // The last call is the accepted one, after the one that was refused. Only the phone adds the
  // parent's id to it.
  expect(sent(school, 'CancelBookedSlot').at(-1)).toEqual(isMobile ? { ...ids, parent_id: '200009' } : ids);
});

test('a teacher books for her own child @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'staffparent');
  // Her child has to be chosen first: the menu is then used as a parent's, with the evening in it.
  await page.getByRole('group', { name: 'Children' }).getByRole('button', { name: 'Arjun' }).click();
  await homeMenu(page).getByRole('link', { name: "Parents' evening" }).click();
  await page.getByRole('link', { name: 'Progress evening' }).click();
  await openTime(page, isMobile, 'Arjun Menon', 'Maths', '16:00');
  // The booking is made but its answer is lost. The page has to find it by reading the times
  // again, without a second press.
  await loseAnswer(page, 'Quorvel.ParentEventBookSlot');
  await button(dialog(page), 'Book').click();
  await expect(booked(page, '16:00', 'Maths')).toBeVisible();
  expect(sent(school, 's')).toEqual([{ learner_id: '200004' }]);
  // The times are read twice: once on opening the evening and once after the booking.
  expect(sent(school, '')).toEqual(Array(2).fill({ event_id: 2, parent_id: '200015' }));
  // The grid names the parent when it books and the phone doesn't.
  expect(sent(school, 'BookSlot')[0]['parent_id']).toBe(isMobile ? undefined : '200015');

  // A reload brings her back as a teacher.
  await page.reload();
  // The evening belonged to her part as a parent. As a teacher she is led away from it, and
  // without an error message.
  await expect(page).not.toHaveURL(/parents-evening/);
  await expect(homeMenu(page)).toBeVisible();
  await expect(page.locator('b-toast')).toHaveCount(0);
});

test('two children get times with the same teacher, though answers are lost @phone @translated', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'parent', BOOKING);
  // Here the booking's answer is lost but the times can still be read, so the form closes by
  // itself and no warning is left.
  await loseAnswer(page, 'Quorvel.ParentEventBookSlot');
  await openTime(page, isMobile, 'Isaac Osei', 'Art', '16:00');
  await button(dialog(page), 'Book').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(booked(page, '16:00', 'Art')).toBeVisible();
  await expect(toast(page, "isn't known")).toHaveCount(0, { timeout: 1000 });

  // Here the line stays away for the new times too, and the school refuses the second try.
  await loseAnswer(page, 'Quorvel.ParentEventBookSlot');
  school.refuse('Quorvel.ParentEvent', 'No times now');
  await openTime(page, isMobile, 'Amara Osei', 'Art', '16:40');
  await button(dialog(page), 'Book').click();
  await expect(toast(page, 'No times now')).toBeVisible();
  // The first press did book 16:40, but neither its answer nor new times came back. The second
  // press meets a time that this very family holds, which must count as success and not as
  // somebody else's booking.
  await button(dialog(page), 'Book').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(booked(page, '16:40', 'Art')).toBeVisible();
  await expect(toast(page, 'Somebody has just booked')).toHaveCount(0, { timeout: 1000 });
  // The same for cancelling: the booking has gone at the school, and the page must notice it
  // although the answer is lost.
  await loseAnswer(page, 'Quorvel.ParentEventCancelBookedSlot');
  await booked(page, '16:00', 'Art').click();
  await button(dialog(page), 'Cancel booking').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(booked(page, '16:00', 'Art')).toHaveCount(0);
});

test('the grid turns to the child who is chosen in the header @translated', async ({ page }) => {
  await arrive(page, 'parent', BOOKING);
  const heads = page.locator('booking-table').getByRole('columnheader');
  await expect(heads.filter({ hasText: 'Isaac' }).first()).toBeInViewport();
  // Isaac is in view at the start, so Amara comes first to make the grid move, and Isaac then
  // tests the way back.
  for (const name of ['Amara', 'Isaac']) {
    await page.getByRole('group', { name: 'Children' }).getByRole('button', { name }).click();
    // A ratio of 1 asks for the whole column head, where a sliver would satisfy the plain check.
    await expect(heads.filter({ hasText: name }).first()).toBeInViewport({ ratio: 1 });
    // Needs exactly one cell that Tab can reach, and that cell must move along to the chosen
    // child.
    await expect(page.locator('booking-table td [tabindex="0"]')).toHaveAccessibleName(new RegExp(name));
  }
});

test("staff book and cancel on a learner's page, and print for one parent @phone", async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'headofyear', '/#!/student/200001/parents-evening');
  await page.getByRole('link', { name: 'Progress evening' }).click();
  await openTime(page, isMobile, 'Isaac Osei', 'Science', '16:40');
  // Staff book on behalf of a parent, so the form can't be sent until one is chosen.
  await button(dialog(page), 'Book').click();
  await expect(toast(page, 'required fields')).toBeVisible();
  await choose(dialog(page), 'Choose a parent', 'Kwame Osei');
  await button(dialog(page), 'Book').click();
  await booked(page, '16:40', 'Science').click();
  await expect(dialog(page)).toContainText('Kwame Osei');
  // The family moves to five o'clock meanwhile.
  openEvening(school).bookings.at(-1)!.place = 6;
  // The page still shows 16:40. Places are ten minutes apart and count from 0 at 16:00, so place 6
  // is 17:00. Cancelling must notice the move and leave the booking alone.
  await button(dialog(page), 'Cancel booking').click();
  await expect(toast(page, 'moved or cancelled')).toBeVisible();
  await expect(dialog(page)).toHaveCount(0);
  await booked(page, '17:00', 'Science').click();
  await button(dialog(page), 'Cancel booking').click();
  await expect(dialog(page)).toHaveCount(0);
  // One booking and one cancelling, both for the chosen parent. The attempt on the moved
  // appointment sent no cancelling, or there would be three calls.
  expect([...sent(school, 'BookSlot'), ...sent(school, 'CancelBookedSlot')]).toMatchObject(
    Array(2).fill({ learner_id: '200001', teacher_id: '200006', parent_id: '200010' }),
  );
  expect(sent(school, 's')).toEqual([{ learner_id: '200001' }]);
  // It writes to whoever presses it.
  await expect(button(page, 'Email me')).toBeVisible();

  await button(page, 'Print').click();
  await choose(dialog(page), 'Choose a parent', 'Mr Kwame Osei');
  // Listening starts before the press, since the download could otherwise begin unnoticed.
  const download = page.waitForEvent('download');
  await dialog(page).locator('[type=submit]').click();
  await download;
  expect(sent(school, 'PDF')).toEqual([{ event_id: 2, parent_id: '200010' }]);
});

test('a parent changes their guest, prints and is sent the schedule @phone', async ({ page, school }) => {
  // Makes one more parent belong to Isaac's family, so there is a second guest to choose. It has
  // to happen before the page arrives and reads the family.
  school.school.parents[4].learnerIds.push('200001');
  const other = school.school.parents[4];
  await arrive(page, 'parent', BOOKING);
  await button(page, 'Add a guest').click();
  await choose(dialog(page), 'Guest', 'Mr Kwame Osei');
  await button(dialog(page), 'Save').click();
  await expect(button(page, 'Guest: Mr Kwame Osei')).toHaveText('KO');

  // The old guest has gone when the new one is refused; the second try must still add them.
  await button(page, /^Guest:/).click();
  await choose(dialog(page), 'Guest', `${other.title} ${other.forename} ${other.surname}`);
  school.refuse('Quorvel.ParentEventGuestAdd', 'Not now');
  await button(dialog(page), 'Save').click();
  await expect(toast(page, 'Not now')).toBeVisible();
  await button(dialog(page), 'Save').click();
  await expect(dialog(page)).toHaveCount(0);
  // Guests are kept under the id of the parent who brings them, here 200009.
  expect(openEvening(school).guests.get('200009')).toBe(other.id);
  // Changing a guest removes the old one and then adds the new one. Just one removal shows that
  // the second try did only the half that was still to be done.
  expect(sent(school, 'GuestRemove')).toEqual([{ event_id: 2, guest_user_id: '200010', guest_user_type: 'parent' }]);

  await button(page, /^Guest:/).click();
  await button(dialog(page), 'Remove: Guest').click();
  await button(dialog(page), 'Save').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(button(page, 'Add a guest')).toBeVisible();
  await expect(page.getByText('Helen Marsh').first()).toBeVisible();

  await page.reload();
  const download = page.waitForEvent('download');
  await button(page, 'Print').click();
  expect((await download).suggestedFilename()).toMatch(/^parents-evening/);
  await button(page, 'Email me').click();
  await expect(toast(page, 'Done')).toBeVisible();
  // Pressing Email me sent a single message, and no other step of this test sent one.
  expect(school.school.mails).toHaveLength(1);
});

test('the grid is worked by keyboard, keeps its edges in view, and links only addresses', async ({ page, school }) => {
  // Two of Isaac's teachers get a place to meet: the first a web address, which becomes a link,
  // the second a script, which must stay text.
  const [first, second] = openEvening(school).teachers.filter(({ subjects }) => subjects.has('200001'));
  first.location = 'https://meet.example/room';
  second.location = 'javascript:alert(1)';
  await arrive(page, 'parent', BOOKING);
  const grid = page.locator('booking-table');
  // Three children with twelve teachers each; the columns out of sight come after the first.
  await expect(grid.getByRole('columnheader')).toHaveCount(37);
  // 3 × 12 teachers make 36 cells in a row. The 37th column head stands over the times, which are
  // row heads and no cells.
  await expect(
    grid
      .getByRole('row', { name: /^16:00/ })
      .first()
      .getByRole('cell'),
  ).toHaveCount(36);
  await expect(grid.getByRole('link').first()).toHaveAttribute('href', first.location);
  await expect(grid.getByRole('link', { name: /javascript/ })).toHaveCount(0);
  expect(await barriers(page)).toEqual([]);

  // Tab goes from the last link in the heads into the grid, which takes the focus at one cell.
  // From there the arrow keys lead on.
  await grid.getByRole('link').last().focus();
  await page.keyboard.press('Tab');
  await expect(button(page, /^Free 16:00, Science, Helen Marsh, Isaac Osei, 25/)).toBeFocused();
  await page.keyboard.press('ArrowRight');
  // Booked times take the focus as well as free ones.
  await expect(booked(page, '16:10', 'Maths')).toBeFocused();
  // With the step before, that makes eleven to the right, into Drama, and twenty down. The focused
  // cell must then be in view together with its column head and its row head, or one couldn't tell
  // whose time it is.
  for (const key of [...Array(10).fill('ArrowRight'), ...Array(20).fill('ArrowDown')]) await page.keyboard.press(key);
  await expect(page.locator(':focus')).toBeInViewport();
  await expect(grid.getByRole('columnheader', { name: /Drama.*Isaac/ })).toBeInViewport();
  await expect(page.locator('tr:has(:focus) th')).toBeInViewport();
  // The row where the steps end is read from the page, so the booking can be looked for at that
  // time later.
  const time = (await page.locator('tr:has(:focus) th').textContent())!;
  await page.keyboard.press('Enter');
  await page.getByLabel('Comment').fill('Kept');

  // At this width the list takes the place of the grid. The open form must survive the change with
  // its comment, and still book the time that was picked in the grid.
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(grid).toHaveCount(0);
  await expect(page.getByLabel('Comment')).toHaveValue('Kept');
  await button(dialog(page), 'Book').click();
  await expect(booked(page, time, 'Drama')).toBeVisible();
});

test('an event with nothing to book, or with torn times, says so and leads home', async ({ page, school }) => {
  // Builds a teacher's times for one learner. In the second case one entry has a slot and the
  // other has none, so the times don't fit together and the page must say so instead of showing
  // half of them.
  const option = (slots: object[]) => ({ teacher_id: 200006, learner_id: 200001, subjects: 'Art', slots });
  const slot = { slot_id: 1, start_time: '2026-11-25 16:00:00', available: true, booked: false };
  for (const [parent_options, words] of [
    [[], 'no appointments to book'],
    [[option([slot]), option([])], "can't be shown"],
  ] as const) {
    // Set anew in each round, before the page asks for the evening.
    school.answer('Quorvel.ParentEvent', { result: { success: true, parent_options } });
    await arrive(page, 'parent', BOOKING);
    await expect(toast(page, words)).toBeVisible();
    await expect(page).not.toHaveURL(/parents-evening/);
  }
});

test('calls open in a window that is signed in', async ({ page, school }) => {
  await arrive(page, 'parent', LIST);
  await page.getByRole('link', { name: 'Catch-up by video' }).click();
  // The wait for the window has to stand before the press that opens it.
  const opening = page.waitForEvent('popup');
  await button(page, 'Start video calls').click();
  const call = await opening;
  await call.waitForURL(/#!\/parents-evening-call\/3$/);
  // Session storage belongs to one window, so the token must be found in the new one for the call
  // to be signed in.
  expect(await call.evaluate(() => sessionStorage.getItem('aToken'))).toBeTruthy();

  // A second window would throw the first one out of the call.
  await call.locator('parents-evening-call').waitFor();
  // A fresh load would lose this title, so it marks the document that is open now.
  await call.evaluate(() => (document.title = 'Kept'));
  // The reload makes the first window forget what it had opened. The next press must still find
  // that window and leave it as it is: the same title, and two pages in all.
  await page.reload();
  await button(page, 'Start video calls').click();
  await expect(button(page, 'Start video calls')).toBeEnabled();
  // It takes in what has been booked since.
  await expect.poll(() => sent(school, 'Appointments').length).toBe(2);
  expect([await call.title(), page.context().pages().length]).toEqual(['Kept', 2]);
});

test('the demo books, and says that it prints nothing @phone', async ({ page, isMobile }) => {
  await page.goto('/#!/demo');
  await button(page, /Parent demo/).click();
  // Waits until the address has left the demo page, since going on earlier could interrupt the
  // signing in.
  await page.waitForURL((url) => !url.hash.includes('demo'));
  await page.goto(LIST);
  await expect(page.getByRole('main').locator('tbody tr')).toHaveCount(1);
  await page.getByRole('link', { name: 'Progress evening' }).click();
  await button(page, 'Add a guest').click();
  await choose(dialog(page), 'Guest', 'Mr Kwame Osei');
  await button(dialog(page), 'Save').click();
  await expect(button(page, /^Guest:/)).toHaveText('KO');
  // In the grid the press already picks 16:00. On a phone it picks only the teacher, and the time
  // is chosen in the form.
  await button(page, isMobile ? /^Tap to book/ : /^Free 16:00, Science/)
    .first()
    .click();
  if (isMobile) await choose(dialog(page), 'Available times', '16:00');
  await button(dialog(page), 'Book').click();
  await expect(toast(page, 'Done')).toBeVisible();
  await button(page, 'Print').click();
  await expect(toast(page, /demo/i)).toBeVisible();
});
