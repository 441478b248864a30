import { slotsOf } from '../../demo-school/evenings/evening.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { choose } from '../choose.ts';
import { type Page, arrive, expect, holdCall, loseAnswer, test } from '../journey.ts';
import { switchByKeys } from '../keyboard.ts';
import { takeTime } from '../parents-evening/booking-page.ts';
import { DETAILS, NOW, OWN_SLOTS, button, dialog, openEvening, savedBy, sent, teacherRows } from './staff.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'America/New_York' });
test.beforeEach(({ school }) => void (school.clock = NOW));

const slots = (page: Page) => page.locator('t-teacher-event .slot');

/** A teacher's first appointment, and its learner's name. */
function firstBooking(school: SchoolServer, teacherId = school.school.employees[0].id) {
  const booking = openEvening(school).bookings.find((made) => made.teacherId === teacherId)!;
  return { booking, learner: fullName(findById(school.school.learners, booking.learnerId)!) };
}

function colleagueOf(school: SchoolServer) {
  const { id } = openEvening(school).teachers.find((teacher) => teacher.id !== school.school.employees[0].id)!;
  return { id, name: fullName(findById(school.school.employees, id)!) };
}

test('a teacher ticks who came, blocks and cancels, and the figures follow @phone', async ({ page, school }) => {
  const { booking, learner } = firstBooking(school);
  await arrive(page, 'employee', OWN_SLOTS);
  await expect(slots(page).first()).toContainText('16:00');
  const row = slots(page).filter({ hasText: learner });
  await expect(row.getByRole('link').first()).toHaveAttribute('href', /^tel:/);

  school.refuse('Quorvel.ParentEventParentAttended', 'Not just now.');
  await row.getByRole('checkbox').press('Space');
  await expect(page.getByText('Not just now.')).toBeVisible();
  await expect(row.getByRole('checkbox')).not.toBeChecked();
  await page.keyboard.press('Space');
  await expect.poll(() => booking.attended).toBe(true);
  await expect(row.locator('.tag')).toHaveText('Attended');
  await expect(button(row, 'Cancel booking')).toHaveCount(0);

  await expect(slots(page).last()).toContainText('Block');
  const { place } = slotsOf(openEvening(school)).at(-1)!;
  openEvening(school).bookings.push({ ...booking, learnerId: '200050', parentId: '200099', place, attended: false });
  await button(page, 'Block').first().press('Enter');
  await expect(button(page, 'Blocked')).toHaveCount(3);
  await page.keyboard.press('Enter');
  await expect(button(page, 'Blocked')).toHaveCount(2);
  // So does the family that has booked since the list was opened.
  await expect(slots(page).last()).toContainText('Booked');

  const cancels = button(page, 'Cancel booking');
  const before = await cancels.count();
  school.refuse('Quorvel.ParentEventCancelBookedSlot', 'Too late.');
  await cancels.first().press('Enter');
  await button(page, 'Yes').click();
  await expect(page.getByText('Too late.')).toBeVisible();
  await loseAnswer(page, 'Quorvel.ParentEventCancelBookedSlot');
  await button(page, 'Yes').click();
  await expect(cancels).toHaveCount(before - 1);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // A family moves to five o'clock while its old time is still listed.
  const { bookings } = openEvening(school);
  const moved = bookings.find(({ teacherId, attended }) => teacherId === booking.teacherId && !attended)!;
  const family = slots(page).filter({ hasText: fullName(findById(school.school.learners, moved.learnerId)!) });
  moved.place = 6;
  await button(family, 'Cancel booking').first().press('Enter');
  await button(page, 'Yes').click();
  await expect(page.getByText('moved or cancelled')).toBeVisible();
  await expect(family).toContainText('17:00');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(bookings).toContain(moved);

  const { name, lines } = await savedBy(button(page, 'Export'));
  expect([name, lines[2]]).toEqual(['Bookings.csv', '"25/11/2026"']);
  expect(lines.find((line) => line.includes(learner))).toMatch(/^"Attended"/);
  expect((await savedBy(button(page, 'Print'))).name).toBe('parents-evening.pdf');
  expect(sent(school, 'EmployeePDF')[0]).not.toHaveProperty('employee_id');

  await page.goto(DETAILS);
  await expect(page.locator('event-summary')).toContainText(/Attendance:\s*\d+%\s*\(1 /);
});

test('a teacher reaches the appointments though the list of colleagues is refused', async ({ page, school }) => {
  school.refuse('Quorvel.Employees', 'No colleagues today.', { lasting: true });
  await arrive(page, 'employee', '/#!/parents-evening');
  await page.getByRole('link', { name: openEvening(school).name, exact: true }).click();
  await expect(slots(page).first()).toContainText('16:00');
});

test.describe('where it is the next day already', () => {
  test.use({ timezoneId: 'Australia/Sydney' });

  test('a teacher books for a parent, and never for the family chosen before @phone', async ({
    page,
    school,
    isMobile,
  }) => {
    const { bookings, teachers } = openEvening(school);
    const teacher = findById(teachers, school.school.employees[0].id)!;
    const [first, second] = [...teacher.subjects.keys()]
      .filter((id) => !bookings.some(({ learnerId }) => learnerId === id))
      .map((id) => findById(school.school.learners, id)!)
      // The list begins with these.
      .sort((a, b) => fullName(a).localeCompare(fullName(b)))
      .map((learner) => ({ learner, parent: findById(school.school.parents, learner.parentIds[0])! }));
    const chooseParent = async ({ parent }: typeof first) => {
      await expect(page.getByRole('combobox', { name: 'Parent', exact: true })).toBeEnabled();
      await choose(page, 'Parent', `${parent.title} ${fullName(parent)}`);
    };
    await arrive(page, 'employee', OWN_SLOTS);
    await button(page, 'Book').click();
    if (!isMobile) {
      await page.getByRole('combobox', { name: 'Learner', exact: true }).press('Enter');
      const names = await page.getByRole('option').allTextContents();
      expect(names.length).toBeGreaterThan(5);
      expect(names).toEqual([...names].sort((a, b) => a.localeCompare(b)));
      await page.keyboard.press('Escape');
    }
    await choose(page, 'Learner', fullName(first.learner));
    await chooseParent(first);
    await choose(page, 'Learner', fullName(second.learner));
    await button(page, 'Show times').click();
    await expect(page.getByText('required fields')).toBeVisible();
    await chooseParent(second);
    await button(page, 'Show times').click();

    await expect(page.locator('t-book-slot h3')).toHaveText(['25/11/2026', '26/11/2026']);
    const early = button(page.locator('t-book-slot').first(), '17:00');
    takeTime(school, teacher.id, 17);
    await early.click();
    await expect(page.getByText('Somebody has just booked this time.')).toBeVisible();
    await expect(early).toBeDisabled();
    // No second time can be pressed while one is on its way; the school has booked it, but nobody hears of it.
    const late = page.locator('t-book-slot button:enabled').last();
    const time = await late.innerText();
    await loseAnswer(page, 'Quorvel.ParentEventBookSlot');
    for (let reading = 0; reading < 2; reading++) school.refuse('Quorvel.ParentEvent', 'No times now.');
    await late.click();
    await page.keyboard.press('Escape');
    await expect(page.getByText('No times now.').first()).toBeVisible();
    await button(page.locator('t-book-slot').last(), time).click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByText('Somebody has just booked this time.')).toHaveCount(0, { timeout: 1000 });
    await expect(slots(page).filter({ hasText: fullName(second.learner) })).toContainText(fullName(second.parent));
    expect(bookings.at(-1)).toMatchObject({ teacherId: teacher.id, parentId: second.parent.id, note: '' });
  });
});

