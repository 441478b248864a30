/*
 * Checks the pages for attendance, exams and the timetable as a learner, a parent and staff read
 * them, on the way from tab to tab, from child to child and back. Several tests are about timing:
 * they hold or slow down an answer, move on meanwhile, and look for rows that belong to the child
 * or the tab that was left. The calls recorded by the school server show which learner and which
 * part were asked for, and a refused call leads to a toast or away from the page.
 */
import { choose } from '../choose.ts';
import { arrive, expect, holdCall, test } from '../journey.ts';
import { button, nextTab, onMonday, openDemo, reply, rows, seeToast, sent, switchChild } from './day.ts';

onMonday();

test('staff read the attendance of a learner by tab, month and Back @phone', async ({ page, school, isMobile }) => {
  const { id } = school.school.learners[0];
  await arrive(page, 'employee', `/#!/student/${id}/attendance/list`);
  await expect(page.getByText('8:55 - 9:50')).toBeVisible();
  await nextTab(page, isMobile, 'Lessons this year');
  await expect(page.getByRole('heading', { name: 'English' })).toBeVisible();
  await nextTab(page, isMobile, 'This month');
  await expect(rows(page).first()).toContainText('/11/2026');
  await choose(page, 'Month', 'October 2026');
  await expect(rows(page).first()).toContainText('/10/2026');
  await nextTab(page, isMobile, 'This year');
  await expect(rows(page).last()).toContainText('/09/2026');

  await page.goBack();
  await expect(page.getByText('Nov 2026')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'English' })).toBeVisible();
  // On a phone the spread is of false and adds nothing, so the call has no limit there. Elsewhere
  // the lessons tab asks with the limit 'lesson'.
  expect(sent(school, 'Attendance').at(-1)).toEqual({
    learner_id: id,
    format: 3,
    ...(!isMobile && { limit: 'lesson' }),
  });
});

test("the attendance follows a parent's child, and leads home when it is refused", async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/attendance/list?page=attendance-today');
  await expect(page.getByText('Chess club')).toBeVisible();
  const ofIsaac = await rows(page).allTextContents();
  await switchChild(page, false, 'Isaac', 'Amara');
  await expect(rows(page)).not.toHaveText(ofIsaac);
  school.refuse('Quorvel.Attendance', 'Not today.');
  await switchChild(page, false, 'Amara', 'Kofi');
  await seeToast(page, 'Not today.');
  await expect(page).not.toHaveURL(/attendance/);
  // One call each for Isaac, Amara and Kofi. The refused one counts as well.
  expect(sent(school, 'Attendance')).toHaveLength(3);
});

test('a parent reads the exams by tab and child @phone', async ({ page, school, isMobile }) => {
  await arrive(page, 'parent', '/#!/exams/list');
  // From Monday 9 November, 11:15, to Monday 23 November, 9:00, it is 14 days less 2 hours and 15
  // minutes.
  await expect(page.getByRole('timer')).toContainText('starts in 13 days, 21 hours and 45 minutes');
  await expect(rows(page).first()).toContainText(/23 Nov 2026\s*9:00 AM/);
  await expect(rows(page).last()).toContainText('To be announced');
  await nextTab(page, isMobile, 'Entries');
  await expect(rows(page).first()).toContainText('Autumn');
  await page.goBack();
  await expect(rows(page).last()).toContainText('To be announced');
  await nextTab(page, isMobile, 'Entries');
  await expect(rows(page).first()).toContainText('Autumn');
  await nextTab(page, isMobile, 'Results');
  await expect(rows(page).first()).toContainText('21/08/2026');
  await page.goBack();
  await expect(rows(page).first()).toContainText('Autumn');

  // Empties the record in place, so that the comparison below sees nothing but the call for Amara.
  // That one call, for the entries, also shows that the open tab is kept.
  school.calls.length = 0;
  school.answer('Quorvel.Exams', reply({ show_entries: true, entries: [{ season: 'Winter' }] }));
  await switchChild(page, isMobile, 'Isaac', 'Amara');
  await expect(rows(page)).toHaveText([/Winter/]);
  expect(sent(school, 'Exams')).toEqual([{ learner_id: school.school.learners[1].id, page: 'entries' }]);
  school.refuse('Quorvel.Exams', 'Not today.');
  await switchChild(page, isMobile, 'Amara', 'Kofi');
  await expect(page).not.toHaveURL(/exams/);
});

test('a day without school says that nothing is on', async ({ page, school }) => {
  school.answer('Quorvel.Attendance', reply({ show_today: true, today: { sessions: [], lessons: null } }));
  await arrive(page, 'parent', '/#!/attendance/list');
  await expect(page.getByText('no lessons or clubs today')).toBeVisible();
});

