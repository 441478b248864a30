import { readFile } from 'node:fs/promises';
import { clubsOf } from '../../demo-school/answers/club-records.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import { fillBehaviour } from '../behaviour/record-form.ts';
import { slowed } from '../care/care-page.ts';
import { pickInPicker } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { pressOn } from '../keyboard.ts';
import { stayOnPage } from '../parts.ts';
import {
  button,
  dialog,
  openDemo,
  pressAfterLostAnswer,
  pressAfterRefusal,
  row,
  rows,
  seeToast,
  sent,
  startOnMonday,
} from './school-life.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'America/New_York' });
test.beforeEach(({ page, school }) => startOnMonday(page, school));

const STAFF = '/#!/clubs/employee';
const ALL = '/#!/clubs/list?page=available_clubs';
const details = (page: Page) => dialog(page, 'Club details');
const pickSomebodyElse = (page: Page) =>
  page.locator('l-student-search').getByRole('listitem').getByRole('checkbox', { checked: false }).first().click();
const present = (page: Page, name: string) => button(page, `Present: ${name}`);

test('a learner is refused by a full club, joins another and leaves it again @phone', async ({ page, school }) => {
  const cookery = clubsOf(school.school).find(({ name }) => name === 'Cookery')!;
  const full = `${cookery.maximum} / ${cookery.maximum}`;
  const last = cookery.memberIds.pop()!;
  await arrive(page, 'learner', ALL);
  await expect(row(page, 'Cookery')).not.toContainText(full);
  await expect(row(page, 'Choir')).toContainText('24 / no limit');
  await expect(row(page, 'Choir')).toContainText('3:15 pm Tuesday, 10 November');
  await button(page, 'Cookery').click();
  await details(page).waitFor();
  cookery.memberIds.push(last);
  await button(page, 'Join club').click();
  await seeToast(page, 'This club is full.');
  await expect(page.locator('t-clubs tr', { hasText: 'Cookery' })).toContainText(full);
  await expect(details(page).getByText('Members')).toBeHidden();
  await page.keyboard.press('Escape');

  await button(page, 'Robotics').click();
  await pressAfterRefusal(school, 'ClubAttending', button(page, 'Join club'));
  await expect(page).toHaveURL(/page=my_clubs/);
  await expect(rows(page)).toHaveText([/Chess/, /Football/, /Robotics.*10 \/ 12/s]);

  await pressOn(button(page, 'Chess club'));
  await expect(details(page).getByText(/^(Not a|A)ttended$/)).toHaveCount(4);
  await pressOn(button(page, 'Cancel booking'));
  await expect(page).toHaveURL(/page=available_clubs/);
  await expect(row(page, 'Chess')).toContainText('10 / 16');

  const clubs = clubsOf(school.school);
  clubs.splice(clubs.indexOf(cookery), 1);
  await button(page, 'Cookery').click();
  await seeToast(page, 'There is no such club.');
  await expect(row(page, 'Cookery')).toHaveCount(0);
});

test('the list follows the child, and a join is for the child who is shown', async ({ page, school }) => {
  const learner_id = school.school.parents[0].learnerIds[1];
  await arrive(page, 'parent', '/#!/clubs/list');
  await expect(rows(page)).toHaveText([/Chess/, /Football/]);
  await page.getByRole('button', { name: findById(school.school.learners, learner_id)!.forename }).click();
  await expect(rows(page)).toHaveText([/Choir/]);
  await button(page, 'All clubs').click();
  await button(page, 'Drama').click();
  await button(page, 'Join club').click();
  await expect(rows(page)).toHaveText([/Choir/, /Drama/]);
  expect(sent(school, 'ClubAttending')).toEqual([{ club_id: 6, learner_id, attending: true }]);

  await button(page, 'Drama').click();
  await details(page).waitFor();
  await page.goBack();
  await expect(details(page)).toBeHidden();

  for (const club of clubsOf(school.school)) club.memberIds = [];
  await button(page, 'All clubs').click();
  await button(page, 'My clubs').click();
  await page.getByRole('link', { name: 'All clubs' }).click();
  await expect(rows(page)).toHaveCount(6);
});

