/*
 * Takes referrals through their whole course: a teacher writes one, the safeguarding team decides
 * on it, prints it, exports the log and keeps the list of statuses. Many tests set up a refusal, a
 * lost answer or a call that does not arrive, press the button, and then compare the page with the
 * calls that `sent` returns, to show that nothing is lost or saved twice. Such failures are used
 * up in the order in which they were set up, so they must match the order of the page's own calls.
 * Some tests also change the school's referrals directly, as a colleague would.
 */
import { safeguardingTeam } from '../../demo-school/answers/capabilities.ts';
import { safeguarding } from '../../demo-school/answers/child-protection.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import { choose } from '../choose.ts';
import { type Page, arrive, expect, loseAnswer, test } from '../journey.ts';
import { chooseByKeys, pressOn, typeIn } from '../keyboard.ts';
import { pressAfterBrokenLine, pressAfterLostAnswer } from '../parts.ts';
import { openDemo } from '../schoolday/day.ts';
import { button, dialog, downloadOf, refused, seeToast, sent } from './care-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const OWN = '/#!/childprotection/list';
/**
 * The same route with a query: without it the page shows one's own referrals, with it those that
 * the team manages.
 */
const MANAGE = `${OWN}?page=manage`;
const rows = (page: Page) => page.locator('tbody tr');
/**
 * Finds something only while the choice of learners is open, which follows `New referral`.
 * Choosing a learner there leads straight to the form.
 */
const firstLearner = (page: Page) => page.locator('b-student-select').first().getByRole('checkbox');

test('a teacher refers a learner, once, and loses no word on the way @phone', async ({ page, school }) => {
  const [lead] = safeguardingTeam(school.school);
  await arrive(page, 'headofyear', OWN);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  const form = dialog(page, 'New referral');
  // Whoever comes first in the list isn't fixed here, so the name is read from the form and later
  // turned back into an id.
  const name = await form.locator('p bdi').first().innerText();
  await form.getByLabel('Details of the concern').fill('Very quiet <today>');
  // The details are filled in but nobody is chosen under `Refer to`, so this must end in a message
  // and not in a call. The count of calls further down would show one.
  await button(form, 'Save').click();
  await seeToast(page, 'Please fill in all the required fields.');
  await choose(form, 'Refer to', `${lead.title} ${lead.surname}`);
  await refused(page, school, 'ChildProtectionReferralAdd', () => button(form, 'Save').click());
  await expect(form.getByLabel('Details of the concern')).toHaveValue('Very quiet <today>');

  // The list is read before and after it.
  school.refuse('Quorvel.ChildProtectionReferralsFromMe', 'Unseen.');
  // Two refusals now wait for the list. 'Unseen.' meets the reading before the save and 'Not just
  // now.' the one after it, whose message is awaited. The double click must still save once.
  await refused(page, school, 'ChildProtectionReferralsFromMe', () => button(form, 'Save').dblclick());
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Leaves out the first call, which the school refused. What remains must be a single referral,
  // whatever the double click did.
  const [, ...saved] = sent(school, 'ChildProtectionReferralAdd');
  expect(saved).toEqual([
    {
      learner_id: school.school.learners.find((learner) => fullName(learner) === name)!.id,
      referral_employee_id: school.school.accounts.find(({ username }) => username === 'headofyear')!.personId,
      referred_to_employee_id: lead.id,
      details: 'Very quiet <today>',
    },
  ]);
  // The reading after the save was refused, so the page is opened anew to see the referral in the
  // list.
  await arrive(page, 'headofyear', OWN);
  await expect(rows(page).first()).toContainText(name);
});

test('whoever has referred nobody is led to the referrals that the menu counts @phone', async ({ page, school }) => {
  // Takes every referral away from whoever made it, so that the employee's own list is empty while
  // the team's list stays full.
  for (const referral of safeguarding(school.school).referrals) referral.referral_employee_id = 'somebody else';
  await arrive(page, 'employee', OWN);
  const nothing = page.locator('ui-empty');
  // The `s` flag lets the dot cross line breaks between the two sentences. The number may be any,
  // as long as there is one.
  await expect(nothing).toContainText(/Concerns that you report.*Waiting under "Manage": \d/s);
  await button(nothing, 'Manage').click();
  await expect(rows(page).first()).toBeVisible();
});

