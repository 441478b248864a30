/*
 * Opens two dialogs from a lesson's register, the learner details and the report card, and tries
 * reading, saving and failing in both. Before each test the school and the page get the same fixed
 * time, so that dates can be compared as text. The rows are chosen by their place: 0 has many
 * records, 1 has none, and 2 has a report card. Refusals and lost connections are set right before
 * the press that is to meet them, and the next try then goes through.
 */
import { strategies } from '../../demo-school/answers/care.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { button, pressAfterBrokenLine, seeToast } from '../parts.ts';
import { MONDAY } from '../school.ts';
import { dialog, row } from './register-page.ts';

// The menu's own journeys watch it move; here it jumps.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

test.beforeEach(async ({ page, school }) => {
  school.clock = MONDAY;
  // Only the date stands still; timers in the page go on running.
  await page.clock.setFixedTime(MONDAY);
});

async function openRegister(page: Page): Promise<void> {
  // The address of the register can be followed only once somebody is in, and the home menu shows
  // that. It serves the sign-in and the demo alike.
  await expect(homeMenu(page)).toBeVisible();
  await page.goto('/#!/registers?date=2026-11-09');
  await page.getByRole('button', { name: '10X/Sc, Period 3' }).click();
}

async function expectAccessible(page: Page): Promise<void> {
  // Looks at the open dialog alone, so one has to be open when this is called.
  expect(await barriers(page, 'modal-frame')).toEqual([]);
}

const openDetails = (page: Page, place: number) => row(page, place).locator('.name').click();

test('a teacher reads what there is to know of a learner, opens a file and logs a check-in @phone', async ({
  page,
  school,
  expectError,
}) => {
  // The test causes these errors itself: refusals give the status codes, and a dropped connection
  // gives the empty response.
  expectError(/400|500|EMPTY_RESPONSE/);
  // Changed in the school before the page asks for it. Read as markup, "<ten" would begin a tag
  // and the words after it would vanish, so the text must come out as it was written.
  for (const one of strategies(school.school)) one.strategy = `Texts of <ten lines. ${one.strategy}`;
  await arrive(page, 'employee');
  await openRegister(page);
  await openDetails(page, 0);
  const details = dialog(page, 'Learner details');
  await expect(details).toContainText('8:25am 9th November 2026');
  await expect(details).toContainText('Excellent work');
  await expect(details).toContainText('Texts of <ten lines.');
  await expect(details).toContainText('Rahman');
  await expect(details.getByRole('link', { name: 'https://reading.example/slow-readers' })).toBeVisible();
  await expect(details).not.toContainText('Nothing to show');

  await expectAccessible(page);

  // Waiting begins before the click, or a quick download could be missed.
  const download = page.waitForEvent('download');
  await details.getByRole('button', { name: 'Support plan.pdf' }).click();
  expect((await download).suggestedFilename()).toBe('Support plan.pdf');

  await details.getByRole('button', { name: 'Log check-in' }).click();
  const comment = dialog(page, 'Comment');
  // Blanks alone are no comment: Save answers with a toast, and the form stays open.
  await comment.getByRole('textbox').fill('  ');
  await button(comment, 'Save').click();
  await seeToast(page, 'comment');
  await comment.getByRole('textbox').fill('Talked at break, feels better');
  // After the refusal the form keeps its text, so Save can simply be pressed again.
  school.refuse('Quorvel.KelmoLowMoodCheckin', 'Kelmo does not answer');
  await comment.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Kelmo does not answer')).toBeVisible();
  await pressAfterBrokenLine(school, 'Quorvel.KelmoLowMoodCheckin', button(comment, 'Save'));
  await expect(page.getByText('Comment saved')).toBeVisible();
  await expect(comment).toBeHidden();

  // What may have arrived is asked about in a form that was opened anew too.
  for (const isLost of [true, false]) {
    // In the first round the answer is lost, and the toast says that the outcome isn't known. In
    // the second the same text in a new form brings a question before it is sent, since it may
    // have arrived already. No stops it there.
    await details.getByRole('button', { name: 'Log check-in' }).click();
    await comment.getByRole('textbox').fill('Talked again');
    if (isLost) school.drop('Quorvel.KelmoLowMoodCheckin');
    await button(comment, 'Save').click();
    if (isLost) await seeToast(page, "isn't known");
    else await button(dialog(page, 'Are you sure'), 'No').click();
    // Both rounds end with text that is not known to be saved, so Cancel asks before dropping it.
    await button(comment, 'Cancel').click();
    await button(dialog(page, 'Unsaved changes'), 'Yes').click();
  }
  await expect(details).toBeVisible();
  // More than one button is called "Close", and a click needs a single one.
  await details.getByRole('button', { name: 'Close' }).last().click();
  await expect(details).toBeHidden();
});