test('a parent joins and leaves for either child @phone-only', async ({ page, school }) => {
  const children = school.school.parents[0].learnerIds.slice(0, 2);
  await arrive(page, 'parent');
  for (const id of children) {
    const { forename } = findById(school.school.learners, id)!;
    const child = page.getByRole('button', { name: forename });
    await child.tap();
    await expect(child).toHaveAttribute('aria-pressed', 'true');
    await homeMenu(page).getByText('Clubs').tap();
    await button(page, 'Next').tap();
    await button(page, 'Drama').tap();
    await expect(details(page)).toContainText(forename);
    await button(page, 'Join club').tap();
    await seeToast(page, 'Done');
    await expect(page).toHaveURL(/page=my_clubs/);
    await button(page, 'Drama').tap();
    await button(page, 'Cancel booking').tap();
    await seeToast(page, 'Done');
    await expect(page).toHaveURL(/page=available_clubs/);
    await button(page.getByRole('banner'), 'Home').tap();
  }
  expect(sent(school, 'ClubAttending')).toEqual(
    children.flatMap((learner_id) => [true, false].map((attending) => ({ club_id: 6, learner_id, attending }))),
  );
});

test('staff look at the clubs of their own child as parents do @phone-only', async ({ page }) => {
  await arrive(page, 'staffparent');
  await button(page, 'Arjun').tap();
  await homeMenu(page).getByText('Clubs').tap();
  await button(page, 'Football').tap();
  await expect(details(page).getByText('Attended', { exact: true })).not.toHaveCount(0);
  await expect(button(details(page), 'Cancel booking')).toBeVisible();
  await expect(details(page).getByRole('button')).toHaveCount(2);
  await expect(details(page)).not.toContainText('Members');
});