test('staff keep the tab from one learner to the next', async ({ page, school }) => {
  const [isaac, amara] = school.school.learners;
  await arrive(page, 'employee', `/#!/student/${isaac.id}/exams/list?page=results`);
  await expect(rows(page)).toHaveCount(4);
  // This address names no tab. The results page is carried over from Isaac's, and the call for
  // Amara has to ask for it.
  await page.goto(`/#!/student/${amara.id}/exams/list`);
  await expect(page).toHaveURL(/page=results/);
  await expect.poll(() => sent(school, 'Exams').at(-1)).toEqual({ learner_id: amara.id, page: 'results' });
});

// Each case gives the method that fills a page, the page itself and the next page, whose call is
// held up in the second test.
for (const [method, address, next] of [
  ['Attendance', 'attendance/list?page=attendance-today', 'Exams'],
  ['Exams', 'exams/list', 'Attendance'],
  ['Timetable', 'timetable/list', 'Exams'],
]) {
  test(`nothing of the last child stands under the next one's name: ${method}`, async ({ page }) => {
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(rows(page).first()).toBeVisible();
    await holdCall(page, `Quorvel.${method}`);
    await switchChild(page, false, 'Isaac', 'Amara');
    await expect(page.getByRole('main').locator('b-loader')).toBeVisible();
    await expect(rows(page)).toHaveCount(0);
  });

  test(`nor while another page is on its way: ${method}`, async ({ page }) => {
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(rows(page).first()).toBeVisible();
    await holdCall(page, `Quorvel.${next}`);
    // The wait is set up before the move, or the request could be gone already. The closing quote
    // ends the method's name, so a longer name that begins alike is not taken for it.
    const asked = page.waitForRequest((request) => !!request.postData()?.includes(`Quorvel.${next}"`));
    await page.goto(`/#!/${next.toLowerCase()}/list`);
    await asked;
    await switchChild(page, false, 'Isaac', 'Amara');
    await expect(button(page, 'Amara')).toHaveAttribute('aria-pressed', 'true');
    // Isaac's rows have to be gone although the new page has brought nothing to replace them.
    await expect(rows(page)).toHaveCount(0);
  });
}

test('a learner downloads the exam timetable', async ({ page, school }) => {
  await arrive(page, 'learner', '/#!/exams/list');
  school.refuse('Quorvel.ExamTimetablePDF', 'Not today.');
  await button(page, 'Download').click();
  await seeToast(page, 'Not today.');
  // Listens before the press, because a download that starts at once would otherwise be missed.
  const download = page.waitForEvent('download');
  await button(page, 'Download').click();
  expect((await download).suggestedFilename()).toMatch(/^ExamTimetable/);
});

test("the demo shows a learner's day, and says that it has no file to download", async ({ page }) => {
  await openDemo(page, 'Student', '/#!/timetable/list');
  await expect(rows(page)).toHaveCount(5);
  await page.goto('/#!/attendance/list?page=attendance-today');
  await expect(page.getByText('Chess club')).toBeVisible();
  await page.goto('/#!/exams/list');
  await button(page, 'Download').click();
  await seeToast(page, "can't be done in the demo");
});

for (const [method, address, other, stays, text] of [
  ['Exams', 'exams/list?page=timetable', 'Results', 'Timetable', 'To be announced'],
  ['Attendance', 'attendance/list?page=lesson-academic-year', 'This year', 'Lessons this year', 'English'],
]) {
  test(`the slow answer for a tab that was given up changes nothing: ${method}`, async ({ page, school }) => {
    await arrive(page, 'learner', `/#!/${address}`);
    const shown = page.getByRole('main').getByText(text).first();
    await expect(shown).toBeVisible();
    // The slow answer is for the tab pressed next. By the time it comes the reader is back on the
    // first tab.
    school.delay(`Quorvel.${method}`, 1500);
    const late = page.waitForResponse((response) => !!response.request().postData()?.includes(`Quorvel.${method}`));
    await nextTab(page, false, other);
    await nextTab(page, false, stays);
    await (await late).finished();
    // Half a second lets a wrong reaction to the late answer show itself. Checking at once could
    // pass too early.
    await page.waitForTimeout(500);
    await expect(page).toHaveURL(`/#!/${address}`);
    await expect(shown).toBeVisible();
  });
}

test('a child who lacks the tab that is open gets tabs of their own', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/attendance/list');
  await nextTab(page, false, 'This year');
  await expect(page).toHaveURL(/statutory-academic-year/);
  const flags = { show_lesson: true, show_statutory: false };
  // Two answers, taken in turn. The first tells that Amara has lessons but no statutory tab, and
  // the second fills the lessons tab that the page then opens.
  school.answer('Quorvel.Attendance', reply(flags));
  school.answer('Quorvel.Attendance', reply({ ...flags, lesson: [{ subject: 'Latin', values: { Present: 3 } }] }));
  await switchChild(page, false, 'Isaac', 'Amara');
  await expect(page.getByRole('heading', { name: 'Latin' })).toBeVisible();
  await expect(button(page, 'This year')).toHaveCount(0);
});