test('a learner without records has a name and a sentence', async ({ page }) => {
  await arrive(page, 'employee');
  await openRegister(page);
  await openDetails(page, 1);
  const details = dialog(page, 'Learner details');
  await expect(details).toContainText('Nothing to show');
  // Without records there is no empty table either, just the sentence.
  await expect(details.getByRole('table')).toHaveCount(0);
});

test('a report card is filled in over two days, and saved at the second try @phone', async ({
  page,
  school,
  expectError,
}) => {
  expectError(/400|500/);
  await arrive(page, 'employee');
  await openRegister(page);
  await row(page, 2).getByRole('button', { name: 'Report card' }).click();
  const card = dialog(page, 'Report card');
  await expect(card).toContainText('Disturbing the lesson');
  await expect(card.getByText('09/11/2026').last()).toBeVisible();
  // The card opens on its first day, so there is no earlier one to go to.
  await expect(card.getByRole('button', { name: 'Previous' })).toBeDisabled();
  await card.getByLabel('Arrived on time, 10X/Sc').check();
  await card.getByLabel('Comments, 10X/Sc').fill('Settled quickly');
  await card.getByLabel('Initials, 10X/Sc').fill('HM');
  await expectAccessible(page);
  await card.getByRole('button', { name: 'Next' }).click();
  // The next day has boxes of its own, and the tick from the day before must not appear there.
  await expect(card.getByRole('checkbox').first()).not.toBeChecked();
  await card.getByRole('button', { name: 'Previous' }).click();
  // Changing the day keeps what was entered, though nothing has been saved yet.
  await expect(card.getByLabel('Arrived on time, 10X/Sc')).toBeChecked();

  school.refuse('Quorvel.ReportCardUpdate', 'The office is closed');
  await card.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('The office is closed')).toBeVisible();
  // The refused card stays open with its entries, and the second press sends them again.
  await card.getByRole('button', { name: 'Save' }).click();
  await expect(card).toBeHidden();
  // Save was pressed twice, and the newest request is the one that was accepted.
  const sent = school.calls.findLast(({ method }) => method === 'Quorvel.ReportCardUpdate')!.params;
  // The list must hold exactly one class: the one filled in, and none of those left untouched.
  expect(sent['classes']).toEqual([expect.objectContaining({ comments: 'Settled quickly', initials: 'HM' })]);

  await row(page, 2).getByRole('button', { name: 'Report card' }).click();
  // Opened anew, the card shows what was saved.
  await expect(card.getByLabel('Comments, 10X/Sc')).toHaveValue('Settled quickly');
  // Closes the card, so that the button in the row behind it can be pressed again.
  await page.keyboard.press('Escape');

  // This time reading the card is refused, so there is a message but no dialog.
  school.refuse('Quorvel.ReportCard', 'This card is being printed');
  await row(page, 2).getByRole('button', { name: 'Report card' }).click();
  await expect(page.getByText('This card is being printed')).toBeVisible();
  await expect(card).toBeHidden();
});

test('the demo shows both without a server', async ({ page, school }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'See the demo' }).click();
  // Forgets the calls made before the demo began, so that only those of the demo are checked.
  school.calls.length = 0;
  await page.getByRole('button', { name: 'Teacher demo' }).click();
  await openRegister(page);
  await openDetails(page, 0);
  const details = dialog(page, 'Learner details');
  await details.getByRole('button', { name: 'Log check-in' }).click();
  await dialog(page, 'Comment').getByRole('textbox').fill('Talked at break');
  await dialog(page, 'Comment').getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Comment saved')).toBeVisible();
  // The details are still open after the comment is saved, and would lie over the row pressed
  // next.
  await page.keyboard.press('Escape');

  await row(page, 2).getByRole('button', { name: 'Report card' }).click();
  // A card that nobody has changed can be saved too, and closes.
  await dialog(page, 'Report card').getByRole('button', { name: 'Save' }).click();
  await expect(dialog(page, 'Report card')).toBeHidden();
  expect(school.calls.map(({ method }) => method)).not.toContain('Quorvel.ReportCard');
});