test('a list that was left open since yesterday shows who has booked meanwhile', async ({ page, school }) => {
  const setClock = async (time: Date) => {
    school.clock = time;
    await page.clock.setSystemTime(time);
  };
  await setClock(new Date('2026-11-09T23:55-05:00'));
  await arrive(page, 'employee', OWN_SLOTS);
  const row = slots(page).filter({ hasText: '17:00' }).first();
  await expect(row).toContainText('Block');
  takeTime(school, school.school.employees[0].id, 17);
  await setClock(new Date('2026-11-10T00:05-05:00'));
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(row).toContainText('Booked');
});

test('on the evening itself the open list shows who has just booked', async ({ page, school }) => {
  // Its days are counted from the first look at it.
  openEvening(school);
  school.clock = new Date('2026-11-25T16:30-05:00');
  await page.clock.install({ time: school.clock });
  await arrive(page, 'employee', OWN_SLOTS);
  const row = slots(page).filter({ hasText: '17:00' }).first();
  await expect(row).toContainText('Block');
  takeTime(school, school.school.employees[0].id, 17);
  await page.clock.runFor(60_000);
  await expect(row).toContainText('Booked');
});

test('a family whose parent is not known to the client can be marked, and is not blocked', async ({ page, school }) => {
  school.answer('Quorvel.Contacts', { result: { success: true, contacts: [] } });
  const { booking, learner } = firstBooking(school);
  await arrive(page, 'employee', OWN_SLOTS);
  const row = slots(page).filter({ hasText: learner });
  await expect(row.locator('.tag')).toHaveText('Booked');
  // The answer to the first click is there before the second.
  await row.getByRole('checkbox').click({ clickCount: 2, delay: 120 });
  await expect.poll(() => booking.attended).toBe(true);
  await expect(row.locator('.tag')).toHaveText('Attended');
  expect(sent(school, 'ParentAttended')).toHaveLength(1);
});