test('staff make a club with a run of sessions, and delete it @phone', async ({ page, school }) => {
  await arrive(page, 'employee', STAFF);
  await page.getByRole('link', { name: 'Create' }).click();
  await page.locator('l-student-search').getByRole('checkbox').nth(2).check();
  await button(page, 'Next').click();
  const form = dialog(page, 'Club');
  await button(form, 'Next').click();
  await seeToast(page, 'required fields');
  await form.getByLabel('Name').fill('Gardening');
  await form.getByLabel('Places').pressSequentially('-');
  await button(form, 'Next').click();
  await expect(form.getByText('Whole numbers only.')).toBeVisible();
  await form.getByLabel('Places').fill('6');
  await form.locator('[contenteditable]').fill('Bring gloves.');
  await button(form, 'Next').click();
  const sessions = dialog(page, 'Sessions');
  await expect(button(sessions, 'Done')).toBeDisabled();
  await pickInPicker(page, 'Start date', ', 26 October');
  await pickInPicker(page, 'Start time', '15:00', '15:30');
  await pickInPicker(page, 'End time', '16:00', '16:30');
  await sessions.getByLabel('Weeks').fill('99999999');
  await button(sessions, 'Add session').click();
  await seeToast(page, 'required fields');
  await sessions.getByLabel('Weeks').fill('4');
  await button(sessions, 'Add session').dblclick();
  await expect(sessions.getByText('Please fill in this field.')).toHaveCount(0);
  await button(sessions, 'Remove: Monday, 9 November').click();
  // What still stands in the fields is added too, once it is whole.
  await pickInPicker(page, 'Start date', ', 30 November');
  await button(sessions, 'Done').click();
  await seeToast(page, 'required fields');
  await pickInPicker(page, 'Start time', '15:00', '15:30');
  await pickInPicker(page, 'End time', '16:00', '16:30');
  await pressAfterLostAnswer(page, 'Quorvel.ClubCreate', button(sessions, 'Done'));
  await expect(row(page, 'Gardening')).toContainText('0 / 6');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(sent(school, 'ClubCreate')).toEqual([
    {
      name: 'Gardening',
      capacity: 6,
      description: expect.stringContaining('Bring gloves.'),
      employee_ids: [school.school.employees[0].id],
      available_learner_ids: [expect.any(String)],
      sessions: ['10-26', '11-02', '11-16', '11-30'].map((day) => ({
        start_time: `2026-${day} 15:30`,
        end_time: `2026-${day} 16:30`,
      })),
    },
  ]);

  await seeToast(page, 'Done');
  await button(page, 'Gardening').click();
  await button(page, 'Message').click();
  await expect(page.locator('b-toast')).toHaveCount(1);
  await button(page, 'Delete').click();
  school.refuse('Quorvel.ClubDelete', 'Not today.');
  await button(page, 'Yes').click();
  await seeToast(page, 'Not today.');
  await loseAnswer(page, 'Quorvel.ClubDelete');
  await button(page, 'Yes').click();
  await expect(rows(page)).toHaveText([/Chess/, /Football/]);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('an edit by keyboard keeps members, leaders and registers, and leaves nothing to the next club', async ({
  page,
  school,
}) => {
  const [chess] = clubsOf(school.school);
  const before = structuredClone(chess);
  await arrive(page, 'employee', STAFF);
  await pressOn(button(page, 'Chess club'));
  await pressOn(button(page, 'Edit'));
  await button(page, 'Next').press('Enter');
  await dialog(page, 'Club').getByLabel('Location').fill('Room 4');
  await pressOn(button(page, 'Leaders'));
  await expect(dialog(page, 'Leaders').getByRole('checkbox', { checked: true })).toHaveCount(1);
  await page.keyboard.press('Escape');
  await dialog(page, 'Club').getByLabel('Location').press('Enter');
  await expect(button(page, 'Remove: Monday, 2 November')).toBeDisabled();
  await pressOn(button(page, 'Remove: Monday, 7 December'));
  await pressOn(button(page, 'Done'));
  await expect(row(page, 'Chess')).toContainText('Room 4');
  expect({ ...chess, availableIds: new Set(chess.availableIds) }).toEqual({
    ...before,
    location: 'Room 4',
    sessions: before.sessions.slice(0, -1),
    availableIds: new Set(before.availableIds),
  });

  await page.getByRole('link', { name: 'Create' }).click();
  await expect(page.locator('l-student-search').getByRole('checkbox').nth(2)).not.toBeChecked();
  await button(page, 'Next').click();
  await expect(dialog(page, 'Club').getByLabel('Name')).toHaveValue('');
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('what others change while staff edit a club stays, and what they emptied is gone', async ({ page, school }) => {
  const [chess] = clubsOf(school.school);
  const [first, second] = chess.availableIds.filter((id) => !chess.memberIds.includes(id));
  await arrive(page, 'employee', STAFF);
  await button(page, 'Chess club').click();
  await button(page, 'Edit').click();
  await button(page, 'Next').click();
  const form = dialog(page, 'Club');
  await form.getByLabel('Location').fill('');
  await form.getByLabel('Places').fill('');
  await button(form, 'Next').click();
  chess.memberIds.push(first);
  const byColleague = { name: 'Chess club for all', leaderIds: [...chess.leaderIds, school.school.employees[5].id] };
  Object.assign(chess, byColleague);
  await button(page, 'Done').click();
  await expect(row(page, 'Chess')).toContainText('12 / no limit');
  expect(chess).toMatchObject({ ...byColleague, location: '', maximum: null });

  await seeToast(page, 'Done');
  await button(page, 'Chess club for all').click();
  await button(page, 'Change members').click();
  await page.locator('l-student-search').getByRole('checkbox', { checked: true }).first().click();
  chess.memberIds.push(second);
  await button(page, 'Update').click();
  await expect(page.getByText('Take 1 member out of the club?')).toBeVisible();
  await button(page, 'Yes').click();
  await expect(details(page)).toContainText('12 / no limit');
  await expect(details(page)).toContainText(fullName(findById(school.school.learners, second)!));
  expect(chess.memberIds).toHaveLength(12);
});

test("whoever unticks everybody sends no list of learners, and gets to see one's own clubs", async ({
  page,
  school,
}) => {
  const [{ id }] = school.school.employees;
  const { name } = clubsOf(school.school).find(({ leaderIds }) => !leaderIds.includes(id))!;
  await arrive(page, 'employee', `${STAFF}?page=available_clubs`);
  await button(page, name).click();
  await button(page, 'Edit').click();
  await page.getByLabel('Only selected').click();
  await page.getByLabel('Select all').click();
  await button(page, 'Next').click();
  await button(dialog(page, 'Club'), 'Next').click();
  await button(page, 'Done').click();
  await expect(page).toHaveURL(/page=my_clubs/);
  expect(sent(school, 'ClubUpdate')[0]).not.toHaveProperty('available_learner_ids');
});

test('staff change the members and export their attendance @phone', async ({ page, school }) => {
  await arrive(page, 'employee', STAFF);
  await button(page, 'Chess club').click();
  await button(page, 'Change members').click();
  await pickSomebodyElse(page);
  await page.keyboard.press('Escape');
  await button(dialog(page, 'Unsaved changes'), 'No').click();
  await pressAfterRefusal(school, 'ClubUpdate', button(page, 'Update'));
  await seeToast(page, 'Done');
  await expect(details(page)).toContainText('12 / 16');
  await expect(details(page).locator('l-related-students')).toContainText('of 4 sessions');
  await expect(page.locator('t-clubs')).toContainText('12 / 16');

  const saved = page.waitForEvent('download');
  await button(page, 'Export attendance').click();
  expect((await saved).suggestedFilename()).toBe('Chess club attendance.csv');
  const lines = (await readFile(await (await saved).path(), 'utf8')).trim().split('\r\n');
  expect(lines).toHaveLength(13);
  expect(lines[0]).toContain('"2026-10-12 15:15:00"');
});

test('a register with a guest and a record of behaviour opens again with every mark @phone', async ({
  page,
  school,
  isMobile,
}) => {
  const { learners } = school.school;
  const [chess] = clubsOf(school.school);
  const member = findById(learners, chess.memberIds[0])!;
  await arrive(page, 'employee', STAFF);
  const open = async (name: string) => {
    await button(page, 'Chess club').click();
    await button(page, `${name}: Monday, 9 November`).click();
  };
  await open('Register');
  await pressOn(present(page, fullName(member)));
  await button(page, 'Add learners').click();
  await pickSomebodyElse(page);
  await button(page, 'Change').click();
  await expect(page.locator('club-register-row')).toHaveCount(12);
  await expect(button(page, 'Behaviour')).toBeDisabled();
  const names = (await page.locator('club-register-row .name').allInnerTexts()).map((name) => name.trim());
  const guest = learners.find((learner) => names.includes(fullName(learner)) && !chess.memberIds.includes(learner.id))!;
  const here = present(page, fullName(guest));
  if (isMobile) {
    await here.scrollIntoViewIfNeeded();
    // Some phones count no taps.
    await page.evaluate(() => Object.defineProperty(UIEvent.prototype, 'detail', { value: 1 }));
    const { x, y, width, height } = (await here.boundingBox())!;
    for (const _tap of ['first', 'second']) await page.touchscreen.tap(x + width / 2, y + height / 2);
  } else await here.dblclick();

  // Whoever is taken off the register gets no record with the others.
  for (const [count, isHere] of [
    [11, false],
    [12, true],
  ] as const) {
    if (!isHere) await button(page, `Select ${fullName(guest)}`).click();
    await button(page, 'Add learners').click();
    await page
      .locator('b-student-select', { hasText: fullName(guest) })
      .getByRole('checkbox')
      .click();
    await button(page, 'Change').click();
    await expect(page.locator('club-register-row')).toHaveCount(count);
    await expect(button(page, 'Behaviour')).toBeDisabled();
  }
  await here.click();
  await button(page, `Select ${fullName(guest)}`).click();
  await button(page, 'Behaviour').click();
  await fillBehaviour(page);
  await button(page, 'Save behaviour').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(sent(school, 'BehaviourWrite')).toMatchObject([{ learner_ids: [guest.id] }]);
  await expect(button(page, 'Behaviour')).toBeDisabled();
  await pressAfterRefusal(school, 'ClubSessionAttendanceUpdate', button(page, 'Update'));
  await open('Register taken');
  await expect(page.getByRole('button', { name: /^Present/, pressed: true })).toHaveCount(2);
  await button(page, fullName(guest)).click();
  await dialog(page, 'Learner details').waitFor();
  expect(sent(school, 'RegisterTagDetails')).toEqual([{ learner_id: Number(guest.id), date: '2026-11-09', format: 2 }]);
  await page.keyboard.press('Escape');
  await button(page, 'Update').click();
  await expect(page).toHaveURL(/clubs\/employee/);
  expect([...chess.sessions[4].register!.marks].flatMap(([id, isHere]) => (isHere ? [id] : [])).sort()).toEqual(
    [member.id, guest.id].sort(),
  );
});

test('a group keeps its members when the register beneath its picker is saved', async ({ page }) => {
  await arrive(page, 'employee', '/#!/clubs/club/1/register/5');
  await button(page, 'Settings').click();
  await button(page, 'Manage groups').click();
  await dialog(page, 'Groups')
    .getByRole('row', { name: 'Science club' })
    .getByRole('button', { name: 'Change members' })
    .click();
  const picked = page.getByText('Learners selected');
  const before = await picked.textContent();
  // On a slow line its press was earlier.
  await page
    .locator('f-club-register')
    .getByText('Update')
    .evaluate((update: HTMLElement) => update.click());
  await expect(page).toHaveURL(/clubs\/employee/);
  await expect(picked).toHaveText(before!);
  expect(before).not.toMatch(/ 0$/);
});

test('Back asks before marks or a half-made club are lost', async ({ page }) => {
  await arrive(page, 'employee', STAFF);
  await button(page, 'Chess club').click();
  await button(page, 'Register: Monday, 9 November').click();
  const mark = button(page, /^Present/).first();
  await mark.click();
  await page.goBack();
  await button(page, 'No').click();
  await expect(mark).toHaveAttribute('aria-pressed', 'true');
  await mark.click();
  const openList = await slowed(page, 'Clubs');
  await page.goBack();
  await mark.click();
  openList();
  await stayOnPage(page);
  await expect(mark).toHaveAttribute('aria-pressed', 'true');
  await mark.click();
  const openAgain = await slowed(page, 'Clubs');
  await page.goBack();
  await mark.click();
  openAgain();
  await button(page, 'Yes').click();

  await page.getByRole('link', { name: 'Create' }).click();
  await pickSomebodyElse(page);
  await page.goBack();
  await button(page, 'No').click();
  await page.locator('l-student-search').getByRole('checkbox', { checked: true }).click();
  await button(page, 'Next').click();
  const name = dialog(page, 'Club').getByLabel('Name');
  await name.fill('Gardening');
  await page.goBack();
  await expect(name).toBeHidden();
  await page.goBack();
  await button(page, 'No').click();
  await button(page, 'Next').click();
  await expect(name).toHaveValue('Gardening');
});

test('a register whose session the club no longer has still shows, and a refused one leads home', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/clubs/club/2/register/1');
  await expect(page.locator('club-register-row')).toHaveCount(11);
  // The lists for a record of behaviour are asked for again when one is made.
  await page.goto('/#!/clubs/employee');
  for (const method of ['AchievementBehaviourLookups', 'Employees']) school.refuse(`Quorvel.${method}`, 'No lists.');
  await page.goto('/#!/clubs/club/1/register/2');
  await page.getByText('No lists.').first().waitFor();
  await button(page, /^Select/)
    .first()
    .click();
  await button(page, 'Behaviour').click();
  await expect(dialog(page, 'Behaviour')).toBeVisible();
  await page.keyboard.press('Escape');
  school.refuse('Quorvel.ClubSessionAttendance', 'Not today.');
  await page.goto('/#!/clubs/club/1/register/3');
  await expect(homeMenu(page)).toBeVisible();
  await expect(page).not.toHaveURL(/clubs/);
});

test("staff see a learner's clubs, calendar and lunches, and switch learner afterwards", async ({ page, school }) => {
  const [first, second] = school.school.parents[0].learnerIds.map((id) => findById(school.school.learners, id)!);
  await arrive(page, 'employee', `/#!/student/${first.id}/clubs/list`);
  await button(page, 'Football').click();
  await expect(details(page)).toContainText('17 / 22');
  await expect(details(page)).not.toContainText('no members');
  await expect(details(page).getByRole('button', { name: /^(Change members|Register|Cancel booking)/ })).toHaveCount(0);
  await page.goto(`/#!/student/${first.id}/calendar`);
  await expect(page.getByText('Return library books')).toBeVisible();
  await expect(button(page, 'Add event')).toBeHidden();
  await page.goto(`/#!/student/${first.id}/catering/info`);
  await page.getByText('Balance').waitFor();
  await page.getByRole('button', { name: fullName(first) }).press('Enter');
  await expect(page.getByRole('option').first()).toBeVisible();
  await page.keyboard.type(fullName(second));
  await expect(page.getByRole('option')).toHaveCount(1);
  await page.keyboard.press('Enter');
  await expect.poll(() => sent(school, 'Catering')).toEqual([{ learner_id: first.id }, { learner_id: second.id }]);
  expect(sent(school, 'Clubs')).toEqual([{ member: true, learner_id: first.id }]);
});

test('the demo opens the club that was tapped, takes a register and keeps the club @phone', async ({ page }) => {
  await openDemo(page, 'Teacher', STAFF);
  await expect(rows(page)).toHaveText([/Chess/, /Football/]);
  await page.goto(`${STAFF}?page=available_clubs`);
  await button(page, 'Drama').click();
  await expect(details(page)).toContainText('Main hall');
  const member = await page.locator('l-related-students bdi').first().innerText();
  await button(page, 'Delete').click();
  await button(page, 'Yes').click();
  await seeToast(page, 'demo');
  await button(page, 'No').click();
  await details(page)
    .getByRole('button', { name: /^Register/ })
    .first()
    .click();
  await expect(page.getByRole('heading', { name: /Drama/ })).toBeVisible();
  await expect(page.locator('club-register-row')).toHaveCount(14);
  await expect(present(page, member)).toBeVisible();
  await button(page, 'Update').click();
  await expect(page).toHaveURL(/clubs\/employee/);
});
