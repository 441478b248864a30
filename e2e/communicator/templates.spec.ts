/*
 * Follows message templates from choosing one in the options to editing, saving, sharing and
 * deleting them. Tests first bring a message to its text with `writeToParents`, `writeOn` or
 * Reply, then choose through `useTemplate`, wrapped in `inOptions` where the options may be in a
 * dialog. What the editor shows is compared with the template and message calls the school
 * received. Several tests hold, delay or refuse a call to see that the last choice wins and typed
 * text isn't lost.
 */
import { choose, clear } from '../choose.ts';
import { type Page, arrive, expect, holdCall, homeMenu, test } from '../journey.ts';
import { dialog, pressAfterLostAnswer, pressAndAgree, seeToast } from '../parts.ts';
import { MAILBOX, sent } from './mailbox.ts';
import { button, choice, editor, kind, pickLearners, send, writeToParents } from './writing.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const useTemplate = (page: Page, name: string) => choose(page.locator('message-options'), 'Template', name);

/** Where the options don't stand beside the text, they are in a dialog. */
async function inOptions(page: Page, steps: () => Promise<unknown>): Promise<void> {
  // `count` doesn't wait, so the text step must already be on screen, or the options would be
  // taken for a dialog too early.
  const isDialog = !(await page.locator('message-options').count());
  if (isDialog) await button(page, 'Options').click();
  await steps();
  if (isDialog) await button(dialog(page, 'Message options'), 'Close').click();
}

/**
 * Starts a message to the parents of two learners on a channel written in a plain text field.
 * Waiting for that field at the end makes it possible to call `inOptions` straight after.
 */
async function writeOn(page: Page, channel: string): Promise<void> {
  await pickLearners(page, 2);
  await choose(choice(page), 'Send as', channel);
  await kind(page, 'Parents').click();
  await button(choice(page), 'Next').click();
  await page.locator('f-send textarea').waitFor();
}

test('nothing is sent while a template is still to replace the text', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  // The first template never arrives, so Send must stay off. Choosing another has to free it, and
  // the text sent must be the second one's.
  await holdCall(page, 'Communicator.Template');
  await useTemplate(page, 'Trip reminder');
  await expect(button(page, 'Send')).toBeDisabled();
  await useTemplate(page, 'Well done this week');
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
  expect(sent(school, 'MessageCreate')[0].body).toContain('how well this week');
});

test('a template asks before it replaces what was typed, and goes out though its variables are refused', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  await editor(page).fill('Dear all');
  // No keeps the typed text and Yes replaces it. The list of variables is refused in both rounds,
  // which must not stop the template from being used.
  for (const answer of ['No', 'Yes']) {
    school.refuse('Communicator.MessageVariables', 'Not for you.');
    await useTemplate(page, 'Trip reminder');
    await expect(page.getByText('what you have written')).toBeVisible();
    if (answer === 'No') await expect(editor(page)).toHaveText('Dear all');
    await button(page, answer).click();
  }
  await expect(editor(page)).not.toContainText('Dear all');
  // Nothing has been typed since.
  school.refuse('Communicator.MessageVariables', 'Not for you.');
  await useTemplate(page, 'Well done this week');
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
  // The message is still marked as using variables, though their list could not be fetched.
  expect(sent(school, 'MessageCreate')).toMatchObject([{ using_variables: true, subject: 'Well done this week' }]);
});

test('a reply whose template is taken away again quotes the message as before', async ({ page }) => {
  await arrive(page, 'employee', MAILBOX);
  await button(page, 'Reply').click();
  await expect(editor(page)).toContainText('the dentist on Thursday');
  // The quotation is kept exactly as shown, so that the text after clearing can be compared with
  // it word for word.
  const quote = await editor(page).innerText();
  await useTemplate(page, 'Trip reminder');
  await expect(editor(page)).toContainText('packed lunch');
  await clear(page.locator('message-options'), 'Template');
  await expect(page.getByLabel('Subject')).toHaveValue(/^Re: Dentist/);
  expect(await editor(page).innerText()).toBe(quote);
  // Nothing has been written, so nothing is asked.
  await button(page, 'Back').click();
  await expect(page).toHaveURL(/mailbox/);
});

