/*
 * Drives the pages for detention sessions against a school server that each test can make slow,
 * refuse a call or lose its answer. The tests act on the page as staff would, then compare what it
 * shows with the calls that the server noted, as a wrong or repeated call may leave no trace on
 * the screen. Some also change the server's own data through detentionsOf, behind the page's back,
 * to play a colleague who was quicker. The expected dates and counts rest on the Monday that
 * onMonday sets up, 9 November 2026.
 */
import { detentionsOf } from '../../demo-school/answers/detentions.ts';
import type { Learner } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { slowed } from '../care/care-page.ts';
import { choose, clear, pickInPicker } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { button, dialog, seeToast } from '../parts.ts';
import { callsOf, onMonday } from '../school.ts';

/**
 * Both are the labels of options in the list of sessions. FULL takes none of the learners offered
 * to it below, ROOMY is the session with id 3 and takes them.
 */
const FULL = 'Lunchtime 10/11/2026 12:45 13:15';
const ROOMY = 'Homework catch-up 10/11/2026 15:30 16:30';

onMonday();

const sessions = (page: Page) => page.locator('t-detentions tbody tr');
const learners = (page: Page) => page.locator('t-detention-learners tbody tr');
/**
 * Gives the name as the row has it, surname first with a comma, which is also how the labels of
 * the row's controls are built.
 */
const nameAt = (page: Page, place: number) => learners(page).nth(place).locator('th bdi').innerText();
/**
 * Takes the rest of a method's name, so 'SessionCreate' gives the calls of
 * Quorvel.DetentionSessionCreate. Refused calls and those with a lost answer are among them.
 */
const sent = callsOf('Quorvel.Detention');

/** The first in the picker who are not in a session, by name. */
function freeLearners({ school }: SchoolServer, place: number): string[] {
  // The place counts from 0 while the ids in addresses count from 1: place 1 is the session at
  // detentions/session/2.
  const { students } = detentionsOf(school)[place];
  const isFree = ({ id, status }: Learner) => status === 'Current' && !students.some((one) => one.id === id);
  // Sorted by surname first, though the names are returned with the forename first, as the picker
  // shows them.
  const keyOf = ({ surname, forename }: Learner) => `${surname} ${forename}`;
  const free = school.learners.filter(isFree).sort((one, other) => keyOf(one).localeCompare(keyOf(other)));
  return free.map(({ forename, surname }) => `${forename} ${surname}`);
}

test('staff filter the sessions, and return to the list as they left it @phone', async ({ page, school }) => {
  await arrive(page, 'employee');
  // The odd capitals are deliberate: the page has to recognise the type, write it properly into
  // the address and add the first day by itself.
  await page.goto('/#!/detentions/sessions?type=lunchTIME');
  await expect(page).toHaveURL(/from_date=2026-11-09&type=Lunchtime$/);
  await expect(sessions(page)).toHaveCount(2);
  // The type is missing from the call, so it is the page that picks the lunchtime sessions out of
  // the answer.
  expect(sent(school, 'Sessions')).toEqual([{ from_date: '2026-11-09' }]);

  await choose(page, 'Type', 'After school');
  await pickInPicker(page, 'From', 'Monday, 2 November');
  await expect(sessions(page)).toHaveText([/06\/11/, /09\/11/, /12\/11/]);
  // The last day cuts off the session of 12 November and leaves those of the 6th and 9th.
  await pickInPicker(page, 'To', 'Tuesday, 10 November');
  await expect(sessions(page)).toHaveCount(2);
  // Kept to prove that closing a session restores every filter, not just the list.
  const address = page.url();

  await sessions(page).first().getByRole('link').click();
  await expect(learners(page)).toHaveCount(5);
  await expect(learners(page).filter({ hasText: 'Not recorded' })).toHaveCount(1);
  // This session can be looked at but not changed, even for the learner whose attendance was not
  // recorded. The count of five rows comes first, since no controls would be found in an empty
  // table either.
  await expect(learners(page).locator('input, select, button')).toHaveCount(0);
  await expect(button(page, 'Add learner')).toBeDisabled();
  await page.locator('detention-session').getByRole('link', { name: 'Close' }).click();
  await expect(page).toHaveURL(address);
  await expect(sessions(page)).toHaveText([/06\/11/, /09\/11/]);

  await button(page, 'Remove: To').click();
  await expect(sessions(page)).toHaveCount(3);
  await expect(page).not.toHaveURL(/until_date/);
});

