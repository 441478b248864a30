import { readFile } from 'node:fs/promises';
import { questionnairesOf } from '../../demo-school/answers/form-records.ts';
import { findById, fullName } from '../../demo-school/school.ts';
import { barriers } from '../barriers.ts';
import { choose } from '../choose.ts';
import { arrive, expect, homeMenu, loseAnswer, test } from '../journey.ts';
import { pressOn, switchByKeys } from '../keyboard.ts';
import { STAFF, TRIP, button, dialog, row, rows, seeToast, sent } from './forms-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a parent answers for one child through a refusal and a failed reload, and reads it back @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'parent', '/#!/forms/list');
  const amara = row(page, 'Photographs').filter({ hasText: 'Amara Osei' });
  const form = dialog(page, 'Form');
  await amara.getByRole('button').click();
  await button(form, 'Send').click();
  await seeToast(page, 'required fields');
  await choose(form, 'May we show your child in the newsletter?', 'No');
  expect(await barriers(page)).toEqual([]);
  school.refuse('Quorvel.FormSubmit', 'Not today');
  await button(form, 'Send').click();
  await seeToast(page, 'Not today');
  school.refuse('Quorvel.Forms', 'No list now');
  school.delay('Quorvel.FormSubmit', 300);
  await button(form, 'Send').dblclick();
  await seeToast(page, 'No list now');
  await expect(form).toHaveCount(0);
  await expect(row(page, 'Photographs')).toHaveText([/No answer yet/, /Answered/, /No answer yet/]);
  const answer = {
    form_id: 2,
    learner_id: Number(school.school.parents[0].learnerIds[1]),
    fields: [{ id: 1, value: 'No' }],
  };
  expect(sent(school, 'FormSubmit')).toEqual([answer, answer]);
  await amara.getByRole('button').click();
  await expect(page.locator('.answer')).toHaveText(['No']);
  await expect(button(page, 'Delete')).toHaveCount(0);
  await page.keyboard.press('Escape');

  // The school may name the respondents to the sender alone.
  const fields = [{ id: 1, type: 'text', label: 'May we?', response: 'No' }];
  school.answer('Quorvel.Form', { jsonrpc: '2.0', result: { success: true, form: { id: 2, fields } } });
  await amara.getByRole('button').click();
  await expect(page.locator('.answer')).toHaveText(['No']);
});

test('answers that arrived by a try without an answer are not refused at the next one', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/forms/list');
  await row(page, 'Photographs').filter({ hasText: 'Amara Osei' }).getByRole('button').click();
  await choose(page, 'May we show your child in the newsletter?', 'No');
  await loseAnswer(page, 'Quorvel.FormSubmit');
  school.refuse('Quorvel.Forms', 'No list now');
  await button(page, 'Send').click();
  await seeToast(page, 'Unknown error');
  await seeToast(page, 'No list now');
  await button(page, 'Send').click();
  await expect(dialog(page, 'Form')).toHaveCount(0);
  await expect(page.locator('b-toast')).toHaveText([/Done/]);
});

test('whoever has sent no form is led to the one that waits for an answer @phone', async ({ page, school }) => {
  for (const form of questionnairesOf(school.school)) form.ownerId = 'somebody else';
  await arrive(page, 'employee', STAFF);
  const nothing = page.locator('ui-empty');
  await expect(nothing).toContainText('Waiting under "For me": 1');
  await button(nothing, 'For me').click();
  await expect(rows(page).filter({ hasText: 'No answer yet' })).toHaveCount(1);
});

test('staff who are parents are led to the form that waits for an answer about their child', async ({
  page,
  school,
}) => {
  const [id] = school.school.parents.find(({ employeeId }) => employeeId)!.learnerIds;
  const forms = questionnairesOf(school.school);
  for (const { respondents } of forms) respondents.length = 0;
  forms[1].respondents.push({ id, submitted: null, response: [] });
  await arrive(page, 'staffparent', STAFF);
  const nothing = page.locator('ui-empty');
  await expect(nothing).toContainText('Waiting under "Children": 1');
  await button(nothing, 'Children').click();
  await expect(rows(page)).toHaveText([/Photographs.*No answer yet/s]);
});