test('an e-mail is made from a template, gets a variable at the caret, and is saved back @phone', async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  await inOptions(page, () => useTemplate(page, 'Trip reminder'));
  await expect(page.getByLabel('Subject')).toHaveValue('Our trip this week');
  // Updating isn't offered as long as the text is the template's own; it appears after the edit
  // further down.
  await expect(button(page, 'Update template')).toBeHidden();

  school.refuse('Communicator.Template', 'Lost it.');
  await inOptions(page, async () => {
    await useTemplate(page, 'Well done this week');
    await expect(page.getByText('Lost it.')).toBeVisible();
    await expect(button(page, 'Update template')).toBeHidden();
    // Choosing the same template again after the failure must fetch it anew and not count as no
    // change.
    await useTemplate(page, 'Well done this week');
  });
  await expect(editor(page)).toContainText('how well this week');

  await editor(page).fill('Dear !');
  // Moves the caret between the space and the exclamation mark. The variable must go in there,
  // giving 'Dear {{forename}}!', even though opening the options takes focus from the editor.
  await page.keyboard.press('ArrowLeft');
  // An empty list brings a toast instead of a dialog with nothing in it. The second press asks
  // again and gets the real variables.
  school.answer('Communicator.MessageVariables', { jsonrpc: '2.0', id: '1', result: { success: true, variables: [] } });
  await inOptions(page, async () => {
    await button(page, 'Add variables').click();
    await expect(page.locator('b-toast').filter({ hasText: /variables/i })).toBeVisible();
    await button(page, 'Add variables').click();
    await button(dialog(page, 'Add a variable'), 'Forename').click();
  });
  await expect(editor(page)).toHaveText('Dear {{forename}}!');
  if (!isMobile) await expect(editor(page)).toBeFocused();

  await button(page, 'Update template').click();
  await button(page, 'Yes').click();
  await expect(dialog(page, 'Confirm')).toBeHidden();
  expect(sent(school, 'TemplateUpdate')).toMatchObject([
    {
      template_id: '2',
      global: false,
      name: 'Well done this week',
      body: expect.stringMatching(/^<p>Dear {{forename}}!/),
    },
  ]);
  await send(page);
  await expect(page.getByText('Message sent')).toBeVisible();
  expect(sent(school, 'MessageCreate')).toMatchObject([
    { using_variables: true, body: expect.stringContaining('{{forename}}!') },
  ]);

  // A second message shows that the saved text is what the template now gives. The toast of the
  // first may still be standing, so the school's second call is awaited instead.
  await writeToParents(page);
  await inOptions(page, () => useTemplate(page, 'Well done this week'));
  await expect(editor(page)).toHaveText('Dear {{forename}}!');
  await send(page);
  await expect.poll(() => sent(school, 'MessageCreate')[1]).toMatchObject({ using_variables: true });
});

test('of two templates the one chosen last stays, however late the first comes', async ({ page, school }) => {
  await arrive(page, 'employee', MAILBOX);
  await writeToParents(page);
  school.delay('Communicator.Template', 1500);
  // Looks for the answer to the first template by the id in its request, and starts listening
  // before either is chosen. Sending waits until that answer has come in full, as only then could
  // it overwrite the newer text.
  const late = page.waitForResponse((reply) => !!reply.request().postData()?.includes('"template_id":"1"'));
  await useTemplate(page, 'Trip reminder');
  await useTemplate(page, 'Well done this week');
  await (await late).finished();
  await send(page);
  await expect.poll(() => sent(school, 'MessageCreate')).toMatchObject([{ subject: 'Well done this week' }]);
});

