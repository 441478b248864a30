/*
 * Checks the summary of one learner's records as staff, parents and learners see it, and in the
 * demo. Most tests open the pages of a child of the school's first parent, so staff and parent
 * look at the same data. Changes are made through the page or straight in the school's data, and
 * the rows, the total and the calls sent are then compared. Several tests hold or delay an answer
 * to see what is shown before it comes and whether it still does harm when late.
 */
import { pointsRecords } from '../../demo-school/answers/behaviour-records.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, holdCall, homeMenu, test } from '../journey.ts';
import { slowed } from '../care/care-page.ts';
import { NOW, button, choose, fillBehaviour, form, sent } from './record-form.ts';

const OWN = '/#!/behaviour/summary/points';
const childOf = ({ school }: SchoolServer, place = 0) => school.parents[0].learnerIds[place];
const pagesOf = (id: string, kind = 'behaviour') => `/#!/student/${id}/behaviour/summary/points/${kind}`;
const rows = (page: Page) => page.locator('l-student-summary tbody tr');
const total = (page: Page) => page.locator('b-points-badge .tag');

test.beforeEach(async ({ page, school }) => {
  school.clock = NOW;
  await page.clock.setFixedTime(NOW);
});

test("staff add and delete a record in a learner's pages, and the total follows @phone", async ({ page, school }) => {
  const id = childOf(school);
  await arrive(page, 'employee', pagesOf(id));
  await expect(rows(page)).toHaveCount(4);
  // Taken from the page before the change: "Disturbing" is worth 2 points, so the total has to
  // rise by 2 and come back to this number after the deletion.
  const before = Number(await total(page).innerText());
  await button(page, 'Add behaviour').click();
  await fillBehaviour(page, 'Disturbing');
  await button(page, 'Save behaviour').click();
  await expect(total(page)).toHaveText(String(before + 2));
  expect(sent(school, 'BehaviourWrite')).toMatchObject([{ learner_ids: [id] }]);

  const remove = async () => {
    await rows(page).first().getByRole('button', { name: 'Delete' }).press('Enter');
    await expect(page.getByRole('dialog')).toContainText('"Disturbing the lesson, 09/11/2026"');
    await button(page.getByRole('dialog'), 'Yes').click();
  };
  school.refuse('Quorvel.BehaviourDeleteStudent', 'It is locked');
  await remove();
  await expect(page.getByText('It is locked')).toBeVisible();
  // Four rows and the new one: a refused deletion must leave the row where it was.
  await expect(rows(page)).toHaveCount(5);
  await remove();
  await expect(total(page)).toHaveText(String(before));
  // The refused attempt is the first call, so the one that deleted is the second.
  expect(sent(school, 'BehaviourDeleteStudent')[1]).toMatchObject({ student_id: id });

  await rows(page).first().getByRole('button', { name: 'Delete' }).press('Enter');
  // A colleague is quicker.
  pointsRecords(school.school).byLearner.get(id)!.behaviour.shift();
  // The question was already open when the record went. The deletion finds nothing, yet the list
  // has to end up with what the school has: three of the four rows.
  await button(page.getByRole('dialog'), 'Yes').click();
  await expect(rows(page)).toHaveCount(3);
});

test('with text twice as large a record is deleted without a sideways scroll @phone-only', async ({ page, school }) => {
  // Half of 390 by 844: text twice as large leaves a page as much room as half the width does.
  await page.setViewportSize({ width: 195, height: 422 });
  await arrive(page, 'employee', pagesOf(childOf(school)));
  await rows(page).first().scrollIntoViewIfNeeded();
  // The whole button has to be in view. By default a sliver of it would be enough.
  await expect(rows(page).first().getByRole('button', { name: 'Delete' })).toBeInViewport({ ratio: 1 });
});