test('Enter in an answer sends nothing yet, and a form says whose it is', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/forms/list');
  const trip = row(page, TRIP).filter({ hasText: 'No answer yet' });
  const child = await trip.getByRole('cell').first().innerText();
  school.refuse('Quorvel.Form', 'Not today');
  await trip.getByRole('button').click();
  await seeToast(page, 'Not today');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await trip.getByRole('button').click();
  const form = dialog(page, 'Form');
  await expect(form).toContainText(child);
  await choose(form, 'Will your child bring lunch?', 'Own packed lunch');
  await form.getByLabel('Where can we write to you').fill('ama@example.org');
  for (const key of ['Enter', 'Shift+Enter', 'Control+Enter']) await page.keyboard.press(key);
  await form.getByLabel('Is there anything').fill('No nuts');
  // What was written as an answer to the old question is none to the new one.
  questionnairesOf(school.school)[0].fields.find(({ label }) => label?.startsWith('Is there anything'))!.label =
    'May your child swim?';
  await button(form, 'Send').click();
  await seeToast(page, 'has changed this form');
  expect(sent(school, 'FormSubmit')).toEqual([]);
  await expect(form.getByLabel('Where can we write to you')).toHaveValue('ama@example.org');
  await expect(form.getByLabel('May your child swim?')).toHaveValue('');
  await page.keyboard.press('Escape');
  await button(page, 'No').click();
  await form.getByLabel('May your child swim?').fill('Yes');
  // The school takes no answers twice, so the first press must be enough.
  await loseAnswer(page, 'Quorvel.FormSubmit');
  await button(form, 'Send').click();
  await expect(form).toHaveCount(0);
  expect(sent(school, 'FormSubmit')).toMatchObject([{ fields: [{}, {}, { value: 'Yes' }] }]);
});

for (const [account, address, name, question, option, shown] of [
  ['learner', '/#!/forms/list', 'Project week', 'Which workshop would you like?', 'Cooking', []],
  [
    'employee',
    `${STAFF}?page=personal`,
    'The new timetable',
    'How does the new timetable suit you?',
    'Worse',
    ['Worse', 'So so'],
  ],
] as const) {
  test(`the ${account} fills in a form and opens it again @phone`, async ({ page }) => {
    await arrive(page, account, address);
    await button(page, name).press('Enter');
    await choose(page, question, option);
    await page.locator('f-quiz textarea').pressSequentially(' So so ');
    await button(page, 'Send').press('Enter');
    await expect(row(page, name)).toContainText('Answered');
    await button(page, name).press('Enter');
    await expect(dialog(page, 'View form')).toContainText(question);
    await expect(page.locator('.answer')).toHaveText([...shown]);
    await expect(button(page, 'Export')).toHaveCount(0);
  });
}

test('a parent who works at the school reads a child’s answers as a parent', async ({ page, school }) => {
  const [id] = school.school.parents.find(({ employeeId }) => employeeId)!.learnerIds;
  const response = [{ field_id: 1, value: 'Yes' }];
  questionnairesOf(school.school)[1].respondents.push({ id, submitted: '2026-11-09 10:00:00', response });
  await arrive(page, 'staffparent', '/#!/forms/list');
  await button(page, 'Photographs in the newsletter').click();
  await expect(page.locator('.answer')).toHaveText(['Yes']);
  await expect(page.locator('f-view-forms button')).toHaveText(['Close']);
});