test('the list is that of the last dates chosen, and Back leaves it', async ({ page, school }) => {
  await arrive(page, 'employee');
  await page.goto('/#!/detentions/sessions');
  await expect(sessions(page)).toHaveCount(7);
  school.delay('Quorvel.DetentionSessions', 2000);
  await pickInPicker(page, 'From', 'Monday, 2 November');
  // The second date may be chosen only once the request for the first is on its way. Otherwise
  // there would be no late answer to overtake the newer one.
  await expect.poll(() => sent(school, 'Sessions').length).toBe(2);
  await pickInPicker(page, 'From', 'Friday, 13 November');
  await expect(sessions(page)).toHaveCount(1);
  // Longer than the 2000 ms of the delay, so the older answer has come by now. The one row must
  // still stand alone after it.
  await page.waitForTimeout(2200);
  await expect(sessions(page)).toHaveCount(1);

  await button(page, 'Remove: From').click();
  // Removing the filter goes back to the default first day instead of leaving the list without
  // one.
  await expect(page).toHaveURL(/from_date=2026-11-09$/);
  await expect(sessions(page)).toHaveCount(7);
  // A single step back leaves the detentions, although the dates were changed three times: changes
  // of a filter must not pile up in the history.
  await page.goBack();
  await expect(page).not.toHaveURL(/detentions/);
});

test('a type that the new dates have lost does not come back with the way from a session', async ({ page }) => {
  await arrive(page, 'employee', '/#!/detentions/sessions?type=Lunchtime');
  await pickInPicker(page, 'From', 'Friday, 13 November');
  // No lunchtime session is left from 13 November on, so the type falls back to All. It has to
  // stay so when the date is removed and when a session is closed.
  await expect(page).toHaveURL(/type=All/);
  await button(page, 'Remove: From').click();
  await expect(sessions(page)).toHaveCount(7);
  await sessions(page).first().getByRole('link').click();
  await page.locator('detention-session').getByRole('link', { name: 'Close' }).click();
  await expect(sessions(page)).toHaveCount(7);
});

test('the sessions open though groups and learners are refused, who are asked for again', async ({ page, school }) => {
  // A refusal holds for one call, so whatever asks for these lists again gets them.
  for (const list of ['LearnerGroups', 'UserDefinedGroups', 'Learners']) {
    school.refuse(`Quorvel.${list}`, `No ${list} now.`);
  }
  await arrive(page, 'employee', '/#!/detentions/sessions');
  await expect(page.getByText('No Learners now.')).toBeVisible();
  await sessions(page).first().getByRole('link').click();
  // A comma followed by a capital means that a row has a real name, which takes the list of
  // learners refused at first.
  await expect(learners(page).first()).toContainText(/, [A-Z]/);
});

