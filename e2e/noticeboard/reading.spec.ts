/*
 * Shows the noticeboard to those who only read it: a parent, a learner and a visitor to the demo.
 * Addresses meant for managing must lead them to the plain list. The parent's test edits the live
 * board, first to try out kinds of links and later to take notices away while the page is open.
 * Refusals check where a reader ends up when a board, folder or file can't be had.
 */
import { boardOf } from '../../demo-school/noticeboard/board.ts';
import { arrive, expect, homeMenu, test } from '../journey.ts';
import { button, sent, told } from './steps.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a parent reads notices, walks the folders and opens a document @phone', async ({ page, school }) => {
  const { snippets } = boardOf(school.school);
  snippets[0].external_url = 'www.school.example/x';
  snippets[2].external_url = 'Ask at reception.';
  // The copy takes everything from the third notice, so it needs an id of its own.
  snippets.push({ ...snippets[2], id: 9, external_url: 'office@school.example' });
  await arrive(page, 'parent', '/#!/noticeboard/manage-snippets');
  await expect(page).toHaveURL(/noticeboard\/list$/);
  await expect(page.getByText('Manage notices')).toHaveCount(0);
  await expect(page.locator('page-tabs b-carousel').getByRole('button')).toHaveCount(0);
  await expect(page.getByLabel('Organise')).toHaveCount(0);
  await expect(button(page, 'Duty rota')).toHaveCount(0);
  const notices = page.locator('sl-noticeboard');
  await expect(notices.getByText('www.school.example/x')).toHaveAttribute('href', 'https://www.school.example/x');
  for (const text of ['Ask at reception.', 'office@school.example'])
    await expect(notices.getByText(text)).not.toHaveAttribute('href');
  await button(notices, 'Next').click();
  await expect(notices.locator('._shown')).toContainText('Winter concert');

  const back = button(page.locator('b-folders'), 'Back');
  await expect(back).toBeDisabled();
  // The carousel has already moved on when the board is cut to its first notice. After the folders
  // are read it must show one that still exists.
  snippets.length = 1;
  await button(page, 'Letters home').click();
  await button(page, 'Trips').click();
  await expect(page.getByRole('navigation', { name: 'Folder path' })).toHaveText(
    /All documents\s+>\s+Letters home\s+>\s+Trips/,
  );
  await expect(notices).toContainText('Lost property');

  school.refuse('Quorvel.NoticeboardFile', 'Not today.');
  await button(page, 'Museum trip kit list').click();
  await told(page, 'Not today.');
  const download = page.waitForEvent('download');
  await button(page, 'Museum trip kit list').click();
  expect((await download).suggestedFilename()).toBe('Museum trip kit list.pdf');

  // A refused step back leaves the reader in the folder with its documents. The refusal is then
  // used up, and the path at the top leads out.
  school.refuse('Quorvel.Noticeboard', 'This folder is no longer there.');
  await back.click();
  await told(page, 'This folder is no longer there.');
  await expect(button(page, 'Museum trip kit list')).toBeVisible();
  await button(page, 'All documents').click();
  await expect(button(page, 'Term dates')).toBeVisible();
  // The parent opened the managing address at the start, yet the managers' list was never asked
  // for.
  expect(sent(school, 'Snippets')).toEqual([]);
});

test('a learner has all documents in one list, and is led home when the board fails', async ({ page, school }) => {
  school.refuse('Quorvel.Noticeboard', 'Not today.');
  await arrive(page, 'learner', '/#!/noticeboard/list');
  await expect(page).toHaveURL('/#!/');
  await told(page, 'Not today.');
  await page.goto('/#!/noticeboard/list');
  await expect(page.locator('b-tile')).toHaveCount(9);
  // Neither the failed nor the successful reading names a folder: a learner gets all nine
  // documents in one answer.
  expect(sent(school, '')).toEqual([{}, {}]);
});

test('in the demo a folder shows its own documents, and nothing can be managed', async ({ page }) => {
  await page.goto('/#!/demo');
  await button(page, 'Teacher demo').click();
  // Waits until the demo has signed in; going to another address earlier could cut that short.
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/noticeboard/documents');
  await expect(page).toHaveURL(/noticeboard\/list$/);
  await expect(page.getByText('Manage notices')).toHaveCount(0);
  await button(page, 'Policies').click();
  // A list of texts must match in number and order, so a document from another folder would fail
  // this.
  await expect(page.locator('b-tile')).toHaveText(['Behaviour policy', 'Phones in school']);
});
