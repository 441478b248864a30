/*
 * Walks two journeys through the staff pages with the keyboard helpers: a club from its creation
 * to its deletion, then a calendar entry and an outside feed that are added and removed. Each test
 * starts with the clock set to a fixed Monday, and its steps must keep their order, since they
 * work on what earlier ones made or opened. Results are checked on the page and in the calls that
 * the school server recorded, read through `sent`.
 */
import { type Locator, type Page, arrive, expect, test } from '../journey.ts';
import { chooseByKeys, pressOn, tabTo, typeIn } from '../keyboard.ts';
import { button, dialog, pressAfterLostAnswer, sent, startOnMonday } from './school-life.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });
// The clock is set before a test calls `arrive`, so the page reads Monday from its first load. The
// register button named for 9 November relies on that.
test.beforeEach(({ page, school }) => startOnMonday(page, school));

/**
 * Exact, because a plain name matches any part of a label in any case, which is too loose for
 * names as short as 'To'.
 */
const field = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });
const firstLearner = (page: Page) =>
  page.locator('l-student-search').getByRole('listitem').getByRole('checkbox').first();

/** Takes what a date field's picker offers first, in each of its views. */
async function acceptOffered(target: Locator, views: number): Promise<void> {
  // A locator is looked up afresh at each use, so this means whatever has the focus in the picker
  // at that moment.
  const cell = target.page().locator('date-picker :focus');
  await pressOn(target);
  for (let view = 0; view < views; view++) {
    // The handle pins the element focused now, while `cell` would move on to the next view.
    // Waiting for this very element to go keeps the next Enter from landing on a view already
    // answered.
    const offered = await cell.elementHandle();
    await target.page().keyboard.press('Enter');
    await offered!.waitForElementState('hidden');
  }
  await expect(target).toBeFocused();
}

test('by keyboard, a club is made, gets a member, has its register taken and is deleted', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/clubs/employee');
  await pressOn(page.getByRole('link', { name: 'Create' }));
  await pressOn(button(page, 'Next'));
  await typeIn(dialog(page, 'Club').getByLabel('Name'), 'Gardening\n');
  await acceptOffered(field(page, 'Start date'), 1);
  await acceptOffered(field(page, 'Start time'), 2);
  await acceptOffered(field(page, 'End time'), 2);
  await pressOn(button(page, 'Add session'));
  await pressOn(button(page, 'Done'));

  await pressOn(button(page, 'Gardening'));
  await pressOn(button(page, 'Change members'));
  await pressOn(firstLearner(page), 'Space');
  await pressOn(button(page, 'Update'));
  await expect(button(page, 'Change members')).toBeFocused();
  await pressOn(button(page, 'Register: Monday, 9 November'));
  await pressOn(button(page, /^Present/));
  await pressOn(button(page, 'Update'));
  await pressOn(button(page, 'Gardening'));
  // `toMatchObject` ignores extra properties but compares array lengths, so this also proves that
  // one update was sent, with one learner in it.
  expect(sent(school, 'ClubSessionAttendanceUpdate')).toMatchObject([{ learners: [{ attended: true }] }]);

  await pressOn(button(page, 'Delete'));
  await pressOn(button(page, 'Yes'));
  await expect(page.locator('t-clubs tbody tr')).toHaveText([/Chess/, /Football/]);
});

test('by keyboard, an entry and an outside feed are added and taken away', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/calendar');
  await pressOn(button(page, 'Add event'));
  await typeIn(dialog(page, 'Add to calendar').getByLabel('Event'), 'Course');
  await pressOn(page.getByLabel('All day'), 'Space');
  await acceptOffered(field(page, 'From'), 1);
  await acceptOffered(field(page, 'To'), 1);
  await pressOn(button(page, 'Add'));
  await pressOn(button(page, 'Delete: Course'));
  await pressOn(button(page, 'Yes'));
  await expect(page.locator('l-schedule-events').getByText('Course')).toHaveCount(0);

  await pressOn(button(page, 'Settings'));
  await pressOn(button(page, 'Calendar links'));
  await pressOn(page.getByRole('switch', { name: 'Timetable' }), 'Space');
  await expect(page.getByRole('switch', { name: 'Timetable' })).not.toBeChecked();
  await pressOn(button(page, 'Add'));
  const form = dialog(page, 'Add a calendar');
  await typeIn(form.getByLabel('Name'), 'Term dates');
  await typeIn(form.getByLabel('Web address'), 'https://county.example/terms.ics');
  await chooseByKeys(form.getByRole('combobox'), 'All staff');
  // The open list lies over the button until the focus leaves it.
  await tabTo(button(form, 'Add'));
  await pressAfterLostAnswer(page, 'Quorvel.ICalendarImportAdd', button(form, 'Add'));
  await pressOn(button(page, 'Remove: Term dates'));
  await pressOn(button(page, 'Yes'));
  await expect(page.locator('th', { hasText: 'Term dates' })).toHaveCount(0);
  expect(sent(school, 'ICalendarImportAdd')).toMatchObject([{ group_details: { user_types: { employee: true } } }]);
});