test("a form is not carried over to another learner's pages", async ({ page, school }) => {
  await arrive(page, 'employee', pagesOf(childOf(school), 'achievement'));
  await button(page, 'Add achievement').click();
  await choose(form(page), 'Achievement type', 'Good effort');
  // The address stays the same but for the learner's id, so the app could easily keep the form
  // open for the wrong child.
  await page.goto(page.url().replace(childOf(school), childOf(school, 1)));
  await button(page.getByRole('dialog'), 'Yes').click();
  await expect(page).toHaveURL(new RegExp(`${childOf(school, 1)}/behaviour/summary/points/achievement`));
});

test('refused sessions close neither the summary nor the form', async ({ page, school, expectError }) => {
  expectError(/ERR_FAILED/);
  // Holds the call until the returned function breaks it off. The browser logs that as an error,
  // which is why it is announced above.
  const breakOff = await holdCall(page, 'Quorvel.DetentionSessions');
  await arrive(page, 'employee', pagesOf(childOf(school)));
  await button(page, 'Add behaviour').click();
  await fillBehaviour(page);
  await breakOff();
  await expect(page.locator('b-toast._error')).toBeVisible();
  // Back on the summary the sessions are asked for again, and this time the school itself says no.
  school.refuse('Quorvel.DetentionSessions', 'No sessions now');
  await form(page).getByRole('link', { name: 'Cancel' }).click();
  await button(page.getByRole('dialog'), 'Yes').click();
  await expect(page.getByText('No sessions now')).toBeVisible();
  await button(page, 'Add behaviour').click();
  await expect(form(page)).toBeVisible();
});

test('the tabs sort with shared turns, and staff fill a report card over several days', async ({ page, school }) => {
  // Until the names of the codes arrive, the graph has just their letters to show.
  const nameCodes = await slowed(page, 'RegisterCodes');
  await arrive(page, 'employee', pagesOf(childOf(school)));
  await button(page, 'Type and date').click();
  await expect(rows(page).first()).toContainText('/10/2026');
  await button(page, 'Detentions').click();
  await button(page, 'Date').click();
  await expect(page.getByRole('columnheader', { name: 'Date' })).toHaveAttribute('aria-sort', 'descending');
  await button(page, 'Start time').click();
  await expect(rows(page).first()).toContainText('12:40');
  await expect(total(page)).toHaveCount(0);

  await button(page, 'Behaviour in lessons').click();
  // The number has to follow the L directly, so "Late" does not match and the name cannot have
  // arrived yet.
  await expect(page.locator('b-graph').first()).toContainText(/L\s*[\d.]+%/);
  nameCodes();
  await expect(page.locator('b-graph').first()).toContainText(/Late\s*[\d.]+%/);
  expect(await barriers(page, 'l-student-summary')).toEqual([]);

  await button(page, 'Report cards').click();
  await expect(rows(page)).toContainText('Disturbing the lesson');
  await button(page, 'Details').click();
  const card = page.getByRole('dialog', { name: 'Report card' });
  await card.getByRole('checkbox').first().check();
  await card.getByRole('button', { name: 'Next' }).click();
  // Both ways out ask first, since a tick is not saved yet. "No" keeps the card open with its
  // ticks.
  for (const way of ['Cancel', 'Close']) {
    await button(card, way).click();
    await button(page, 'No').click();
  }
  // One class was ticked before Next and one is ticked now. The card has to send both in a single
  // call.
  await card.getByRole('checkbox').first().check();
  await button(card, 'Save').click();
  await expect.poll(() => sent(school, 'ReportCardUpdate')).toMatchObject([{ classes: { length: 2 } }]);
});