test('staff step through the answers, take one back, export them and write to the others @phone', async ({
  page,
  school,
}) => {
  const { respondents } = questionnairesOf(school.school)[0];
  const answered = respondents.filter(({ submitted }) => submitted);
  const waiting = respondents.filter(({ submitted }) => !submitted).map(({ id }) => id);
  const second = findById(school.school.learners, answered[1].id)!;
  await arrive(page, 'employee', STAFF);
  const view = dialog(page, 'View form');
  school.refuse('Quorvel.Contacts', 'No contacts now');
  await row(page, TRIP).getByRole('button').click();
  await seeToast(page, 'No contacts now');
  await expect(view).toHaveCount(0);

  await button(row(page, TRIP), `View (${answered.length})`).click();
  await choose(view, 'Learner', fullName(second));
  await expect(view).toContainText(answered[1].response[1].value);
  expect(await barriers(page)).toEqual([]);
  await button(view, 'Delete').click();
  await expect(page.getByText(`Take back the answers of ${fullName(second)}?`)).toBeVisible();
  school.refuse('Quorvel.FormReactivate', 'Not today');
  await button(page, 'Yes').click();
  await seeToast(page, 'Not today');
  await button(page, 'Yes').click();
  await expect(page.locator('t-teacher-forms')).toContainText(`View (${answered.length - 1})`);
  expect(sent(school, 'FormReactivate')[1]).toEqual({ form_id: 1, learner_id: Number(second.id) });

  const download = page.waitForEvent('download');
  await button(view, 'Export').click();
  const lines = (await readFile(await (await download).path(), 'utf8')).trim().split('\r\n');
  expect(lines).toHaveLength(respondents.length + 5);
  expect(lines.at(-1)).toMatch(
    new RegExp(`^"${second.surname}","${second.forename}",.*"Current","M.*"-","-","-","-"$`),
  );

  const [late, ...others] = waiting;
  Object.assign(findById(respondents, late)!, { submitted: '2026-11-09 10:00:00' });
  await button(view, 'Remind the others').click();
  await expect(dialog(page, 'Choose recipients')).toBeVisible();
  await expect(page).toHaveURL(/communicator/);
  const asked = () => sent(school, 'Contacts').flatMap(({ learner_ids }) => (learner_ids ? [learner_ids] : []));
  await expect.poll(() => asked().at(-1)).toEqual([...others, second.id]);
});

test('where both parents have answered, staff see whose answers they take back', async ({ page, school }) => {
  const { respondents } = questionnairesOf(school.school)[0];
  const first = respondents.find(({ submitted }) => submitted)!;
  const child = findById(school.school.learners, first.id)!;
  const [one, other] = school.school.parents.filter(({ learnerIds }) => learnerIds.includes(child.id));
  first.parentId = one.id;
  respondents.push({ ...first, parentId: other.id });
  await arrive(page, 'employee', STAFF);
  await button(row(page, TRIP), /^View/).click();
  const view = dialog(page, 'View form');
  const name = new RegExp(`${fullName(child)} / .*${fullName(one)}`);
  await expect(view).toContainText(name);
  await button(view, 'Delete').click();
  await expect(page.getByText(/^Take back the answers of/)).toHaveText(name);
  // The school takes back both.
  respondents.pop();
  await loseAnswer(page, 'Quorvel.FormReactivate');
  await button(page, 'Yes').click();
  await expect(view).not.toContainText(fullName(child));
});

test('whoever comes after the other parent reads in the list that the form is answered', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/forms/list');
  const waiting = row(page, 'Photographs').filter({ hasText: 'Amara Osei' });
  await waiting.getByRole('button').click();
  await choose(page, 'May we show your child in the newsletter?', 'No');
  const own = findById(questionnairesOf(school.school)[1].respondents, school.school.parents[0].learnerIds[1])!;
  own.submitted = '2026-11-09 08:20:00';
  await button(page, 'Send').click();
  await seeToast(page, 'answered already');
  const behind = page.locator('t-parent-forms tr', { hasText: 'Photographs' }).filter({ hasText: 'Amara Osei' });
  await expect(behind).toContainText('Answered');
});

test('a list that stood open over night shows the form that opens in the morning', async ({ page, school }) => {
  const setClock = async (time: Date) => {
    school.clock = time;
    await page.clock.setSystemTime(time);
  };
  await setClock(new Date(2026, 10, 9, 23, 55));
  const photographs = questionnairesOf(school.school)[1];
  photographs.available_date = '2026-11-10 00:00:00';
  await arrive(page, 'parent', '/#!/forms/list');
  await expect(row(page, TRIP)).not.toHaveCount(0);
  await expect(row(page, photographs.subject)).toHaveCount(0);
  await setClock(new Date(2026, 10, 10, 0, 5));
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(row(page, photographs.subject)).not.toHaveCount(0);
});