test('a new session is made once, whatever goes wrong @phone', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', '/#!/detentions/sessions');
  await button(page, 'Add detention').click();
  // The form is still incomplete here. That nothing was sent shows at the end, where just two
  // calls to create are counted.
  await button(page, 'Add').click();
  await seeToast(page, 'Please fill in all the required fields.');

  const { rooms, employees } = school.school;
  await pickInPicker(page, 'End time', '16:00', '16:30');
  await choose(page, 'Room', rooms[1].name);
  await choose(page, 'Teacher', `${employees[0].forename} ${employees[0].surname}`);
  school.refuse('Quorvel.DetentionSessionCreate', 'The room is taken.');
  await button(page, 'Add').click();
  await seeToast(page, 'The room is taken.');

  // The number of places tells the two attempts apart: the refused one has no capacity, the one
  // with the lost answer has 8.
  await page.getByLabel('Places').fill('8');
  await loseAnswer(page, 'Quorvel.DetentionSessionCreate');
  await button(page, 'Add').click();
  await seeToast(page, "it isn't known whether this was sent");
  // After a lost answer the page asks for the list again, as that is where it can find out whether
  // the session was made.
  await expect.poll(() => sent(school, 'Sessions').length).toBe(2);
  // The first is to find the session.
  school.delay('Quorvel.DetentionSessions', 0);
  school.refuse('Quorvel.DetentionSessions', 'No list now.');
  // The server has made the session already, so neither of the two clicks may create another. The
  // dialog closes even though the list is refused afterwards.
  await button(page, 'Add').dblclick();
  await expect(page.getByText('No list now.')).toBeVisible();
  await expect(dialog(page, 'New detention')).toBeHidden();
  const session = {
    date: '2026-11-09',
    start_time: expect.stringMatching(/^\d\d:\d\d$/),
    end_time: '16:30',
    room_id: rooms[1].id,
    main_employee_id: employees[0].id,
  };
  // Two calls in all: the refused one and the one whose answer was lost. The empty form and the
  // last double click added none.
  expect(sent(school, 'SessionCreate')).toEqual([session, { ...session, capacity: 8 }]);
  // A reload drops whatever the page remembered, so this row comes from the server.
  await page.reload();
  await expect(sessions(page).first()).toContainText(/Unscheduled.*0 \/ 8/);
});

test('staff mark who came, say why somebody did not, and remove a learner @phone', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  await arrive(page, 'employee', '/#!/detentions/session/2');
  // All four places are taken. The same button is checked again at the end, when a removal has
  // freed one.
  await expect(button(page, 'Add learner')).toBeDisabled();
  const name = await nameAt(page, 0);
  // Finds the chosen value in both kinds of select, the ng-select and the browser's own.
  const shown = learners(page).first().locator('.ng-value, option:checked');
  await choose(page, `Attended: ${name}`, 'Came late');
  await seeToast(page, 'Changes saved');
  school.refuse('Quorvel.DetentionSessionLearnerUpdate', 'Not now.');
  await choose(page, `Attended: ${name}`, 'Absent');
  await seeToast(page, 'Not now.');
  // After a refusal the select must go back to the last value that was saved, not keep the one
  // that was tried.
  await expect(shown).toHaveText('Came late');
  // What the school has done without an answer is shown.
  await loseAnswer(page, 'Quorvel.DetentionSessionLearnerUpdate');
  await choose(page, `Attended: ${name}`, 'Attended');
  await seeToast(page, '');
  await expect(shown).toHaveText('Attended');

  await button(page, `Edit: ${name}`).click();
  const form = dialog(page, 'Edit learner');
  await choose(form, 'Attended', 'Did not attend');
  await form.getByLabel('Has to attend the next session').click();
  await form.getByLabel('Reason for not attending').fill('Went home');
  school.refuse('Quorvel.DetentionSessionLearnerUpdate', 'Still not.');
  await button(page, 'Update').click();
  await seeToast(page, 'Still not.');
  // Pressed again without filling anything in, so the form has to keep its entries after a
  // refusal.
  await button(page, 'Update').click();
  await expect(shown).toHaveText('Did not attend');
  const data = { attended_code: 'NAT', attend_next_session: true, reason_for_non_attendance: 'Went home' };
  // The last call is taken, because the refused attempt before it was noted too.
  expect(sent(school, 'SessionLearnerUpdate').at(-1)).toEqual({
    detention_session_id: 2,
    learners: [{ id: expect.any(Number), ...data }],
  });
  await seeToast(page, 'Changes saved');

  // The second round empties the comment. An empty text has to be sent as such, for a field left
  // out would keep "Rude" at the school.
  for (const comment of ['Rude', '']) {
    await button(page, `Edit: ${name}`).click();
    await form.getByLabel('Staff comment').fill(comment);
    await button(page, 'Update').click();
    await seeToast(page, 'Changes saved');
    const [entry] = sent(school, 'SessionLearnerUpdate').at(-1).learners;
    expect(entry).toMatchObject({ attended_code: 'NAT', staff_comments: comment });
    // Nobody is let off the next session by it.
    expect(entry).not.toHaveProperty('attend_next_session');
  }

  await button(page, `Edit: ${name}`).click();
  await clear(form, 'Attended');
  await button(page, 'Update').click();
  await expect(shown.filter({ hasText: 'Did not attend' })).toHaveCount(0);
  // Taking the mark away is sent as null, for the same reason that an emptied comment is sent.
  expect(sent(school, 'SessionLearnerUpdate').at(-1)).toMatchObject({ learners: [{ attended_code: null }] });
  await seeToast(page, 'Changes saved');

  await learners(page).first().getByRole('checkbox').check();
  await button(page, `Remove: ${name}`).click();
  school.refuse('Quorvel.DetentionSessionLearnerRemove', 'They stay.');
  await button(page, 'Yes').click();
  await seeToast(page, 'They stay.');
  await loseAnswer(page, 'Quorvel.DetentionSessionLearnerRemove');
  // The dialog was still open after the refusal, so Yes can be pressed again. This time the answer
  // is lost, yet the row must go: four learners become three.
  await button(page, 'Yes').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(learners(page)).toHaveCount(3);
  await expect(button(page, 'Add learner')).toBeEnabled();
  // The learner who was ticked is gone, and with them the button that works on ticked rows.
  await expect(button(page, 'Add to another session')).toBeHidden();
});

