import { calendarOf } from '../../demo-school/answers/calendar.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import { pickInPicker } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { pressOn } from '../keyboard.ts';
import {
  button,
  dialog,
  openDemo,
  pressAfterLostAnswer,
  pressAfterRefusal,
  pressAndAgree,
  seeToast,
  sent,
  startOnMonday,
} from './school-life.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'Asia/Tokyo' });
test.beforeEach(({ page, school }) => startOnMonday(page, school));

const CALENDAR = '/#!/calendar';
const day = (page: Page, date: number) =>
  page.locator('b-calendar').getByRole('button', { name: `, ${date} November` });
const entries = (page: Page) => page.locator('l-schedule-events li');

async function openFeeds(page: Page) {
  await button(page, 'Settings').click();
  await button(page, 'Calendar links').click();
  return dialog(page, 'Calendar links');
}

test('an entry is added, found on each of its days and deleted @phone', async ({ page, school }) => {
  await arrive(page, 'employee', CALENDAR);
  await button(page, 'Add event').click();
  const form = dialog(page, 'Add to calendar');
  await form.getByLabel('Event').fill('Course');
  await page.keyboard.press('Enter');
  await seeToast(page, 'required fields');
  await pickInPicker(page, 'From', '18 November', '09:00', '09:30');
  await form.getByLabel('All day').check();
  await pickInPicker(page, 'To', '19 November');
  await pressAfterLostAnswer(page, 'Quorvel.CalendarEventCreate', button(form, 'Add'));
  await seeToast(page, 'Event added');
  expect(sent(school, 'CalendarEventCreate')).toEqual([
    { all_day_event: true, start_date: '2026-11-18 00:01', end_date: '2026-11-19 23:59', description: 'Course' },
  ]);
  for (const date of [18, 19]) {
    await day(page, date).click();
    await expect(day(page, date)).toContainText('1 entry');
    await expect(entries(page)).toHaveText([/Course\s*From 18\/11\/2026\s*To 19\/11\/2026\s*$/]);
  }
  await button(page, 'Next month').click();
  await button(page, 'Delete: Course').click();
  await button(page, 'No').click();
  expect(sent(school, 'CalendarEventDelete')).toEqual([]);
  school.refuse('Quorvel.CalendarEventDelete', 'Not today.');
  await pressAndAgree(button(page, 'Delete: Course'), 'Course');
  await seeToast(page, 'Not today.');
  await pressAndAgree(button(page, 'Delete: Course'), 'Course');
  await expect(entries(page)).toHaveCount(0);
});

test("today's entries are read and filtered by keyboard @phone", async ({ page, school }) => {
  const entry = { event_id: 99, description: 'Some day', start_date: 'soon', end_date: '', all_day_event: false };
  calendarOf(school.school).push({ ...entry, source: 'SIMS' });
  await arrive(page, 'learner', CALENDAR);
  await expect(entries(page)).toHaveText([/Book fair/, /assembly.*09\/11\/2026 08:50/s, /Return library/, /Netball/]);
  await pressOn(button(page, 'Notes: Book fair'));
  await expect(dialog(page, 'Notes').locator('br')).toHaveCount(1);
  await page.keyboard.press('Escape');
  await pressOn(button(page, 'Choose what the calendar shows'));
  await pressOn(page.getByLabel('Other (2)'), 'Space');
  await pressOn(page.getByLabel('SIMS'), 'Space', 'Escape');
  await expect(entries(page)).toHaveText([/Return library/]);
  await expect(day(page, 10)).not.toContainText('entr');

  // Their parents see the entry too, and are quicker.
  const name = 'Return library books';
  const held = calendarOf(school.school);
  held.splice(
    held.findIndex(({ description, owner }) => description === name && owner === school.school.learners[0]),
    1,
  );
  await pressAndAgree(button(page, `Delete: ${name}`), name);
  await seeToast(page, 'There is no such entry.');
  await expect(entries(page)).toHaveCount(0);
});

test('a new entry shows, though its source had none and the month could not be loaded', async ({ page, school }) => {
  const held = calendarOf(school.school);
  held.splice(0, held.length, ...held.filter(({ source }) => source === 'Other'));
  await arrive(page, 'employee', CALENDAR);
  await button(page, 'Choose what the calendar shows').click();
  await page.getByLabel('Other').uncheck();
  await page.getByLabel('Other').check();
  await page.keyboard.press('Escape');
  await page.getByRole('main').getByRole('button', { name: 'Close' }).click();
  await expect(page).not.toHaveURL(/calendar/);
  school.refuse('Quorvel.Calendar', 'Not today.');
  await homeMenu(page).getByText('Calendar').click();
  await seeToast(page, 'Not today.');
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await button(page, 'Add event').click();
  await dialog(page, 'Add to calendar').getByLabel('Event').fill('Course');
  await pickInPicker(page, 'From', ', 9 November', '09:00', '09:30');
  await pickInPicker(page, 'To', ', 9 November', '09:00', '09:30');
  await button(page, 'Add').click();
  await expect(entries(page)).toHaveText([/Course/]);
  await expect(day(page, 11)).toContainText('1 entry');
  await expect(page.getByText('This could not be loaded')).toBeHidden();
});