test('staff look at a colleague’s lists and come back to their own', async ({ page, school }) => {
  const [own, colleague] = school.school.employees.map(fullName);
  await arrive(page, 'employee', STAFF);
  await button(page, 'Form').click();
  await expect(rows(page)).toHaveText([/Photographs/, /Project/, /The new/, /Trip/]);
  await switchByKeys(page, own, colleague);
  await expect(rows(page)).toHaveText([/Training day/, /Activities afternoon/]);
  await button(page, 'Archived').click();
  await expect(page.getByText('There are no forms here.')).toBeVisible();
  await switchByKeys(page, colleague, own);
  await expect(rows(page)).toHaveText([/Theatre visit/]);
  expect(sent(school, 'Forms').at(-1)).toEqual({ for: 'owner', archived_only: true });

  await button(page, 'For me').click();
  await expect(row(page, 'Training day')).toContainText('Answered');
  school.delay('Quorvel.Forms', 1000);
  await switchByKeys(page, own, colleague);
  await expect(rows(page)).toHaveCount(0);
  // The tab that is open already.
  await button(page, 'For me').click();
  await button(page, 'Training day').click();
  await expect(dialog(page, 'View form')).toContainText(colleague);
  await page.keyboard.press('Escape');
  const answers = questionnairesOf(school.school)[3].respondents;
  answers[1].submitted = null;
  await button(page, 'Active').click();
  await button(page, 'For me').click();
  await button(page, 'The new timetable').click();
  await expect(dialog(page, 'Form')).toContainText(colleague);
  await choose(page, 'How does the new timetable suit you?', 'Better');
  await button(page, 'Send').click();
  await seeToast(page, 'Done');
  await expect(row(page, 'The new timetable')).toContainText('Answered');
  const employee_id = Number(school.school.employees[1].id);
  expect(sent(school, 'FormSubmit')).toMatchObject([{ employee_id }]);
  expect(sent(school, 'Forms').at(-1)).toMatchObject({ employee_personal: true, employee_id: expect.anything() });
});

for (const [role, address, answered, shown, open, question, option] of [
  [
    'Teacher',
    `${STAFF}?page=personal`,
    'Training day',
    'Which session',
    'The new timetable',
    'How does the new timetable suit you?',
    'Worse',
  ],
  [
    'Parent',
    '/#!/forms/list',
    TRIP,
    'Will your child bring lunch?',
    'Photographs in the newsletter',
    'May we show your child in the newsletter?',
    'No',
  ],
  [
    'Student',
    '/#!/forms/list',
    'Activities afternoon',
    'Which workshop',
    'Project week',
    'Which workshop would you like?',
    'Cooking',
  ],
]) {
  test(`the ${role} demo shows an answered form, and keeps what it cannot save`, async ({ page }) => {
    await page.goto('/#!/demo');
    await button(page, `${role} demo`).click();
    await expect(homeMenu(page)).toBeVisible();
    await page.goto(address);
    await button(page, answered).first().click();
    await expect(dialog(page, 'View form')).toContainText(shown);
    await page.keyboard.press('Escape');
    await button(page, open).first().click();
    await choose(page, question, option);
    await button(page, 'Send').click();
    await expect(page.locator('b-toast')).toContainText(/demo/i);
    await expect(page.locator('f-quiz')).toContainText(option);
  });
}

test('Back takes the answers, their question and a form to fill in away with their page', async ({ page }) => {
  await arrive(page, 'employee', `${STAFF}?page=archived`);
  await pressOn(button(page, 'For me'));
  await expect(page.locator('t-personal-forms')).toBeVisible();
  await pressOn(button(page, 'Active'));
  await pressOn(button(row(page, TRIP), /^View/));
  await pressOn(button(dialog(page, 'View form'), 'Delete'));
  await expect(button(page, 'Yes')).toBeVisible();
  for (const left of [1, 0]) {
    await page.goBack();
    await expect(page.getByRole('dialog')).toHaveCount(left);
  }
  await page.goBack();
  await pressOn(button(page.locator('t-personal-forms'), 'The new timetable'));
  await expect(page.locator('f-quiz')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