test('rows keep their places when one is removed, and attendance is marked by keyboard', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/1');
  const names = learners(page).locator('th bdi');
  await expect(names).toHaveCount(6);
  const upwards = await names.allInnerTexts();
  await button(page, 'Name and form').press('Enter');
  await expect(names).toHaveText(upwards.toReversed());
  await button(page, 'Attended').press('Enter');
  // The order after sorting by attendance is the one that the rows must keep below, although a
  // mark changes in the last of them.
  const order = await names.allInnerTexts();

  // From the checkbox of the last row, Tab leads to its select for attendance.
  await learners(page).last().getByRole('checkbox').focus();
  await page.keyboard.press('Tab');
  for (const key of ['d', 'Control+c']) {
    await page.keyboard.press(key);
    // Gives a wrongly sent change time to reach the server before the check that there is none.
    // Typing a letter or copying must not mark anybody.
    await page.waitForTimeout(300);
  }
  expect(sent(school, 'SessionLearnerUpdate')).toEqual([]);
  for (const key of ['ArrowDown', 'Enter']) await page.keyboard.press(key);
  await expect(page.getByText('Changes saved')).toBeVisible();
  expect(sent(school, 'SessionLearnerUpdate')).toMatchObject([{ learners: [{ attended_code: 'ATT' }] }]);
  await button(page, `Remove: ${order[0]}`).press('Enter');
  await button(page, 'Yes').press('Enter');
  // The rest of the old order, though the last learner has been marked since: neither the mark nor
  // the removal sorts the rows anew.
  await expect(names).toHaveText(order.slice(1));

  // They stay as they are until the next page opens.
  const shown = await learners(page).allInnerTexts();
  await slowed(page, 'AbsenceManagement');
  // Listening starts before the move, or a quick request could be missed. Once it is out, the new
  // page is still waiting for its data.
  const isAsked = page.waitForRequest((request) => !!request.postData()?.includes('Quorvel.AbsenceManagement'));
  await page.goto('/#!/absence-management/absences');
  await isAsked;
  // Compared once, without retrying, as what counts is how the rows look at this very moment.
  expect(await learners(page).allInnerTexts()).toEqual(shown);
});