test('referrals that the school has refused are asked for again', async ({ page, school }) => {
  const lists = [
    ['ChildProtectionReferralsFromMe', OWN],
    ['ChildProtectionReferrals', MANAGE],
  ];
  // They wait for no names.
  school.delay('Quorvel.Employees', 60_000, { lasting: true });
  for (const [method, address] of lists) {
    // Covers one reading, the one made on arrival. `Refresh` then gets through and must bring the
    // rows.
    school.refuse(`Quorvel.${method}`, 'Not today.');
    await arrive(page, 'employee', address);
    await button(page, 'Refresh').click();
    await expect(rows(page).first()).toBeVisible();
  }
});

test('Back asks before a half-written referral is lost @phone', async ({ page }) => {
  // Gives the browser's history an earlier page, so that Back has somewhere to go.
  await arrive(page, 'headofyear', '/#!/noticeboard/list');
  await page.goto(OWN);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  const details = page.getByLabel('Details of the concern');
  await details.fill('Very quiet today');
  const question = dialog(page, 'Unsaved changes');
  // Whoever writes on after a stray Escape answers nothing.
  await page.keyboard.press('Escape');
  // The question itself holds the focus, not one of its buttons. The spaces typed next would
  // otherwise press a button and answer it.
  await expect(question).toBeFocused();
  await page.keyboard.type(' and very pale', { delay: 90 });
  await button(question, 'No').click();
  // Back must raise the same question as Escape did. After `No` the address is still that of the
  // referrals, and the text is the one from before the stray typing.
  await page.goBack();
  await button(question, 'No').click();
  await expect(details).toHaveValue('Very quiet today');
  await expect(page).toHaveURL(/childprotection/);
  // Agreeing this time closes the form but stays on the referrals: this Back is spent on the form
  // and doesn't lead to the noticeboard.
  await page.goBack();
  await button(question, 'Yes').click();
  await expect(details).toBeHidden();
  await expect(page).toHaveURL(/childprotection/);

  // The Back that was called off doesn't hide the next one.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goto(`${OWN}?page=referrals`);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  await details.fill('Very quiet again');
  await page.goBack();
  await expect(question).toBeVisible();
});

test('a referral written without a connection is saved once there is one, and only once', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/Failed to load resource/);
  const [lead] = safeguardingTeam(school.school);
  await arrive(page, 'headofyear', OWN);
  await button(page, 'New referral').click();
  // The learners must have arrived before the connection is cut, or there would be nobody to
  // choose.
  await expect(firstLearner(page)).toBeVisible();
  // Aborts every call to the school from here on, as a browser without a network would. Writing
  // the details must still be possible.
  await page.route('**/api/**', (route) => route.abort('internetdisconnected'));
  await firstLearner(page).click();
  await page.getByLabel('Details of the concern').fill('Seems worried');
  await expect(page.locator('b-toast').first()).toBeVisible();
  await page.unroute('**/api/**');
  // Chosen after the connection is back: the colleagues must be on offer now, without the form
  // being opened again.
  await choose(page, 'Refer to', `${lead.title} ${lead.surname}`);

  // Another one about the same learner has come from her phone, and is not taken for this one, which does not arrive.
  const name = await dialog(page, 'New referral').locator('p bdi').first().innerText();
  const { referrals } = safeguarding(school.school);
  // Same learner and same referrer as the one being written, but with the text of an older
  // referral. A check by names alone would mistake it for the new one.
  referrals.push({
    ...referrals[0],
    id: 'from her phone',
    learner_id: school.school.learners.find((learner) => fullName(learner) === name)!.id,
    referral_employee_id: school.school.accounts.find(({ username }) => username === 'headofyear')!.personId,
  });
  // The call doesn't reach the school, so the first `Save` ends with the message that its outcome
  // isn't known, and the form stays for another press.
  school.drop('Quorvel.ChildProtectionReferralAdd');
  await button(page, 'Save').click();
  await seeToast(page, /isn't known/);
  await pressAfterLostAnswer(page, 'Quorvel.ChildProtectionReferralAdd', button(page, 'Save'));
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // `referrals` is the school's own list and not a copy, so what was saved since shows up here.
  // One match means that the repeated presses saved once.
  expect(referrals.filter(({ texts }) => texts['details'] === 'Seems worried')).toHaveLength(1);
});

