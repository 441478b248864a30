/*
 * Covers writing to parents or learners about their documents: picking learners, choosing the
 * document by type and summary, looking at a preview and sending. Preview and sending use the same
 * server method and differ by a flag, so the tests compare the full list of calls to see that
 * nothing was sent twice. The later tests leave the steps midway, by going back or by a move that
 * is given up, and check that the learners picked are still there.
 */
import { documentsOf } from '../../demo-school/documents.ts';
import { choose } from '../choose.ts';
import { type Page, arrive, expect, loseAnswer, test } from '../journey.ts';
import { button, dialog, told } from '../noticeboard/steps.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

/**
 * Next being disabled shows that the picker has opened with nobody ticked. The heading then proves
 * that the next step has the same number.
 */
async function pickLearners(page: Page, count: number): Promise<void> {
  await expect(button(page, 'Next')).toBeDisabled();
  for (let place = 0; place < count; place++) {
    await page.locator('b-student-select').nth(place).getByRole('checkbox').check();
  }
  await button(page, 'Next').click();
  await expect(page.getByRole('heading', { name: `Learners (${count})` })).toBeVisible();
}

test('staff write to parents about one document each, after a preview @phone', async ({ page, school }) => {
  const sent = (method: string) => school.calls.filter((call) => call.method === method).map(({ params }) => params);
  await arrive(page, 'employee', '/#!/documents-message/type');
  await pickLearners(page, 3);
  // The ids are taken from the page's own call, so the letters below stand in the order in which
  // the learners were sent.
  const ids = sent('Quorvel.DocumentFind')[0]['learner_ids'] as string[];
  const letters = ids.map((id) => documentsOf(id, school.school).find(({ summary }) => summary.startsWith('Welcome'))!);
  // Changes the school's own document, so the third learner has none that starts with "Welcome".
  // Hence the counts of 2, 0 and 1 below.
  letters[2].summary = 'Something else';

  await button(page, 'Edit message').click();
  const subject = 'Welcome back to {{school}}';
  await page.getByLabel('Subject').fill(subject);
  await button(page, 'Save').click();
  await choose(page, 'Type of document', 'Letter home');
  // Two clicks leave the box as it was, with no recipient chosen, and Send has to be disabled
  // then.
  await page.getByLabel('Learners').click();
  await page.getByLabel('Learners').click();
  await expect(button(page, 'Send')).toBeDisabled();
  await page.getByLabel('Parents').click();
  await expect(page.getByLabel('Parents')).toBeChecked();
  // Waits for the search by type to end, so that the next one is certainly due to the summary.
  await expect(page.locator('l-learners-document')).not.toHaveAttribute('aria-busy');

  // Send is pressed before the search for the summary has even begun.
  await page.getByLabel('Summary').fill('welcome');
  await button(page, 'Send').click();
  const preview = dialog(page, 'Preview message');
  await expect(preview).toContainText('Welcome back');
  await expect(preview.locator('pr-user-error')).toHaveCount(2);
  await expect(page.locator('.counts .tag')).toHaveText([
    'One document: 2',
    'More than one document: 0',
    'No document: 1',
  ]);

  school.refuse('Quorvel.DocumentMessageParents', 'Not today.');
  await button(preview, 'Send').click();
  await told(page, 'Not today.');
  await loseAnswer(page, 'Quorvel.DocumentMessageParents');
  // Keeps the request open for a moment, so that the second click of the double click falls into
  // the wait.
  school.delay('Quorvel.DocumentMessageParents', 300);
  await button(preview, 'Send').dblclick();
  await told(page, "isn't known");
  // Another look at the step before does not send it again.
  await button(preview, 'Cancel').click();
  await button(page, 'Send').click();
  // The message went out although its answer was lost, so the page reports it as sent without
  // calling the server again.
  await button(preview, 'Send').click();
  await expect(page.getByText('Message sent')).toBeVisible();
  await expect(page).toHaveURL('/#!/');
  const message = {
    subject,
    body: expect.stringContaining('Please log in'),
    type: { id: '2', description: 'Letter home' },
    summary: 'welcome',
    to_learners: false,
    to_parents: true,
    learners: letters.slice(0, 2).map(({ id, learnerId }) => ({ learner_id: learnerId, document_id: id })),
  };
  // In order: the first preview, the refused message, the one with the lost answer, and the second
  // preview. The double click and the last Send add no call.
  expect(sent('Quorvel.DocumentMessageParents')).toEqual(
    [true, false, false, true].map((preview) => ({ ...message, preview })),
  );

  await page.goto('/#!/documents-message/search');
  await pickLearners(page, 1);
  await button(page, 'Edit message').click();
  // The changed subject is kept for the next message, also when it is begun from the search.
  await expect(page.getByLabel('Subject')).toHaveValue(subject);
});

test('a failed search leads home, and a preview that comes late opens over no other page', async ({ page, school }) => {
  await arrive(page, 'employee', '/#!/documents-message/search');
  await pickLearners(page, 1);
  school.delay('Quorvel.DocumentMessageParents', 800);
  const answered = page.waitForResponse(/DocumentMessageParents/);
  await button(page, 'Send').click();
  // Leaves while the preview is still being made. If it opened after that, it would cover the
  // picker that is used next.
  await page.goBack();
  await answered;

  school.refuse('Quorvel.DocumentFind', 'Not today.');
  await expect(page.locator('b-student-select').first().getByRole('checkbox')).toBeChecked();
  await button(page, 'Next').click();
  await expect(page).toHaveURL('/#!/');
  await expect(page.getByText('Not today.')).toBeVisible();
});

test('the picked learners outlast a move that is given up, in both steps', async ({ page, school }) => {
  const leaveAndTurnBack = async () => {
    // Holds up the page of links for so long that the move there is still pending when it is given
    // up.
    school.delay('Quorvel.ExternalLinks', 20_000);
    const asked = page.waitForRequest(/Quorvel\.ExternalLinks/);
    await page.goto('/#!/links/list');
    await asked;
    // Takes hold of the step that is on the page now, since the one shown after going back matches
    // the same selector.
    const step = await page.locator('learners-step, documents-step').elementHandle();
    await page.goBack();
    // Until the old step is gone, a check could pass on it and say nothing about the new one.
    await step!.waitForElementState('hidden');
  };
  await arrive(page, 'employee', '/#!/documents-message/search');
  await page.locator('b-student-select').first().getByRole('checkbox').check();
  await leaveAndTurnBack();
  await button(page, 'Next').click();
  await expect(page.getByRole('heading', { name: 'Learners (1)' })).toBeVisible();
  await leaveAndTurnBack();
  await expect(page.getByRole('heading', { name: 'Learners (1)' })).toBeVisible();
});