test('learners who do not fit are offered another session until all have a place @phone', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/7');
  await button(page, 'Add learner').click();
  await expect(button(page, 'Next')).toBeDisabled();
  const picks = dialog(page, 'Choose learners').getByRole('listitem');
  // Seven are picked while six places are free, so one is left over in the end.
  for (let place = 0; place < 7; place++) await picks.nth(place).getByRole('checkbox').check();
  await button(page, 'Next').click();
  await choose(page, 'Reason for detention', 'No homework');
  await page.getByLabel('Staff comment').fill('Third time');
  // Makes the first of four calls fail as a whole: refused, added in part, sent to FULL, sent to
  // ROOMY.
  school.refuse('Quorvel.DetentionSessionLearnerAdd', 'Try later.');
  await button(page, 'Add').click();
  await seeToast(page, 'Try later.');
  await button(page, 'Add').click();

  const other = dialog(page, 'Choose another detention');
  const add = other.getByRole('button', { name: 'Add', exact: true });
  await expect(other).toContainText('This detention is full.');
  // The one left over has to be the seventh who was picked. The first word of the name is enough
  // to compare them.
  await expect(page.locator('b-student-select').nth(6)).toContainText(
    (await other.getByRole('listitem').innerText()).split(' ')[0],
  );
  await expect(add).toBeDisabled();
  await choose(other, 'Detention', FULL);
  await add.click();
  // Waits until FULL has been asked, so that the delay set next meets what is loaded afterwards.
  await expect.poll(() => sent(school, 'SessionLearnerAdd').length).toBe(3);
  school.delay('Quorvel.DetentionSession', 1000);
  await choose(other, 'Detention', ROOMY);
  // Add stays disabled while the slow answer is awaited. The click below waits by itself until the
  // button can be used.
  await expect(add).toBeDisabled();
  await add.click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The two calls skipped are the second try for this session and the one for FULL.
  const [first, , , last] = sent(school, 'SessionLearnerAdd');
  const entry = { id: expect.anything(), staff_comments: 'Third time' };
  const rest = { format: 4, reason_for_detention_id: 2 };
  expect(first).toEqual({ detention_session_id: 7, learners: Array(7).fill(entry), ...rest });
  // Of the seven entries slice(6) leaves the last, so ROOMY gets one learner, with the same reason
  // and comment as the first call had.
  expect(last).toEqual({ detention_session_id: 3, learners: (first['learners'] as unknown[]).slice(6), ...rest });

  // The next one goes to the session of the page again, as soon as that has a place.
  await expect(button(page, 'Add learner')).toBeDisabled();
  await button(page, /^Remove: /)
    .first()
    .click();
  await button(page, 'Yes').click();
  await button(page, 'Add learner').click();
  // Lies beyond the seven places that were ticked before.
  await picks.nth(8).getByRole('checkbox').check();
  await button(page, 'Next').click();
  await button(page, 'Add').click();
  // When everybody fits into the session itself the page goes on to the list, whereas after the
  // detour to ROOMY it stayed at the session.
  await expect(page).toHaveURL(/detentions\/sessions/);
  // The empty object stands for any learner, but the list must hold exactly one.
  expect(sent(school, 'SessionLearnerAdd').at(-1)).toMatchObject({ detention_session_id: 7, learners: [{}] });
});

