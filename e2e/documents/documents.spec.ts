/*
 * These journeys drive the documents page, the log of who opened a file and the access report,
 * checking both what is shown and which requests reached the school. A journey first tells the
 * school to refuse, delay or replace an answer and then acts, so the order of those calls decides
 * which request is hit. Refused requests are recorded like the others, so the expected counts and
 * indexes include them. The last journey goes through the demo instead and scripts no answers.
 */
import { documentsOf } from '../../demo-school/documents.ts';
import { barriers } from '../barriers.ts';
import { choose, pickLearners } from '../choose.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { button, onMonday, openDemo, reply, rows, seeToast, sent, switchChild } from '../schoolday/day.ts';

onMonday();

const REPORT = '/#!/analytics/documentaccessreport';
const log = (page: Page) => page.getByRole('dialog', { name: 'Who has opened this document' });

/**
 * The wait for the download starts together with the press, because a wait begun after the click
 * could miss a download that starts at once. The result is the suggested file name, not the
 * contents.
 */
async function saved(page: Page, name: string): Promise<string> {
  const [file] = await Promise.all([page.waitForEvent('download'), button(page, name).click()]);
  return file.suggestedFilename();
}

test("a parent opens a child's documents, and never sees them under another child @phone", async ({
  page,
  school,
  isMobile,
}) => {
  await arrive(page, 'parent', '/#!/documents');
  await expect(rows(page)).toHaveCount(5);
  await expect(rows(page).last().getByRole('button')).toHaveCount(0);
  await expect(page.getByRole('button', { name: /^Log: / })).toHaveCount(0);

  // Without `lasting`, a refusal is used up by one request: the first press brings the toast, and
  // the same button pressed again brings the file.
  school.refuse('Quorvel.Document', 'Not now.');
  await button(page, 'Download: Autumn progress report').click();
  await seeToast(page, 'Not now.');
  expect(await saved(page, 'Download: Autumn progress report')).toBe('Autumn report.pdf');
  // This button opens a choice of files instead of saving at once, so the file is picked by its
  // own name. Afterwards the choice is still open on a phone and gone elsewhere.
  await button(page, 'Download: Museum trip').click();
  expect(await saved(page, 'Trip letter.pdf')).toBe('Trip letter.pdf');
  await expect(button(page, 'Trip letter.pdf')).toHaveCount(isMobile ? 1 : 0);

  school.refuse('Quorvel.Documents', 'The cabinet is locked.');
  // The reading for the second child fails, and the five rows of the first must go all the same,
  // or they would stand under the wrong name.
  await switchChild(page, isMobile, 'Isaac', 'Amara');
  await seeToast(page, 'The cabinet is locked.');
  await expect(rows(page)).toHaveCount(0);
  await expect(page.getByText('This could not be loaded')).toBeVisible();
  await switchChild(page, isMobile, 'Amara', 'Isaac');
  await expect(rows(page)).toHaveCount(5);
  // The two requests are the arrival and the refused switch. Going back to the first child sends
  // none, as that list was kept.
  expect(sent(school, 'Documents')).toHaveLength(2);
});

test('a new document is there at the next visit, and a refused reading keeps the list', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/documents');
  await expect(rows(page)).toHaveCount(5);
  // The heading of the other page is awaited so that the documents page has really been left
  // before it is opened again. An array of one pattern also demands that there is exactly one row.
  const visit = async (text: string) => {
    await page.goto('/#!/account');
    await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
    await page.goto('/#!/documents');
    await expect(rows(page)).toHaveText([new RegExp(text)]);
  };
  // What is new comes in without closing what was opened in the kept list.
  await page.goto('/#!/account');
  await expect(page.getByRole('heading', { name: 'My account' })).toBeVisible();
  // The delay leaves 1.5 seconds in which the kept list is on screen and can be pressed before the
  // new answer replaces it. The wait for the response has to be set up before the page is opened.
  school.delay('Quorvel.Documents', 1500);
  const fresh = page.waitForResponse(/\.Documents/);
  await page.goto('/#!/documents');
  await rows(page).getByRole('button').filter({ hasText: '(2)' }).click();
  await fresh;
  await expect(page.locator('file-choice li')).toHaveCount(2);

  school.answer('Quorvel.Documents', reply({ documents: [{ id: 9, summary: 'Swimming', attachments: [] }] }));
  await visit('Swimming');
  // The kept list now holds the one row of the visit before, so a refusal must leave that row
  // standing beside the toast.
  school.refuse('Quorvel.Documents', 'The cabinet is locked.');
  await visit('Swimming');
  await seeToast(page, 'The cabinet is locked.');
  await expect(rows(page)).toHaveCount(1);
});

