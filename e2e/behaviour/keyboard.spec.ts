/*
 * Goes through the work on behaviour and detentions with keys alone: records, report cards and
 * sessions are made, changed and deleted. pressOn, typeIn and chooseByKeys take the place of
 * clicks. Several tests have the school refuse a save once and then press the same button again,
 * so that what was entered must survive the refusal. The requests read with sent at the end show
 * that both attempts carried the same content.
 */
import { type Locator, type Page, arrive, expect, test } from '../journey.ts';
import { chooseByKeys, pressOn, typeIn } from '../keyboard.ts';
import { dialog } from '../parts.ts';
import { field as markField, row } from '../registers/register-page.ts';
import { onMonday } from '../school.ts';
import { button, form, sent } from './record-form.ts';

onMonday();

/**
 * A name given as text also fits longer labels that contain it, so the first match is taken.
 */
const field = (within: Page | Locator, name: string) => within.getByRole('combobox', { name }).first();

test('by keyboard, two learners get a record, and a place in another detention than the full one', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/behaviour/search');
  await pressOn(button(page, 'Add behaviour for several learners'));
  // Space ticks a box, where Enter would not.
  for (const place of [0, 1]) await pressOn(page.locator('b-student-select input').nth(place), 'Space');
  await pressOn(button(page, 'Next'));
  await chooseByKeys(field(form(page), 'Behaviour type'), 'No homework');
  await chooseByKeys(field(form(page), 'Location'), 'Corridor');
  await chooseByKeys(field(form(page), 'Detention'), 'Lunchtime');
  await typeIn(form(page).getByLabel('Comments'), 'Both of them');
  // The refusal comes while the search is still loading.
  school.delay('Quorvel.DetentionSessions', 800);
  await pressOn(button(page, 'Save behaviour'));
  await expect(page).toHaveURL(/behaviour\/search/);

  const other = dialog(page, 'Choose another detention');
  // The full session is not offered again, which leaves two to choose from.
  await expect(other.getByRole('listitem')).toHaveCount(2);
  await chooseByKeys(field(other, 'Detention'), 'Homework catch-up');
  await pressOn(button(other, 'Add'));
  await expect(other).toBeHidden();
  // The record itself is written once. Its learners are then compared with those of both requests
  // for a detention.
  const [{ learner_ids }] = sent(school, 'BehaviourWrite');
  const learners = (learner_ids as string[]).map((id) => ({ id, staff_comments: 'Both of them' }));
  // Session 2 is the full one and refuses both learners; session 3 gets the same two, each with
  // the comment from the form.
  expect(sent(school, 'DetentionSessionLearnerAdd')).toMatchObject([
    { detention_session_id: 2, learners },
    { detention_session_id: 3, learners },
  ]);
});

test('by keyboard, an achievement is recorded in a register, after a refusal too', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/registers?date=2026-11-09');
  await pressOn(page.getByRole('button', { name: '10X/Sc, Period 3' }));
  // Among the typed marks Tab goes from field to field; with the buttons it passes every learner's photo.
  await expect(markField(page, 0)).toBeFocused();
  // Leaves the field for marks, so that the way to the touch buttons does not lead through all the
  // others.
  await page.keyboard.press('Escape');
  await pressOn(button(page, 'By touch'));
  await pressOn(row(page, 1).locator('[aria-pressed], input[type=checkbox]').first(), 'Space');
  await pressOn(button(page.locator('register-buttons'), 'Achievement'));
  await chooseByKeys(field(form(page), 'Achievement type'), 'Helping');
  school.refuse('Quorvel.AchievementWrite', 'Not today');
  await pressOn(button(page, 'Save achievement'));
  await expect(page.getByText('Not today')).toBeVisible();
  await pressOn(button(page, 'Save achievement'));
  await expect(form(page)).toHaveCount(0);
  // Which learner it is does not matter, only that there is one. The type is the 2 that Helping
  // stands for, and a register must be named.
  const record = { learner_ids: { length: 1 }, type_ids: [2], register_id: expect.anything() };
  expect(sent(school, 'AchievementWrite')).toMatchObject([record, record]);
});

test("by keyboard, an achievement is added and deleted in a learner's pages", async ({ page, school }) => {
  const [id] = school.school.parents[0].learnerIds;
  await arrive(page, 'employee', `/#!/student/${id}/behaviour/summary/points/achievement`);
  const total = page.locator('b-points-badge .tag');
  // The test counts from whatever total the learner has. Helping adds 2, so 10 would become 12,
  // and 10 again after the deletion.
  const before = Number(await total.innerText());
  await pressOn(button(page, 'Add achievement'));
  await chooseByKeys(field(form(page), 'Achievement type'), 'Helping');
  await pressOn(button(page, 'Save achievement'));
  await expect(total).toHaveText(String(before + 2));
  // The new record is expected at the top. Deleting one of another worth would not bring the old
  // total back.
  await pressOn(page.getByRole('button', { name: 'Delete' }).first());
  await pressOn(button(page, 'Yes'));
  await expect(total).toHaveText(String(before));
  expect(sent(school, 'AchievementDeleteStudent')).toMatchObject([{ student_id: id }]);
});