test("whoever is in a session is shown there, and offered no other one, when it can't take all @phone", async ({
  page,
  school,
}) => {
  // One place is left.
  detentionsOf(school.school)[1].students.pop();
  await arrive(page, 'employee', '/#!/detentions/session/2');
  await expect(learners(page)).toHaveCount(3);
  await button(page, 'Add learner').click();
  const picks = dialog(page, 'Choose learners').getByRole('listitem');
  const [one, other] = freeLearners(school, 1);
  // Filters by the name and not by place, as the test needs to know which of the two learners gets
  // in.
  const pick = (name: string) => picks.filter({ hasText: name }).first().getByRole('checkbox');
  await pick(one).check();
  await pick(other).check();
  await button(page, 'Next').click();
  await expect(dialog(page, 'Add learners')).toContainText(`${one}, ${other}`);
  await button(page, 'Add').click();

  const place = dialog(page, 'Choose another detention');
  await expect(place.getByRole('listitem')).toHaveText(other);
  // The first learner counts at once, before anything is decided about the second: three rows
  // become four.
  await expect(learners(page)).toHaveCount(4);
  await button(place, 'Cancel').click();
  // Going back leaves ticked just the one who has no place yet. If the other stayed ticked, the
  // next attempt would add them twice.
  await expect(pick(other)).toBeChecked();
  await expect(pick(one)).not.toBeChecked();

  // Ticks somebody who is in the session by now, to see that they are reported and not offered
  // another one.
  await pick(one).check();
  await button(page, 'Next').click();
  await button(page, 'Add').click();
  await expect(page.getByText(`${one} is in this detention already.`)).toBeVisible();
  await expect(place.getByRole('listitem')).toHaveText(other);
});

test('ticked learners go to another session, and those whom it refuses stay ticked', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/1');
  const ticked = learners(page).getByRole('checkbox', { checked: true });
  for (const place of [0, 1]) await learners(page).nth(place).getByRole('checkbox').check();
  // The row has "Surname, Forename" while the dialog writes the forename first.
  const [surname, forename] = (await nameAt(page, 0)).split(', ');
  await button(page, 'Add to another session').click();
  await expect(dialog(page, 'Add to another detention')).toContainText(`${forename} ${surname}, `);
  await expect(button(page, 'Save')).toBeDisabled();
  await dialog(page, 'Add to another detention').locator('b-select').first().click();
  // All but this one.
  await expect(page.getByRole('option')).toHaveCount(6);
  // Closes the list of options but not the dialog, which is used further.
  await page.keyboard.press('Escape');
  await choose(page, 'Detention', FULL);
  await button(page, 'Save').click();
  await seeToast(page, 'Some learners could not be added');
  // Both were refused, so both ticks stay and the next attempt needs no new choice.
  await expect(ticked).toHaveCount(2);

  await button(page, 'Add to another session').click();
  await choose(page, 'Detention', ROOMY);
  await button(page, 'Save').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(ticked).toHaveCount(0);
  // The learners are added to the other session and not moved: all six are still in this one.
  await expect(learners(page)).toHaveCount(6);
  const entry = { id: expect.any(Number) };
  // The entry at 0 is the attempt with FULL.
  expect(sent(school, 'SessionLearnerAdd')[1]).toEqual({
    detention_session_id: 3,
    learners: [entry, entry],
    format: 4,
  });
});

test('a dialog waits for a late refusal, which keeps its learners', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/1');
  await button(page, 'Add learner').click();
  const [fullName] = freeLearners(school, 0);
  await page.locator('b-student-select').filter({ hasText: fullName }).getByRole('checkbox').check();
  // Somebody else takes the last places meanwhile.
  detentionsOf(school.school)[0].capacity = 1;
  await button(page, 'Next').click();
  // The promise runs its function at once, so answer is set before anything can call it.
  let answer!: () => void;
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  // Every request passes through here, but just the one that adds learners is held back until
  // answer is called.
  await page.route('**/*', async (route) => {
    if (route.request().postData()?.includes('LearnerAdd')) await isAnswered;
    await route.continue();
  });
  await button(page, 'Add').click();
  await expect(dialog(page, 'Add learners').locator('.modal__body')).toHaveAttribute('inert');
  // Escape must have no effect while the request is out, or the refusal would find no dialog to
  // hand its learners to.
  await page.keyboard.press('Escape');
  await expect(dialog(page, 'Add learners')).toBeVisible();
  answer();

  const other = dialog(page, 'Choose another detention');
  await expect(other.getByRole('listitem')).toHaveText(fullName);
  await choose(other, 'Detention', ROOMY);
  await button(page, 'Add').click();
  await expect(other).toBeHidden();
  expect(sent(school, 'SessionLearnerAdd')[1]).toMatchObject({ detention_session_id: 3, learners: [{}] });
});

