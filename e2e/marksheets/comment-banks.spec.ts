/*
 * Drives the pages on which staff manage comment banks and their areas, and checks both what is
 * shown and what the school was sent. Refused, lost and delayed answers are arranged on the school
 * or the page before the step that meets them. Where two people work at once, a second page
 * arrives as a colleague, and the order of their saves decides who is asked. Typed text has to
 * outlive failed reads, refused saves and deletions by others.
 */
import { fullName } from '../../demo-school/school.ts';
import { choose } from '../choose.ts';
import { arrive, expect, loseAnswer, test } from '../journey.ts';
import { pressAfterLostAnswer, pressAndAgree, seeToast } from '../parts.ts';
import { button, chooseArea, ownMarksheet, sentTo } from './marksheet-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('comments, variables and areas are managed, and nothing typed is lost', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/marksheets/selections');
  await page.getByRole('link', { name: 'Edit comment bank' }).click();
  // The lists fit a window that is low, or enlarged.
  await page.setViewportSize({ width: 844, height: 390 });
  await chooseArea(page);
  await page.setViewportSize({ width: 1280, height: 800 });
  const entries = page.locator('f-comment-bank');
  // This text stays unsaved on purpose: later steps check that it survives adding, removing and a
  // refused change of year, and it is why leaving for the areas brings up a question.
  await entries.first().getByRole('textbox').fill('Not saved yet');
  await button(page, 'Add another').click();
  await expect(entries).toHaveCount(5);
  await entries.last().getByRole('textbox').fill(' Well done, ');
  await entries.last().getByRole('button', { name: 'Add variables' }).click();
  await button(page, 'First name').click();
  const add = 'Quorvel.MarksheetCommentBankCommentAdd';
  // The refusal must be in place before Save is pressed. It meets the first attempt, and the entry
  // has to keep its text for the next one.
  school.refuse(add, 'The bank is closed.');
  await entries.last().getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('The bank is closed.')).toBeVisible();
  await pressAfterLostAnswer(page, 'Quorvel.MarksheetCommentBankCommentAdd', button(entries.last(), 'Save'));
  // Index 0 is the refused request, so index 1 is the next attempt. ' Well done, ' followed by the
  // variable is sent as 'Well done, {forename}': the blank in front goes, the one before the
  // variable stays.
  await expect
    .poll(() => sentTo(school, add)[1])
    .toMatchObject({ comment: 'Well done, {forename}', year_id: '7', subject_id: '1', area_id: '2' });
  // The text is read while the entry still exists, as the question about removing it is checked
  // against it. Five entries then become four.
  const text = await entries.nth(1).getByRole('textbox').inputValue();
  await pressAndAgree(entries.nth(1).getByRole('button', { name: 'Remove' }), text);
  await expect(entries).toHaveCount(4);
  await expect(entries.first().getByRole('textbox')).toHaveValue('Not saved yet');

  // The refusal waits through the first choice, which is answered with No and reads nothing. It
  // meets the read that follows Yes, and then both the old year and the unsaved text have to stay.
  school.refuse('Quorvel.MarksheetCommentBank', 'Not now.');
  await choose(page, 'Year', 'Year 8');
  await button(page, 'No').click();
  await expect(page.locator('bank-selects')).toContainText('Year 7');
  await choose(page, 'Year', 'Year 8');
  await button(page, 'Yes').click();
  await expect(page.getByText('Not now.')).toBeVisible();
  await expect(page.locator('bank-selects')).toContainText('Year 7');
  await expect(entries.first().getByRole('textbox')).toHaveValue('Not saved yet');

  await button(page, 'Manage areas').press('Enter');
  // Agrees to leave the bank although 'Not saved yet' is still waiting there.
  await button(page, 'Yes').click();
  await button(page, 'Add').click();
  await page.getByRole('textbox', { name: 'Name' }).fill(' Reading ');
  school.refuse('Quorvel.MarksheetCommentBankCommentAreaAdd', 'No more areas.');
  await page.keyboard.press('Enter');
  await expect(page.getByText('No more areas.')).toBeVisible();
  // The dialog for the new area lies on top of others, so the last one holds the right Save
  // button.
  const save = button(page.getByRole('dialog').last(), 'Save');
  await pressAfterLostAnswer(page, 'Quorvel.MarksheetCommentBankCommentAreaAdd', save);
  await button(page, 'Edit: Reading').click();
  await page.getByRole('textbox', { name: 'Name' }).fill('Writing');
  await page.keyboard.press('Enter');
  await button(page, 'Remove: Writing').click();
  await button(page, 'Yes').click();
  // Reading was added, renamed to Writing and removed, so the three areas from before are left. A
  // second copy made by the repeated save would show here as a fourth row.
  await expect(page.locator('t-manage-areas tbody tr')).toHaveCount(3);
  await expect(entries).toHaveCount(0);
});