test('the teacher switch never shows or changes slots under another name @translated', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/ERR_FAILED|ParentEvent/);
  const own = fullName(school.school.employees[0]);
  const colleague = colleagueOf(school);
  await arrive(page, 'employee', OWN_SLOTS);
  await expect(slots(page)).toHaveCount(36);

  const breakOff = await holdCall(page, 'Quorvel.ParentEvent');
  await switchByKeys(page, own, colleague.name);
  await expect(slots(page)).toHaveCount(0);
  await breakOff();
  await expect(slots(page).filter({ hasText: firstBooking(school).learner })).toHaveCount(1);

  await switchByKeys(page, own, colleague.name);
  const theirs = firstBooking(school, colleague.id);
  await expect(page.locator('teacher-event .title')).toContainText(colleague.name);
  await slots(page).filter({ hasText: theirs.learner }).getByRole('checkbox').click();
  await expect.poll(() => theirs.booking.attended).toBe(true);
  await savedBy(button(page, 'Print'));
  expect(sent(school, 'EmployeePDF')).toMatchObject([{ employee_id: colleague.id }]);
});

test("a colleague's list reloads the details only when changed, and is forgotten afterwards", async ({
  page,
  school,
}) => {
  const colleague = colleagueOf(school);
  const row = teacherRows(page).filter({ hasText: colleague.name });
  const list = dialog(page, 'Timetable');
  await arrive(page, 'employee', DETAILS);
  await button(row, colleague.name).click();
  await expect(list.locator('b-photo img').first()).toBeVisible();
  await button(list, 'Cancel').click();

  await button(row, colleague.name).click();
  await expect(slots(page)).toHaveCount(36);
  expect(sent(school, 'Details')).toHaveLength(1);
  school.delay('Quorvel.ParentEventAvailableForSlot', 400);
  await button(list, 'Block').first().click();
  await button(list, 'Cancel').click();
  await expect(row.locator('[data-title="Blocked slots"]')).toHaveText('3');

  await page.goto(OWN_SLOTS);
  await button(page, 'Block').first().click();
  const teachers = () => sent(school, 'AvailableForSlot').map(({ teacher_id }) => teacher_id);
  await expect.poll(teachers).toEqual([colleague.id, school.school.employees[0].id]);
});

test('without the right to block, free slots show no status', async ({ page, school }) => {
  const { personId } = school.school.accounts.find(({ username }) => username === 'headofyear')!;
  const evening = openEvening(school);
  evening.teachers = [{ ...evening.teachers[0], id: personId }];
  await arrive(page, 'headofyear', OWN_SLOTS);
  await button(page, 'Blocked').first().click();
  await expect(button(page, 'Blocked')).toHaveCount(1);
  await expect(button(page, 'Block')).toHaveCount(0);
});