test('whom a colleague has taken out leaves the page after the refusal', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/session/1');
  const { students } = detentionsOf(school.school)[0];
  await expect(learners(page)).toHaveCount(students.length);
  // Removes the last learner on the server alone and returns the name as the row's labels have it.
  // The page learns of it through its next refused call.
  const takeOut = () => {
    const { id } = students.pop()!;
    const { surname, forename } = school.school.learners.find((learner) => learner.id === id)!;
    return `${surname}, ${forename}`;
  };
  // Reads the length when it is called, so it expects one row fewer after every takeOut.
  const seeGone = async () => {
    await seeToast(page, 'no longer in the detention');
    await expect(learners(page)).toHaveCount(students.length);
  };
  await choose(page, `Attended: ${takeOut()}`, 'Came late');
  await seeGone();

  await button(page, `Edit: ${takeOut()}`).click();
  await page.getByLabel('Staff comment').fill('Rude');
  await button(page, 'Update').click();
  await seeGone();
  // The refused form stays open with the comment in it, so cancelling asks for a confirmation
  // first.
  await button(page, 'Cancel').click();
  await button(page, 'Yes').click();

  school.refuse('Quorvel.DetentionSessionLearnerRemove', 'This learner is no longer in the detention.');
  await button(page, `Remove: ${takeOut()}`).click();
  await button(page, 'Yes').click();
  // This refusal closes the dialog, unlike "They stay." in an earlier test, since there is nothing
  // left to remove.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(learners(page)).toHaveCount(students.length);
});

test('a list that stood open over night has what was added since', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/detentions/sessions');
  await expect(sessions(page)).toHaveCount(7);
  const all = detentionsOf(school.school);
  // A copy needs an id of its own to count as another session.
  all.push({ ...all[6], id: '9' });
  await page.clock.setSystemTime(new Date(2026, 10, 10, 8, 30));
  // Coming back to the window is played by the event, as the page in the test never really loses
  // the focus.
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(sessions(page)).toHaveCount(8);
});

test('without the right nobody makes a session, and one that is gone leads home', async ({ page }) => {
  await arrive(page, 'headofyear', '/#!/detentions/sessions');
  await expect(sessions(page)).toHaveCount(7);
  await expect(button(page, 'Add detention')).toBeHidden();
  await page.goto('/#!/detentions/session/99');
  // An id that doesn't exist leads out of the detentions altogether, while the empty but
  // successful answer in the next test leads to the list.
  await expect(page.getByText('This detention is no longer there.')).toBeVisible();
  await expect(page).not.toHaveURL(/detentions/);
});

test('a session that the school answers with nothing leads to the list', async ({ page, school }) => {
  school.answer('Quorvel.DetentionSession', { result: { success: true, session: null } });
  await arrive(page, 'employee', '/#!/detentions/session/1');
  await expect(page.getByText('This detention is no longer there.')).toBeVisible();
  await expect(sessions(page)).toHaveCount(7);
});

test('the demo has a session to add a learner to @phone', async ({ page }) => {
  await page.goto('/#!/demo');
  await button(page, 'Teacher demo').click();
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/detentions/sessions');
  await sessions(page).first().getByRole('link').click();
  await expect(learners(page)).toHaveCount(6);
  // Checked once the six rows are there, as a page without rows would have no unknown names
  // either.
  await expect(page.getByText('UNKNOWN')).toHaveCount(0);
  await button(page, 'Add learner').click();
  await dialog(page, 'Choose learners').getByRole('listitem').first().getByRole('checkbox').check();
  await button(page, 'Next').click();
  await button(page, 'Add').click();
  await expect(page.getByText('Changes saved')).toBeVisible();
  await expect(sessions(page)).toHaveCount(7);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