test('an SMS becomes one template despite a failure, which is then shared and deleted @phone', async ({
  page,
  school,
}) => {
  // Refused before arriving, because the mailbox asks for the templates as it opens. They must
  // still be there to choose once the message is being written.
  school.refuse('Communicator.Templates', 'No templates now.');
  await arrive(page, 'employee', MAILBOX);
  await seeToast(page, 'No templates now.');
  await writeOn(page, 'Text message');
  const text = page.locator('f-send textarea');
  await inOptions(page, () => useTemplate(page, 'School closed'));
  await expect(text).toHaveValue(/^The school is closed/);
  await expect(page.getByText('Text messages: 1')).toBeVisible();
  // The text ends in a space, so the variable added at its end gives 'No club today,
  // {{forename}}'.
  await text.fill('No club today, ');
  await inOptions(page, async () => {
    await button(page, 'Add variables').click();
    await button(dialog(page, 'Add a variable'), 'Forename').click();
  });

  await page.locator('template-buttons button').click();
  await expect(button(page, 'Create')).toBeDisabled();
  await dialog(page, 'Save as template').getByLabel('Name').fill('No club');
  school.refuse('Communicator.TemplateUpdate', 'Out of ink.');
  // Saving takes two calls: one creates the template by name, the other fills in its text. Here
  // the first loses its answer and the second is refused, so the next press must carry on with the
  // template already made.
  await pressAfterLostAnswer(page, 'Communicator.TemplateCreate', button(page, 'Create'));
  await expect(page.getByText('Out of ink.')).toBeVisible();
  await button(page, 'Create').click();
  await expect(dialog(page, 'Save as template')).toBeHidden();
  // One creation in all, despite the repeated presses. The second update is the one that
  // succeeded, and a text message's words travel as `subject`.
  expect(sent(school, 'TemplateCreate')).toEqual([{ name: 'No club', global: false, type: 'text' }]);
  expect(sent(school, 'TemplateUpdate')[1]).toEqual({
    template_id: '4',
    global: false,
    name: 'No club',
    subject: 'No club today, {{forename}}',
  });

  await page.getByRole('button', { name: 'Settings' }).click();
  await button(page, 'Manage templates').click();
  const row = (name: string) => dialog(page, 'Templates').getByRole('row', { name });
  // This template can be used for writing, but here it can be neither shared nor removed.
  await expect(row('School closed').getByRole('switch')).toBeDisabled();
  await expect(row('School closed').getByRole('button', { name: 'Remove' })).toBeDisabled();
  const share = row('No club').getByRole('switch');
  school.refuse('Communicator.TemplateUpdate', 'Not today.');
  await share.click();
  await expect(page.getByText('Not today.')).toBeVisible();
  // The switch must show what the school has stored, so after a refusal it stays off.
  await expect(share).not.toBeChecked();
  await share.click();
  await expect(share).toBeChecked();
  // Sharing sends the id and the new state alone, without name or text.
  expect(sent(school, 'TemplateUpdate').at(-1)).toEqual({ template_id: '4', global: true });

  school.refuse('Communicator.TemplateDelete', 'Still in use.');
  await pressAndAgree(row('No club').getByRole('button', { name: 'Remove' }), 'No club');
  await expect(page.getByText('Still in use.')).toBeVisible();
  // After the refusal the row is still there, and its button asks for agreement again.
  await pressAndAgree(row('No club').getByRole('button', { name: 'Remove' }), 'No club');
  await expect(row('No club')).toHaveCount(0);
});

test('the demo has a template for a channel with a bar in its name', async ({ page }) => {
  await page.goto('/#!/demo');
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  await expect(homeMenu(page)).toBeVisible();
  await page.goto(MAILBOX);
  // Choosing this channel must still offer the template for closed schools, which the test above
  // used for a text message.
  await writeOn(page, 'App or text message');
  await inOptions(page, () => useTemplate(page, 'School closed'));
  await expect(page.locator('f-send textarea')).toHaveValue(/^The school is closed/);
});