test('a new comment can be corrected and removed though the list with its id has not come', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', '/#!/marksheets/comment-banks');
  await chooseArea(page);
  const entries = page.locator('f-comment-bank');
  // This stands for whichever entry is last at the time of use, so after each addition it means
  // the new one.
  const added = entries.last();
  await expect(entries).toHaveCount(4);
  // Adds a comment while the reads of the list before and after it both fail. Both messages are
  // awaited, so neither refusal is left over for a later read.
  const add = async (text: string) => {
    await button(page, 'Add another').click();
    await added.getByRole('textbox').fill(text);
    // It is read before and after the addition.
    for (const refusal of ['Not now.', 'Not yet.']) school.refuse('Quorvel.MarksheetCommentBank', refusal);
    await button(added, 'Save').click();
    for (const refusal of ['Not now.', 'Not yet.']) await seeToast(page, refusal);
  };
  await add('Well doen');
  // Corrects the entry just saved, although no list has yet been read that contains it. 'Updated'
  // shows that it was changed and not added a second time.
  await added.getByRole('textbox').fill('Well done');
  await button(added, 'Save').click();
  await seeToast(page, 'Updated');
  await add('For another year');
  await pressAndAgree(button(added, 'Remove: For another year'), 'For another year');
  await seeToast(page, 'Removed');
  await page.reload();
  await chooseArea(page);
  // Four comments at the start, two added and one removed make five, now read afresh from the
  // school.
  await expect(entries).toHaveCount(5);
  await expect(added.getByRole('textbox')).toHaveValue('Well done');
});

test('Enter saves at once what a slow device has not drawn yet', async ({ page }) => {
  await arrive(page, 'employee', '/#!/marksheets/comment-banks');
  await button(page, 'Manage areas').click();
  await button(page, 'Edit: Progress').click();
  const name = page.getByRole('textbox', { name: 'Name' });
  await name.focus();
  // The listener has to exist before the script runs, or the message could pass unheard.
  const typed = page.waitForEvent('console', (message) => message.text() === 'typed');
  // Not awaited here, because the script keeps the page busy for a second. It sets the value,
  // fires the input event and then spins, so the page can't draw between the typing and the Enter
  // that follows.
  const typing = name.evaluate((field: HTMLInputElement) => {
    field.value = 'Writing';
    field.dispatchEvent(new Event('input', { bubbles: true }));
    console.info('typed');
    const end = performance.now() + 1000;
    while (performance.now() < end);
  });
  // The message arrives while the loop still runs. Enter is therefore sent to a page that is
  // stuck, and only then is the end of the script awaited.
  await typed;
  await page.keyboard.press('Enter');
  await typing;
  await expect(button(page, 'Remove: Writing')).toBeVisible();
});