test('whoever closes the form after a lost answer finds the referral in the list @phone', async ({ page, school }) => {
  const [lead] = safeguardingTeam(school.school);
  await arrive(page, 'employee', OWN);
  // The starting count, against which the 4 at the end proves exactly one more.
  await expect(rows(page)).toHaveCount(3);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  const form = dialog(page, 'New referral');
  await choose(form, 'Refer to', `${lead.title} ${lead.surname}`);
  await form.getByLabel('Details of the concern').fill('Told me at the gate');
  await loseAnswer(page, 'Quorvel.ChildProtectionReferralAdd');
  // The list is read before and after it, and once more when the form closes.
  for (const refusal of ['Unseen.', 'No list.']) school.refuse('Quorvel.ChildProtectionReferralsFromMe', refusal);
  // The referral is saved but its answer lost, and the reading that could confirm it is refused
  // with 'No list.', so the page can't tell what happened.
  await button(form, 'Save').click();
  await seeToast(page, /isn't known/);
  await seeToast(page, 'No list.');
  // The form still counts as unsaved, hence the question. The reading made on closing is the first
  // that isn't refused, and it brings the fourth row.
  await button(form, 'Cancel').click();
  await button(dialog(page, 'Unsaved changes'), 'Yes').click();
  await expect(form).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(rows(page)).toHaveCount(4);
});

test('what is referred in a colleague’s name is not sent again unasked', async ({ page, school, expectError }) => {
  expectError(/Failed to load resource/);
  const [lead] = safeguardingTeam(school.school);
  const { title, surname } = school.school.employees[0];
  await arrive(page, 'headofyear', OWN);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  const form = dialog(page, 'New referral');
  // One's own list leaves out what is referred in another's name, so after a broken line it can't
  // show whether this referral arrived.
  await choose(form, 'Referred by', `${title} ${surname}`);
  await choose(form, 'Refer to', `${lead.title} ${lead.surname}`);
  await form.getByLabel('Details of the concern').fill('Told me at the gate');
  await pressAfterBrokenLine(school, 'Quorvel.ChildProtectionReferralAdd', button(form, 'Save'));
  await expect(form).toHaveCount(0);
});

test("the team's list is closed to a teacher, also by its address @phone", async ({ page, school }) => {
  await arrive(page, 'headofyear', MANAGE);
  await expect(button(page, 'My referrals')).toBeVisible();
  // The one button is `My referrals`. Neither export nor statuses may be offered to somebody
  // outside the team.
  await expect(page.locator('childprotection').getByRole('button')).toHaveCount(1);
  // Hiding the list isn't enough: the page must not even ask the school for referrals. The waits
  // above give it time to have done so.
  expect(school.calls.filter(({ method }) => method.includes('ChildProtection'))).toEqual([]);
  await button(page, 'My referrals').click();
  await expect(button(page, 'New referral')).toBeVisible();
});

test('a referral is made and decided on by keyboard alone', async ({ page, school }) => {
  const [lead] = safeguardingTeam(school.school);
  await arrive(page, 'employee', OWN);
  await expect(rows(page)).toHaveCount(3);
  // `allInnerTexts` doesn't wait, so the rows are counted first. The order is kept from before the
  // sorting for the comparison after the save.
  const newestFirst = await rows(page).locator('th bdi').allInnerTexts();
  await pressOn(page.locator('[uiSortButton=learner] button'));
  await pressOn(button(page, 'New referral'));
  await pressOn(firstLearner(page), 'Space');
  await chooseByKeys(page.getByRole('combobox', { name: 'Refer to' }), lead.surname);
  await typeIn(page.getByLabel('Details of the concern'), 'Came without a coat.');
  const [when, where] = [page.getByLabel('When did it happen?'), page.getByLabel('Where did it happen?')];
  await typeIn(when, 'Today');
  // An Enter that confirms a word in an input method, as for Japanese, arrives with `isComposing`
  // set. It belongs to the word and must not move on to the next field.
  await when.dispatchEvent('keydown', { key: 'Enter', keyCode: 229, isComposing: true, bubbles: true });
  await expect(when).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(where).toBeFocused();
  await expect(where).toHaveAttribute('enterkeyhint', 'next');
  // Shift+Enter goes forward as well: from the place to the action already taken, not back to the
  // time.
  await page.keyboard.press('Shift+Enter');
  await expect(page.getByLabel('Action already taken')).toBeFocused();
  // None of the Enters above may have sent the form, which would hand over a half-written
  // referral.
  expect(sent(school, 'ChildProtectionReferralAdd')).toEqual([]);
  await pressOn(button(page, 'Save'));
  await seeToast(page, 'Referral sent');
  // The new referral comes first, and the others follow in their original order, so the sorting by
  // learner no longer applies.
  await expect(rows(page).locator('th bdi')).toHaveText([/./, ...newestFirst]);

  await pressOn(button(page, 'Manage'));
  await pressOn(button(rows(page).first(), 'Show details'));
  await expect(dialog(page, 'Referral details')).toContainText('Came without a coat.');
  await pressOn(page.getByLabel('Acknowledge this referral'), 'Space');
  await pressOn(button(page, 'Save'));
  // The acknowledged row loses its mark, and the focus returns to the button that opened the
  // dialog, so that work by keyboard goes on from there.
  await expect(rows(page).first()).not.toHaveClass(/_next/);
  await expect(button(rows(page).first(), 'Show details')).toBeFocused();
});

test('the team decides, prints and exports @phone', async ({ page, school }) => {
  await arrive(page, 'employee', MANAGE);
  await expect(button(page, 'Export')).toBeDisabled();
  // Ticked from the bottom up on purpose: the export below must list the ids in the order of the
  // rows, 5 before 3. Two ticks out of five leave `Select all` undecided.
  for (const place of [2, 0]) await rows(page).nth(place).getByRole('checkbox').check();
  await expect(page.getByRole('checkbox', { name: 'Select all' })).toBeChecked({ indeterminate: true });

  await button(rows(page).first(), 'Show details').click();
  const details = dialog(page, 'Referral details');
  await choose(details, 'Status', 'Closed');
  // Whoever decides at the long form's end still reads about whom.
  await expect(details.locator('p bdi').first()).toBeInViewport();
  // The changed status alone is enough to bring up the question. After `No` the status must still
  // be set, since it is part of what is saved below.
  await page.keyboard.press('Escape');
  await button(dialog(page, 'Unsaved changes'), 'No').click();
  await details.getByLabel('Acknowledge this referral').click();
  await details.getByLabel('Action to take').fill('Ring home');
  expect(await downloadOf(page, () => button(details, 'Print').click())).toMatch(/^childprotection/);
  await refused(page, school, 'ChildProtectionReferralUpdate', () => button(details, 'Save').click());
  // Counted before the successful save, so that the poll below proves a new `Status` call after
  // the decision.
  const reports = sent(school, 'Status').length;
  // A colleague has written why, while this dialog stood open.
  findById(safeguarding(school.school).referrals, '5')!.texts['decision_reason'] = 'No coat at home';
  await button(details, 'Save').click();
  await expect(rows(page).first()).toContainText('Closed');
  await expect.poll(() => sent(school, 'Status').length).toBeGreaterThan(reports);
  // The second update, after the refused one. It carries the colleague's reason although nobody
  // typed it here, so saving must not overwrite it with the blank from when the dialog was opened.
  expect(sent(school, 'ChildProtectionReferralUpdate')[1]).toEqual({
    id: '5',
    status_id: '3',
    acknowledged: true,
    decision_description: 'Ring home',
    decision_reason: 'No coat at home',
  });

  // The ticks have to survive the refusal, as the next `Export` relies on them. Once an export
  // succeeds they are cleared and the button is disabled again.
  await refused(page, school, 'ChildProtectionReferralsLog', () => button(page, 'Export').click());
  expect(await downloadOf(page, () => button(page, 'Export').click())).toBe('Referral log.pdf');
  expect(sent(school, 'ChildProtectionReferralsLog')[1]).toEqual({ referral_ids: ['5', '3'] });
  await expect(button(page, 'Export')).toBeDisabled();
  await expect(rows(page).getByRole('checkbox', { checked: true })).toHaveCount(0);
});

test('the referrals show without the names of colleagues, and a decision is not dropped unasked', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', OWN);
  // The names fail to load, but the five referrals must show regardless.
  await refused(page, school, 'Employees', () => button(page, 'Manage').click());
  await expect(rows(page)).toHaveCount(5);
  await button(rows(page).first(), 'Show details').click();
  const tick = page.getByLabel('Acknowledge this referral');
  // A single tick makes the dialog unsaved. Escape therefore asks first, and declining leaves the
  // tick in place.
  await tick.click();
  await page.keyboard.press('Escape');
  await button(dialog(page, 'Unsaved changes'), 'No').click();
  await expect(tick).toBeChecked();
});

