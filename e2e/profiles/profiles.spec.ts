/*
 * Follows a teacher who writes report comments, by typing and from a comment bank, and who may
 * leave before saving. Each test starts on the list of sessions as an employee, and openEntry goes
 * on to the form of one learner. There the tests watch when Save can be pressed, what is sent, and
 * which moves bring a question about unsaved text. The first test is one long path in which each
 * step needs the text and the browser history left by the step before.
 */
import { type Page, arrive, expect, test } from '../journey.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test.beforeEach(async ({ page }) => {
  // A phone that starts on these pages is sent home.
  await arrive(page, 'employee');
  await page.goto('/#!/profiles/sessions');
});

const save = (page: Page) => page.locator('b-profiles .action-bar').getByRole('button', { name: 'Save' });

/** Opens the first learner of the first group. */
async function openEntry(page: Page, session: string): Promise<void> {
  await page.getByRole('link', { name: session }).click();
  await page.locator('l-profiles-groups').getByRole('link').first().click();
  await page.locator('l-learners').getByRole('link').first().click();
}

test('a teacher writes comments from the bank within the limit, and is asked before losing them @phone', async ({
  page,
  school,
}) => {
  await openEntry(page, 'Autumn reports');
  const next = page.getByRole('textbox', { name: 'Next steps' });
  // Nothing has been changed yet, so there is nothing to save.
  await expect(save(page)).toBeDisabled();
  // Sixty-one words, one over the limit of 60; the blank at the end does not make another. Save
  // can still be pressed, and answers with the reason instead of writing.
  await next.fill('word '.repeat(61));
  await expect(page.getByText('61 words used exceed 60-word limit')).toBeVisible();
  await save(page).click();
  await expect(page.getByText('One of the texts has too many words.')).toBeVisible();

  await next.fill('Well done.');
  await next.press('End');
  // What moved when the field is left would miss the press that leaves it.
  const bank = page.getByRole('button', { name: 'Comment bank: Next steps' });
  // Measured while the field has the focus, to be compared with the place after it is left.
  const place = await bank.boundingBox();
  await next.blur();
  // Waits until the limit is out of sight, so that the second measurement comes after the change.
  // A line that is merely hidden may stay in the page.
  await expect(page.getByText('Limit: 60 words').filter({ visible: true })).toHaveCount(0);
  expect(await bank.boundingBox()).toEqual(place);
  await bank.click();
  await page.getByLabel('Read each question twice').check();
  await page.getByRole('button', { name: 'Confirm' }).click();
  // The label is only the start of the bank's sentence. The whole sentence is added after the
  // typed text, with a blank between.
  await expect(next).toHaveValue('Well done. Read each question twice before answering.');

  // The refused write leaves the text unsaved, which is why the next move brings a question.
  school.refuse('Quorvel.ProfileSessionEntryWrite', 'This session is closed.');
  await save(page).click();
  await expect(page.getByText('This session is closed.')).toBeVisible();

  // The next learner comes once the changes are saved.
  await page.getByRole('button', { name: 'Next', exact: true }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.getByText('2/20')).toBeVisible();
  // The form is used for the next learner too, and must not carry the first one's text along.
  await expect(next).toHaveValue('');
  await page.getByRole('button', { name: 'Previous' }).click();
  await expect(next).toHaveValue('Well done. Read each question twice before answering.');

  // The history now holds the first learner, the second, and the first again. So one Back leads to
  // 2/20, another to the text just typed, and the third would leave the form, which is where the
  // question comes.
  await next.fill('Lost');
  // Another learner of the group may be looked at meanwhile.
  await page.goBack();
  await expect(page.getByText('2/20')).toBeVisible();
  await page.goBack();
  await expect(next).toHaveValue('Lost');
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Unsaved changes' })).toBeVisible();
  // No means staying, with the text untouched.
  await page.getByRole('button', { name: 'No' }).click();
  await expect(next).toHaveValue('Lost');

  // Back closes the bank first, and then leads to the group's list.
  await page.getByRole('button', { name: 'Comment bank: Next steps' }).click();
  // The bank has to be open before Back is pressed, or Back would act on the form instead.
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.goBack();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(next).toBeHidden();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.locator('l-learners')).toBeVisible();
});

test('where nothing is typed, the bank alone makes the text', async ({ page, school }) => {
  await openEntry(page, 'Interim comments');
  const next = page.getByRole('textbox', { name: 'Next steps' });
  // The text box is there to be read, but takes no typing in this session.
  await expect(next).not.toBeEditable();
  await page.getByRole('button', { name: 'Comment bank: Next steps' }).click();
  await page.getByLabel('Check your units').check();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(next).toHaveValue('Check your units in every calculation.');
  await save(page).click();
  await expect(page.getByText('Done', { exact: true })).toBeVisible();
  await expect(save(page)).toBeDisabled();
  const write = school.calls.find(({ method }) => method === 'Quorvel.ProfileSessionEntryWrite')!;
  // The bank's sentence is sent by its id. Only the named properties are compared, but the lists
  // must have the same length: one area with one section.
  expect(write.params['areas']).toMatchObject([{ sections: [{ comment_bank_ids: ['202'] }] }]);

  // What was saved before is nobody else's change, though the school puts the sentences together in its own way.
  for (const sentence of ['Read each question twice', 'Bring your book']) {
    await page.getByRole('button', { name: 'Comment bank: Next steps' }).click();
    await page.getByLabel(sentence).check();
    await page.getByRole('button', { name: 'Confirm' }).click();
    await save(page).click();
    // Save is disabled again once the write is through. Only then does the missing dialog prove
    // anything, as it would also be missing before the answer came.
    await expect(save(page)).toBeDisabled();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
  // One write for the first sentence and one for each of the two in the loop.
  expect(school.calls.filter(({ method }) => method === 'Quorvel.ProfileSessionEntryWrite')).toHaveLength(3);
});

test('a colleague’s sessions are shown once the colleague is chosen @phone', async ({ page }) => {
  await page.getByRole('link', { name: 'Change teacher' }).click();
  const colleague = page.locator('l-teachers').getByRole('link').nth(3);
  // Read before the click, to be looked for afterwards where the chosen teacher is named.
  const name = await colleague.locator('bdi').innerText();
  await colleague.click();
  await expect(page.locator('pr-teacher')).toContainText(name);
  await expect(page.getByRole('link', { name: 'Autumn reports' })).toBeVisible();
});
