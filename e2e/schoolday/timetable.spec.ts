/*
 * Opens the timetable as a parent, as staff and as staff with a child at the school, and checks
 * what the table shows against the Timetable calls the school has received. The tests make the
 * school refuse or delay an answer just before the step that asks for it. They then look for rows,
 * lines or names left over from an earlier choice. The recorded calls show which steps ask the
 * server and which work from what the page already holds.
 */
import { fullName } from '../../demo-school/school.ts';
import { choose, switchTeacher } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { button, nextTab, onMonday, rows, seeToast, sent, switchChild } from './day.ts';

const TIMETABLE = '/#!/timetable/list';

onMonday();

const table = (page: Page) => page.locator('t-timetable tbody');
/**
 * Counts the timetables laid over each other, read from the first cell alone: one's own and two
 * colleagues give three lines.
 */
const lines = (page: Page) => rows(page).first().locator('td').first().locator('.line');

test('a parent reads the timetable by day, week and child @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'parent', TIMETABLE);
  await expect(rows(page).nth(2)).toContainText('Now');
  // The marker is cut out so that the later comparison with Monday rests on the lessons. With
  // "Now" left in, the rows would differ by that word alone.
  const monday = (await rows(page).allTextContents()).map((text) => text.replace('Now', ''));
  await nextTab(page, isMobile, 'Tuesday');
  await expect(table(page)).not.toContainText('Now');
  const tuesday = await rows(page).allTextContents();
  await choose(page, 'Week', 'Week B');
  await expect(rows(page)).not.toHaveText(tuesday);
  await expect(rows(page)).not.toHaveText(monday);

  await switchChild(page, isMobile, 'Isaac', 'Amara');
  await expect(rows(page).nth(2)).toContainText('Now');
  school.refuse('Quorvel.Timetable', 'Not today.');
  await switchChild(page, isMobile, 'Amara', 'Kofi');
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await expect(page).toHaveURL(/timetable/);
  // One call for each child, in the order shown, and the refused one counts too. Changing the day
  // and the week has added none, and the date is still that of the Monday.
  expect(sent(school, 'Timetable')).toEqual(
    school.school.learners.slice(0, 3).map(({ id }) => ({ date: '2026-11-09', learner_id: id, format: 2 })),
  );
});

test('staff lay colleagues over their week, and remove one', async ({ page, school }) => {
  const [, first, second, third] = school.school.employees.map(fullName);
  await arrive(page, 'employee', TIMETABLE);
  // The second colleague is picked while answers may still be on their way, and both must end up
  // in the table.
  school.delay('Quorvel.Timetable', 1000);
  await switchTeacher(page, first);
  await switchTeacher(page, second);
  await expect(lines(page)).toHaveCount(3);
  await expect(rows(page)).toHaveCount(5);
  // One's own line has no colour set on it and gives an empty string. Sorting makes the check
  // independent of the order in which the lines stand.
  const colors = await lines(page).evaluateAll((all) => all.map((line) => line.style.color));
  expect(colors.sort()).toEqual(['', 'rgb(147, 112, 219)', 'rgb(230, 118, 92)']);

  const monday = await rows(page).allTextContents();
  await button(page, 'Friday').click();
  await expect(rows(page)).not.toHaveText(monday);
  await button(page, 'Monday').click();
  await expect(rows(page)).toHaveText(monday);

  await switchTeacher(page, first);
  await seeToast(page, 'already shown');
  // One's own timetable and two colleagues make three. Neither the days nor picking the first
  // colleague again has asked the server.
  expect(sent(school, 'Timetable')).toHaveLength(3);
  // Removed by keyboard, because the button that had the focus goes away with its entry. The focus
  // must move to the next Remove button, and to the week's choice once no colleague is left.
  await button(page, `Remove ${first}`).press('Enter');
  await expect(lines(page)).toHaveCount(2);
  await expect(button(page, `Remove ${second}`)).toBeFocused();

  school.refuse('Quorvel.Timetable', 'Not today.');
  await switchTeacher(page, third);
  await seeToast(page, 'Not today.');
  // The refused colleague must not stay in the list as a name without lessons.
  await expect(page.locator('l-teachers-timetable li')).toHaveText([/Helen Marsh/, new RegExp(second)]);

  school.delay('Quorvel.Timetable', 1000);
  // Set up before the pick, since a response that comes before the wait begins would be missed.
  // Requests without a body count as no match.
  const late = page.waitForResponse((response) => !!response.request().postData()?.includes('Quorvel.Timetable'));
  await switchTeacher(page, third);
  await button(page, `Remove ${third}`).click();
  await (await late).finished();
  // The late answer belongs to somebody already removed. Changing the day draws the table anew, so
  // a line wrongly kept from that answer would show as a third.
  await button(page, 'Friday').click();
  await expect(lines(page)).toHaveCount(2);
  await button(page, `Remove ${second}`).press('Enter');
  await expect(page.getByRole('combobox', { name: 'Week' })).toBeFocused();
});

test('a colleague laid over the week of one’s own child stands beside the child', async ({ page, school }) => {
  const colleague = fullName(school.school.employees[1]);
  await arrive(page, 'staffparent');
  const child = page.getByRole('group', { name: 'Children' }).getByRole('button').last();
  const name = (await child.textContent())!.trim();
  await child.click();
  await homeMenu(page).getByRole('link', { name: 'Timetable' }).click();
  await expect(rows(page)).toHaveCount(5);
  await switchTeacher(page, colleague);
  // The child takes the first place in the list, where the member of staff stands on their own
  // timetable page.
  await expect(page.locator('l-teachers-timetable li')).toHaveText([new RegExp(name), new RegExp(colleague)]);
});

test("a colleague's timetable takes the place of one's own @phone-only", async ({ page, school }) => {
  const colleague = school.school.employees[1];
  await arrive(page, 'employee', TIMETABLE);
  await page.getByRole('main').getByRole('button', { name: 'Helen Marsh' }).click();
  await page.getByRole('searchbox').fill(fullName(colleague));
  await button(page, fullName(colleague)).click();
  await expect(table(page)).toContainText(colleague.shortName);
  // One line, not two: here the colleague replaces the person shown instead of being laid over
  // them.
  await expect(lines(page)).toHaveCount(1);
  expect(sent(school, 'Registers')).toEqual([]);
});

test("a learner's timetable does not stay under the name of the next", async ({ page, school }) => {
  const [isaac, amara] = school.school.learners;
  await arrive(page, 'employee', `/#!/student/${isaac.id}/timetable/list`);
  await expect(rows(page)).toHaveCount(5);
  school.refuse('Quorvel.Timetable', 'Not today.');
  await page.goto(`/#!/student/${amara.id}/timetable/list`);
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await page.goBack();
  await expect(rows(page)).toHaveCount(5);
  // Going back asks for the first learner again, so the refused call stands between two for the
  // same id.
  expect(sent(school, 'Timetable').map((params) => params['learner_id'])).toEqual([isaac.id, amara.id, isaac.id]);
});
