/*
 * Checks the catering page for a learner, for a parent who switches between two children and in
 * the demo, and the menu buttons that open a provider's page in a new window. Answers and refusals
 * are set on the school server before the step that asks for them. What the page then shows is
 * compared with the calls read through `sent`, and windows are followed through the browser
 * context.
 */
import { findById } from '../../demo-school/school.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { button, openDemo, rows, seeToast, sent } from './school-life.ts';

// The browser's zone is far from London, so a purchase time that was shifted between zones would
// not show as the 12:35 that was sent.
test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'Asia/Tokyo' });

const CATERING = '/#!/catering/info';
const balance = (page: Page) => page.getByRole('heading', { name: 'Balance' });

async function provider(page: Page, isMobile: boolean, name: string) {
  if (!isMobile) await button(homeMenu(page), 'More').click();
  return button(homeMenu(page), name);
}

test('a learner sees a debt, and purchases of which some make no sense @phone', async ({ page, school }) => {
  const transactions = [
    {
      id: 1,
      date: '2026-07-01 12:35:10',
      items: [
        { item: 'Soup', price: 1.5 },
        { item: 'Roll', price: 'free' },
      ],
    },
    { id: 2, date: 'last week', items: null },
  ];
  school.answer('Quorvel.Catering', { result: { success: true, balance: -3.5, transactions } });
  await arrive(page, 'learner', CATERING);
  await expect(balance(page)).toHaveText('Balance: £-3.50');
  // The price 'free' is no number and comes out as a dash. The `s` flag lets `.` cross the line
  // breaks that inner text may contain.
  await expect(rows(page)).toHaveText([/12:35\s*01\/07\/2026.*Soup.*£1\.50.*-/s, /last week/], { useInnerText: true });
  expect(sent(school, 'Catering')).toEqual([{}]);
});

test("the account follows the child, and a refusal leaves no other child's balance", async ({ page, school }) => {
  const [first, second] = school.school.parents[0].learnerIds.map((id) => findById(school.school.learners, id)!);
  await arrive(page, 'parent', CATERING);
  // Kept for comparison: the next check works only while the two children have different balances.
  const before = await balance(page).innerText();
  await page.getByRole('button', { name: second.forename }).click();
  await expect(balance(page)).not.toHaveText(before);
  school.refuse('Quorvel.Catering', 'Not today.');
  await page.getByRole('button', { name: first.forename }).click();
  await seeToast(page, 'Not today.');
  await expect(balance(page)).toBeHidden();
  await expect(page).not.toHaveURL(/catering/);
  // The first call comes from arriving, the other two from the presses. The refused one is
  // recorded as well.
  expect(sent(school, 'Catering')).toEqual([first, second, first].map(({ id }) => ({ learner_id: id })));
});

test("a provider's page opens, and a refusal leaves no empty window @phone", async ({
  page,
  school,
  context,
  isMobile,
}) => {
  await arrive(page, 'parent');
  const payments = await provider(page, isMobile, 'Payments');
  // The refusal is used up by one call: the second press below succeeds with nothing reset.
  school.refuse('Quorvel.ThirdPartySSOURL', 'Not today.');
  await payments.click();
  await seeToast(page, 'Not today.');
  // Polled, as a window may take a moment to close. The one page left is the test's own.
  await expect.poll(() => context.pages().length).toBe(1);
  const opened = context.waitForEvent('page');
  await payments.press('Enter');
  await expect((await opened).getByText('No real money')).toBeVisible();
  expect(await (await opened).evaluate(() => window.opener)).toBeNull();
});

test('the demo has a lunch account, and opens no window for a provider', async ({ page, context, isMobile }) => {
  const opened: Page[] = [];
  // Listening from the start also catches a window that opens and closes again, which a count of
  // pages at the end would miss.
  context.on('page', (other) => opened.push(other));
  await openDemo(page, 'Parent', CATERING);
  await expect(rows(page)).toHaveCount(10);
  await button(page.getByRole('main'), 'Close').click();
  await (await provider(page, isMobile, 'Lunch money')).click();
  await seeToast(page, 'demo');
  expect(opened).toEqual([]);
});