test("a parent reads without the staff's actions, and never one child's records as the other's", async ({
  page,
  school,
}) => {
  school.refuse('Quorvel.RegisterCodes', 'No codes now');
  await arrive(page, 'parent', `${OWN}/behaviour`);
  await expect(page.getByText('No codes now')).toBeVisible();
  await expect(rows(page)).toHaveCount(4);
  // Neither action may be there at all, not merely disabled.
  await expect(page.getByRole('button', { name: /Delete|Add behaviour/ })).toHaveCount(0);
  await button(page, 'Report cards').click();
  await button(page, 'Details').click();
  await expect(page.getByRole('dialog').getByRole('checkbox').first()).toBeDisabled();
  await page.keyboard.press('Escape');

  await page.goto(`${OWN}/achievement`);
  await expect(rows(page)).toHaveCount(6);
  const first = await rows(page).allInnerTexts();
  const nameOf = (place: number) => school.school.learners.find(({ id }) => id === childOf(school, place))!.forename;
  // The answers take a second from here, so one child's records are still under way when the other
  // is chosen.
  school.delay('Quorvel.Achievement', 1000);
  await page
    .getByRole('banner')
    .getByRole('button', { name: nameOf(1) })
    .click();
  // The first child's rows have to go at once, before the other's have come.
  await expect(rows(page)).toHaveCount(0);
  await page
    .getByRole('banner')
    .getByRole('button', { name: nameOf(0) })
    .click();
  // Longer than the delay: a late answer for the other child would have arrived by now and
  // replaced the rows.
  await page.waitForTimeout(1500);
  expect(await rows(page).allInnerTexts()).toEqual(first);
});

test('a learner opens one record, with no points where the school hides them @phone-only', async ({ page, school }) => {
  // 77 is a number easy to spot if the points slip through, and the tags in the comment show
  // whether it is put on the page as markup.
  const behaviour = [{ id: 1, date: '2026-11-02', type_ids: [2], points: 77, comments: '<b>Again</b>', status_id: 99 }];
  school.answer('Quorvel.Behaviour', { result: { success: true, behaviour, detentions: [], hide_fields: ['points'] } });
  await arrive(page, 'learner', `${OWN}/behaviour`);
  await expect(rows(page)).toHaveCount(1);
  await expect(page.getByRole('main')).not.toContainText('77');
  await button(page.locator('sl-tabs'), 'Next').click();
  await expect(page.getByText('There are no detentions.')).toBeVisible();
  await button(page.locator('sl-tabs'), 'Next').click();
  await button(page, 'No homework').click();
  // The comment has to appear with its tags as plain text.
  await expect(page.getByRole('definition')).toHaveText(['-', '-', '<b>Again</b>', '-', '', '']);
  // An opened record does not outlast a reload; the learner is back at the list.
  await page.reload();
  await expect(page).toHaveURL(/summary\/points\/behaviour/);
});

test('a summary that the school refuses leads home', async ({ page, school }) => {
  school.refuse('Quorvel.Behaviour', 'Not now');
  await arrive(page, 'learner', `${OWN}/behaviour`);
  await expect(page.getByText('Not now')).toBeVisible();
  // Without records there is nothing to show, so the user gets the message and the home menu in
  // place of an empty summary.
  await expect(homeMenu(page)).toBeVisible();
  await expect(page.locator('summary-view')).toHaveCount(0);
});

test('the demo shows records without a bin, and takes a new one @phone', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: /(Teacher|Staff|Employee) demo/ }).click();
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/learners');
  await page.locator('b-student-link button').first().click();
  // The address is read on the next step to build that of the summary, so the learner's page must
  // have been reached.
  await page.waitForURL(/student/);
  await page.goto(`${page.url()}/behaviour/summary/points/behaviour`);
  await expect(rows(page)).toHaveCount(4);
  await expect(page.getByRole('button', { name: 'Delete' })).toHaveCount(0);
  await button(page, 'Add behaviour').click();
  await fillBehaviour(page);
  await choose(form(page), 'Detention', 'After school');
  await button(page, 'Save behaviour').click();
  await expect(page.locator('b-toast._success', { hasText: 'detention' })).toBeVisible();
  // The demo confirms the record and its detention, but the list stays at its four rows.
  await expect(rows(page)).toHaveCount(4);
});