test("a parent's calendar follows the child, also when that load is refused", async ({ page, school }) => {
  const [first, second] = school.school.parents[0].learnerIds.map((id) => findById(school.school.learners, id)!);
  await arrive(page, 'parent', CALENDAR);
  await expect(entries(page)).toHaveCount(4);
  await page.getByRole('button', { name: second.forename }).click();
  await expect(entries(page)).toHaveCount(3);
  await button(page, 'Add event').click();
  await expect(dialog(page, 'Add to calendar')).toContainText(fullName(second));
  await dialog(page, 'Add to calendar').getByLabel('Event').fill('Backwards');
  await pickInPicker(page, 'From', ', 9 November', '20:00', '20:30');
  await pickInPicker(page, 'To', ', 2 November', '09:00', '09:30');
  await button(page, 'Add').click();
  await expect(entries(page).last()).toContainText('Backwards');
  expect(sent(school, 'CalendarEventCreate')).toMatchObject([{ learner_id: second.id, end_date: '2026-11-02 09:30' }]);

  await seeToast(page, 'Event added');
  school.refuse('Quorvel.Calendar', 'Not today.');
  await page.getByRole('button', { name: first.forename }).click();
  await seeToast(page, 'Not today.');
  await expect(entries(page)).toHaveCount(0);
});

test("a child's feed is switched on and copied @phone", async ({ page, school }) => {
  const learnerId = school.school.parents[0].learnerIds[1];
  await arrive(page, 'parent');
  const feeds = await openFeeds(page);
  const table = feeds.locator('t-i-calendar-exports').nth(1);
  await expect(button(table, 'Copy: Homework')).toBeDisabled();
  const feed = table.getByRole('switch', { name: 'Homework' });
  await pressAfterRefusal(school, 'ICalendarEnable', feed);
  await expect(feed).toBeChecked();
  await loseAnswer(page, 'Quorvel.ICalendarDisable');
  await feed.click();
  await seeToast(page, 'Unknown error');
  await expect(feed).not.toBeChecked();
  await feed.click();
  await pressOn(button(table, 'Copy: Homework'));
  await expect(button(table, 'Copied: Homework')).toBeFocused();
  await pressOn(button(feeds, 'Add'));
  await page.getByLabel('Web address').press('ControlOrMeta+V');
  await expect(page.getByLabel('Web address')).toHaveValue(`https://larkfield.example/feeds/${learnerId}/homework.ics`);
});

test('an outside feed is added once, though the reload fails, and another is removed @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee');
  const feeds = await openFeeds(page);
  await expect(feeds.getByRole('row', { name: 'Town library' })).toContainText('-');
  await button(feeds, 'Add').click();
  const form = dialog(page, 'Add a calendar');
  await form.getByLabel('Name').fill('Term dates');
  await form.getByLabel('Web address').fill('mailto:office');
  await button(form, 'Add').click();
  await seeToast(page, 'required fields');
  await form.getByLabel('Web address').fill('webcal://county.example/terms.ics');
  await form.locator('b-select').click();
  await page.getByRole('option', { name: 'All staff' }).click();
  await form.getByRole('heading').click();
  school.refuse('Quorvel.ICalendars', 'No list.');
  await pressAfterRefusal(school, 'ICalendarImportAdd', button(form, 'Add'));
  await seeToast(page, 'No list.');
  await expect(form).toBeHidden();
  await page.keyboard.press('Escape');
  await openFeeds(page);
  await expect(feeds).toContainText('Term dates');

  await pressAndAgree(button(feeds, 'Remove: Town library'), 'Town library');
  await expect(feeds.locator('t-i-calendar-imports tbody tr')).toHaveText([/Sports/, /Term dates.*Employee/s]);
});

test('the demo has entries today, and feeds that it cannot change', async ({ page }) => {
  await openDemo(page, 'Teacher', CALENDAR);
  await pressAndAgree(button(page, 'Delete: Return library books'), 'Return library books');
  await seeToast(page, 'Event deleted');
  await expect(entries(page)).toHaveCount(3);
  const feed = (await openFeeds(page)).getByRole('switch', { name: 'Timetable' });
  await feed.click();
  await seeToast(page, 'demo');
  await expect(feed).toBeChecked();
});