test('by keyboard, a report card is filled over two days, after a refusal too', async ({ page, school }) => {
  const [id] = school.school.parents[0].learnerIds;
  await arrive(page, 'employee', `/#!/student/${id}/behaviour/summary/points/behaviour`);
  await pressOn(button(page, 'Report cards'));
  await pressOn(button(page, 'Details'));
  const card = page.getByRole('dialog', { name: 'Report card' });
  // A locator is looked up anew at each use: after Next it finds the first empty box of the second
  // day.
  const firstUnticked = card.getByRole('checkbox', { checked: false }).first();
  await pressOn(firstUnticked, 'Space');
  await pressOn(card.getByRole('button', { name: 'Next' }));
  await pressOn(firstUnticked, 'Space');
  school.refuse('Quorvel.ReportCardUpdate', 'Not today');
  await pressOn(button(card, 'Save'));
  await expect(page.getByText('Not today')).toBeVisible();
  await pressOn(button(card, 'Save'));
  // Both days must go in one request, so each attempt carries two classes.
  const update = { classes: { length: 2 } };
  // sent reads only what has arrived by then, so it is polled until the second request is there.
  await expect.poll(() => sent(school, 'ReportCardUpdate')).toMatchObject([update, update]);
});

test('by keyboard, a detention is made, and the list is filtered and found again', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/sessions');
  await pressOn(button(page, 'Add detention'));
  await pressOn(field(page, 'End time'));
  // Follows the focus from cell to cell, as it is looked up again for each check.
  const cell = page.locator('date-picker :focus');
  await expect(cell).toHaveText('11:00');
  await page.keyboard.press('ArrowRight');
  await expect(cell).toHaveText('12:00');
  // Enter on 12:00 takes the hour and opens its minutes, among them 12:05; the second Enter takes
  // the minute in focus and ends the choice.
  await page.keyboard.press('Enter');
  await expect(page.locator('date-picker')).toContainText('12:05');
  await page.keyboard.press('Enter');
  await chooseByKeys(field(page, 'Room'), school.school.rooms[1].name);
  await chooseByKeys(field(page, 'Teacher'), school.school.employees[1].surname);
  await pressOn(button(page, 'Add'));
  const sessions = page.locator('t-detentions tbody tr');
  // The new session has to be in the list before it is filtered, or the count of two could hide a
  // failed save.
  await expect(sessions).toHaveCount(8);

  await chooseByKeys(field(page, 'Type'), 'Lunchtime');
  await expect(sessions).toHaveCount(2);
  await pressOn(sessions.first().getByRole('link'));
  await pressOn(page.locator('detention-session').getByRole('link', { name: 'Close' }));
  // Closing a session must lead back to the list with its filter still set, not to all eight.
  await expect(sessions).toHaveCount(2);
});

test('by keyboard, a learner of a detention is edited and moved, and another added', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/1');
  const first = page.locator('t-detention-learners tbody tr').first();
  await pressOn(first.getByRole('button', { name: 'Edit' }));
  const edit = dialog(page, 'Edit learner');
  // This choice is sent as NAT, together with the reason typed below.
  await chooseByKeys(field(edit, 'Attended'), 'Did not attend');
  await typeIn(edit.getByLabel('Reason for not attending'), 'Went home');
  await pressOn(button(edit, 'Update'));
  await expect(edit).toBeHidden();

  await pressOn(first.getByRole('checkbox'), 'Space');
  await pressOn(button(page, 'Add to another session'));
  await chooseByKeys(field(page.getByRole('dialog'), 'Detention'), 'Homework catch-up');
  // The dialog must stay open with its choice after the refusal, since Save is pressed again
  // without choosing anew.
  school.refuse('Quorvel.DetentionSessionLearnerAdd', 'Not today');
  await pressOn(button(page, 'Save'));
  await expect(page.getByText('Not today')).toBeVisible();
  await pressOn(button(page, 'Save'));
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await pressOn(button(page, 'Add learner'));
  await pressOn(page.locator('b-student-select input').first(), 'Space');
  await pressOn(button(page, 'Next'));
  await pressOn(button(page, 'Add'));
  await expect(page).toHaveURL(/detentions\/sessions/);
  expect(sent(school, 'DetentionSessionLearnerUpdate')).toMatchObject([
    { learners: [{ attended_code: 'NAT', reason_for_non_attendance: 'Went home' }] },
  ]);
  // Session 3 appears twice, for the refused attempt and the repeated one. The 1 is the learner
  // added afterwards to the session that was open.
  expect(sent(school, 'DetentionSessionLearnerAdd').map((request) => request['detention_session_id'])).toEqual([
    3, 3, 1,
  ]);
});