test('the team sorts, exports and prints by keyboard', async ({ page, school }) => {
  await arrive(page, 'employee', MANAGE);
  await expect(rows(page)).toHaveCount(5);
  await pressOn(page.getByRole('checkbox', { name: 'Select all' }), 'Space');
  // Turns the list round to oldest first. The exported ids follow it from 1 to 5, and the first
  // row that is opened and printed below is referral 1.
  await pressOn(page.locator('[uiSortButton=created] button'));
  await downloadOf(page, () => pressOn(button(page, 'Export')));
  expect(sent(school, 'ChildProtectionReferralsLog')).toEqual([{ referral_ids: ['1', '2', '3', '4', '5'] }]);
  await pressOn(button(rows(page).first(), 'Show details'));
  await refused(page, school, 'ChildProtectionReferralPDF', () => pressOn(button(page, 'Print')));
  await downloadOf(page, () => pressOn(button(page, 'Print')));
  expect(sent(school, 'ChildProtectionReferralPDF')[1]).toEqual({ id: '1' });
});

test('the team keeps the statuses, by keyboard @phone', async ({ page, school }) => {
  await arrive(page, 'employee', MANAGE);
  await expect(rows(page).last()).toContainText('Closed');
  await pressOn(button(page, 'Manage statuses'));
  await typeIn(page.getByLabel('Status name'), 'Waiting');
  await refused(page, school, 'ChildProtectionReferralStatusAdd', () => pressOn(button(page, 'Add status')));
  // Must be set up after the refused attempt, so that it meets the second press: the status is
  // then saved while the page gets no answer.
  await loseAnswer(page, 'Quorvel.ChildProtectionReferralStatusAdd');
  await button(page, 'Add status').click();
  const statuses = page.locator('b-manage-statuses li');
  // Whoever closes the dialog now, and looks, finds it there.
  await expect(statuses).toHaveText([/Keeping/, /Talking/, /Closed/, /Waiting/]);
  await seeToast(page, /isn't known/);
  // The status is already there, so this press must recognise it and not add a second 'Waiting'.
  // The emptied field shows that it is taken as done.
  await button(page, 'Add status').click();
  await expect(statuses).toHaveText([/Keeping/, /Talking/, /Closed/, /Waiting/]);
  await expect(page.getByLabel('Status name')).toHaveValue('');
  // Spaces alone count as an empty name and must not be sent.
  await typeIn(page.getByLabel('Status name'), '  ');
  await pressOn(button(page, 'Add status'));
  await seeToast(page, 'Please fill in all the required fields.');
  // Four presses, two calls: the refused one and the one whose answer was lost. The third found
  // the status present, and the fourth had no name.
  expect(sent(school, 'ChildProtectionReferralStatusAdd')).toHaveLength(2);

  await pressOn(button(page, 'Delete status: Closed'));
  await refused(page, school, 'ChildProtectionReferralStatusDelete', () => pressOn(button(page, 'Yes')));
  await expect(statuses).toHaveCount(4);
  // A lost answer needs no further press here, unlike when adding: the status disappears from the
  // dialog and from the row that had it.
  await loseAnswer(page, 'Quorvel.ChildProtectionReferralStatusDelete');
  await pressOn(button(page, 'Yes'));
  await expect(statuses).toHaveText([/Keeping/, /Talking/, /Waiting/]);
  await expect(rows(page).last()).not.toContainText('Closed');
  // The pressed delete button is gone along with its status, so the focus has to move to the list.
  await expect(page.locator('b-manage-statuses ul')).toBeFocused();
});

test('the demo opens the referral that was tapped, and refuses to print it', async ({ page }) => {
  await openDemo(page, 'Teacher', MANAGE);
  await button(rows(page).nth(1), 'Show details').click();
  await expect(dialog(page, 'Referral details')).toContainText('without lunch');
  await button(page, 'Print').click();
  // The demo declines to print with a message, but the dialog must stay usable, as `Save` then
  // closes it.
  await seeToast(page, /demo/i);
  await button(page, 'Save').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('the demo takes a referral, an export and a change of statuses @phone', async ({ page, school }) => {
  const [lead] = safeguardingTeam(school.school);
  await openDemo(page, 'Teacher', OWN);
  await button(page, 'New referral').click();
  await firstLearner(page).click();
  await page.getByLabel('Details of the concern').fill('Seems tired');
  await choose(page, 'Refer to', `${lead.title} ${lead.surname}`);
  await button(page, 'Save').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The address changes only after the `#`, so the page isn't loaded again and the demo keeps
  // running.
  await page.goto(MANAGE);
  await rows(page).first().getByRole('checkbox').check();
  expect(await downloadOf(page, () => button(page, 'Export').click())).toBe('Referral log.pdf');
  await button(page, 'Manage statuses').click();
  await page.getByLabel('Status name').fill('Waiting');
  await button(page, 'Add status').click();
  await button(page, 'Delete status: Closed').click();
  await button(page, 'Yes').click();
  // The new status is in and the deleted one out, this time with neither a refusal nor a lost
  // answer on the way.
  await expect(page.locator('b-manage-statuses li')).toHaveText([/Keeping/, /Talking/, /Waiting/]);
});