test("a colleague's newer comment is replaced only after a question", async ({ page, school, alsoArrive }) => {
  const address = '/#!/marksheets/comment-banks';
  const colleague = await alsoArrive('employee', address);
  await arrive(page, 'employee', address);
  // Both type before either saves, so both start from the same stored comment and the later save
  // meets a newer one.
  for (const [one, text] of [
    [page, 'Mine'],
    [colleague, 'Theirs'],
  ] as const) {
    await chooseArea(one);
    await one.locator('f-comment-bank textarea').first().fill(text);
  }
  await button(colleague, 'Save').first().click();
  await expect(colleague.locator('b-toast')).toContainText('Updated');
  // Each answer needs its own press of Save. No leaves the colleague's comment stored and 'Mine'
  // in the field, so the second round meets the same question and Yes replaces it.
  for (const answer of ['No', 'Yes']) {
    await button(page, 'Save').first().click();
    await expect(page.getByRole('dialog')).toContainText('Comment (Theirs)');
    await button(page, answer).click();
    await expect(page.locator('f-comment-bank textarea').first()).toHaveValue('Mine');
  }
  const update = 'Quorvel.MarksheetCommentBankCommentUpdate';
  // Exactly two updates went out, though this page pressed Save twice: the round answered with No
  // sent nothing.
  await expect.poll(() => sentTo(school, update).map(({ comment }) => comment)).toEqual(['Theirs', 'Mine']);

  for (const [one, name] of [
    [page, 'Next steps'],
    [colleague, 'Targets'],
  ] as const) {
    await button(one, 'Manage areas').click();
    await button(one, 'Edit: Progress').click();
    await one.getByRole('textbox', { name: 'Name' }).fill(name);
    // Enter is pressed further down without touching the field again, so the typed name must have
    // reached the form by then.
    await expect(button(one.getByRole('dialog', { name: 'Edit area' }), 'Save')).toBeEnabled();
  }
  // The colleague goes first again, so that the other page's name for the area is the one that has
  // to ask.
  await colleague.keyboard.press('Enter');
  await expect(button(colleague, 'Edit: Targets')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog').last()).toContainText('Name (Targets)');
  await button(page, 'Yes').click();
  await expect(button(page, 'Edit: Next steps')).toBeVisible();
});

test('what a colleague has deleted leaves the lists, and what was typed into it stays', async ({
  page,
  school,
  alsoArrive,
}) => {
  const address = '/#!/marksheets/comment-banks';
  const colleague = await alsoArrive('employee', address);
  await arrive(page, 'employee', address);
  for (const one of [page, colleague]) await chooseArea(one);
  const entries = page.locator('f-comment-bank');
  // Reads what the fields hold at the moment of the call, typed text included, in the order shown.
  const texts = () =>
    entries.getByRole('textbox').evaluateAll((fields: HTMLTextAreaElement[]) => fields.map(({ value }) => value));
  const [first, second, third, last] = await texts();
  await entries.first().getByRole('textbox').fill('Mine');
  // The colleague deletes the first comment, into which this page has typed, and the second, which
  // it has left alone.
  for (const text of [first, second]) await pressAndAgree(button(colleague, `Remove: ${text}`), text);
  // This page still shows the second comment, and trying to remove it brings out that it has gone.
  // The list then holds the third, the last and, at its end, 'Mine', whose stored comment no
  // longer exists.
  await pressAndAgree(button(page, `Remove: ${second}`), second);
  await expect(page.getByText('This comment is no longer there.')).toBeVisible();
  await expect.poll(texts).toEqual([third, last, 'Mine']);
  // With its old comment gone, the text is sent as an addition and not as an update.
  await button(entries.last(), 'Save').click();
  await expect
    .poll(() => sentTo(school, 'Quorvel.MarksheetCommentBankCommentAdd'))
    .toMatchObject([{ comment: 'Mine', area_id: '2' }]);

  await button(page, 'Manage areas').click();
  // The deletion's answer gets lost on the way back. The list must still end up without the area:
  // three rows become two.
  await loseAnswer(page, 'Quorvel.MarksheetCommentBankCommentAreaDelete');
  await button(page, 'Remove: Working habits').click();
  await button(page, 'Yes').click();
  await expect(page.locator('t-manage-areas tbody tr')).toHaveCount(2);
});

test('a colleague’s marksheets open for all staff; the list of all teachers needs a right', async ({
  page,
  school,
}) => {
  const { employees, classes } = school.school;
  const colleague = employees[3];
  await arrive(page, 'employee', ownMarksheet(school.school).list);
  const ownLearners = page.locator('l-marksheets-learners').getByRole('link');
  await expect(ownLearners.first()).toBeVisible();
  // The delay keeps the loader on screen long enough to see that one's own learners don't stand
  // under the colleague's name meanwhile.
  school.delay('Quorvel.Marksheets', 1000);
  await page.locator('pr-teacher').getByRole('combobox').fill(fullName(employees[4]));
  await page.getByRole('option', { name: fullName(employees[4]) }).click();
  await expect(page.locator('b-marksheets b-loader')).toBeVisible();
  await expect(ownLearners.first()).toBeHidden();
  await expect(page).toHaveURL(/selections$/);
  // An array in toMatchObject must have the same length, so this is also the only such request so
  // far.
  expect(sentTo(school, 'Quorvel.Marksheets')).toMatchObject([{ employee_id: employees[4].id }]);
  // The refused list must not stick: pressing the same link again asks anew and brings the names.
  school.refuse('Quorvel.Employees', 'No staff list.');
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await expect(page.getByText('No staff list.')).toBeVisible();
  await page.getByRole('link', { name: 'Change teacher' }).click();
  await page.getByRole('link', { name: fullName(colleague) }).click();
  await page.getByRole('link', { name: classes.find(({ teacherId }) => teacherId === colleague.id)!.name }).click();
  await expect(page.locator('l-marksheet')).toBeVisible();

  await arrive(page, 'headofyear', '/#!/marksheets/selections');
  await page.locator('pr-teacher').getByRole('combobox').fill(fullName(colleague));
  await page.getByRole('option', { name: fullName(colleague) }).click();
  await expect(page.locator('pr-teacher .teacher')).toHaveText(fullName(colleague));
  // The requests of the first half are still recorded, so only the last one belongs to this
  // person.
  expect(sentTo(school, 'Quorvel.Marksheets').at(-1)).toMatchObject({ employee_id: colleague.id });
  await expect(page.getByRole('link', { name: /Change teacher|Edit comment bank/ })).toHaveCount(0);
});