test('documents that are refused lead home', async ({ page, school }) => {
  // The refusal is set before arrival, so no earlier list exists to fall back on, and the page
  // gives way to the home menu.
  school.refuse('Quorvel.Documents', 'The cabinet is locked.');
  await arrive(page, 'learner', '/#!/documents');
  await expect(homeMenu(page)).toBeVisible();
  await expect(page).not.toHaveURL(/documents/);
});

test("staff sort a learner's documents and see who has opened a file", async ({ page, school }) => {
  const { id } = school.school.learners[0];
  await arrive(page, 'employee', `/#!/student/${id}/documents`);
  await button(page, 'Date').click();
  await expect(rows(page).first()).toContainText('Welcome');
  // A file is opened before the log is asked for, so that there is a fresh opening by staff for
  // its last row to show.
  await saved(page, 'Download: Autumn progress report');
  school.refuse('Quorvel.DocumentAccessLog', 'Not now.');
  await button(page, 'Log: Autumn progress report').click();
  await seeToast(page, 'Not now.');
  await button(page, 'Log: Autumn progress report').click();
  await expect(log(page).getByRole('row').last()).toHaveText(/09\/11\/2026 11:15\s*Staff\s*Helen Marsh/);
  // Index 1 is the second press, since the refused first one was recorded at index 0.
  expect(sent(school, 'DocumentAccessLog')[1]).toEqual({
    document_id: documentsOf(id, school.school)[0].id,
    attachment_identifier: 'f0',
    format: 2,
  });
  await expect(log(page)).toContainText('Autumn report.pdf');
  // Over another learner's documents it would be taken for theirs.
  await page.evaluate((other) => (location.hash = `#!/student/${other}/documents`), school.school.learners[1].id);
  await expect(log(page)).toHaveCount(0);
});

test('the access report is narrowed, outlasts a refusal, and starts afresh at the next visit @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'employee', REPORT);
  await expect(button(page, 'Update')).toBeDisabled();
  await pickLearners(page, 2);
  await choose(page, 'Type of document', 'Letter home');
  await page.getByLabel('Document name').fill('welcome');
  await button(page, 'Update').click();
  await seeToast(page, 'Updated');
  const report = page.locator('t-document-access');
  // Two learners were picked, and the filters leave one matching document for each: two file names
  // and two row headings.
  await expect(report.getByText('Welcome letter.pdf')).toHaveCount(2);
  await expect(report.locator('tbody th')).toHaveText([/\w+ \w+/, /\w+ \w+/]);
  expect(await barriers(page)).toEqual([]);

  school.refuse('Quorvel.DocumentAccessReport', 'Not now.');
  await page.getByRole('radio', { name: 'Parent: No' }).check();
  await button(page, 'Update').click();
  await seeToast(page, 'Not now.');
  // Index 0 is the update that succeeded, index 1 the refused one. It carries the earlier filters
  // along with the new one, and `accessed` names just the group that was chosen.
  expect(sent(school, 'DocumentAccessReport')[1]).toEqual({
    learner_ids: [expect.any(String), expect.any(String)],
    document_type_id: '2',
    summary: 'welcome',
    accessed: { parent: false },
    format: 2,
  });
  // The rows of the first update must have outlasted the refusal, or there would be no button here
  // to open the log.
  await report.getByRole('button', { name: 'Who has opened this document' }).last().click();
  await log(page).getByRole('button', { name: 'Close' }).click();

  await page.getByRole('main').getByRole('button', { name: 'Close' }).click();
  // The old report has to be gone before its address is opened again. Otherwise the empty form
  // below could not be told from one that was merely reset.
  await expect(page.locator('analytics')).toHaveCount(0);
  await page.goto(REPORT);
  await expect(page.getByText('Add learners, then choose Update.')).toBeVisible();
  await expect(button(page, 'Update')).toBeDisabled();
});

test('the demo has documents and their report', async ({ page }) => {
  await openDemo(page, 'Teacher', REPORT);
  await pickLearners(page, 1);
  await button(page, 'Update').click();
  await expect(page.locator('t-document-access tbody th')).toHaveText(['Abdi Abdullahi']);
  await page.getByRole('button', { name: 'Who has opened this document' }).first().click();
  await expect(log(page).getByRole('cell').first()).toBeVisible();

  await openDemo(page, 'Parent', '/#!/documents');
  expect(await saved(page, 'Download: Autumn progress report')).toBe('Autumn report.pdf');
});
