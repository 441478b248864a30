/*
 * Leads a teacher through the whole menu in a seeded order, leaving work on the pages and checking
 * at each arrival that nothing of it has followed. One browser page serves throughout, so whatever
 * the client keeps in memory has its chance to show. `visit` makes the checks first and only then
 * calls the page's entry in `leavings`. Finally another person signs in on the same page and goes
 * through three of the visits.
 */
import { personalMenu } from '../../demo-school/answers/menus.ts';
import { Random } from '../../demo-school/random.ts';
import { followRequests } from '../every-page/faults.ts';
import { type Page, arrive, expect, homeMenu, signIn, signOut, test } from '../journey.ts';
import { onMonday } from '../schoolday/day.ts';
import { colleagueOf, leavings } from './leavings.ts';

onMonday();

/** Decides the order of the pages and the way to each; `MENU_SEED=7` takes another. */
const SEED = Number(process.env['MENU_SEED'] ?? 1);

/** Goes home, and turns the menu to the half that has the item. */
async function itemOf(page: Page, name: string) {
  await page.goto('/#!/');
  await expect(page).toHaveTitle(/^Home/);
  const item = homeMenu(page)
    .getByRole('link')
    .filter({ has: page.getByText(name, { exact: true }) });
  const turn = homeMenu(page).getByRole('button', { name: /^(More|Main menu)/ });
  // `count` does not wait, so the menu must be there before it is asked whether it holds the item.
  await turn.waitFor();
  if (!(await item.count())) await turn.click();
  return item;
}

test('a teacher leaves work lying on every page, and neither the next page nor the next person meets it', async ({
  page,
  school: server,
}) => {
  test.setTimeout(300_000);
  const { school, calls } = server;
  const random = new Random(SEED);
  const settled = followRequests(page);
  const names = personalMenu(school.accounts[0]).map(({ name }) => name);
  // `visit` passes over a name without an entry, so an entry whose menu item was renamed would
  // silently never run.
  expect(names).toEqual(expect.arrayContaining(Object.keys(leavings)));

  // What is typed or ticked is asked about first.
  const leave = page.getByRole('dialog', { name: 'Unsaved changes' }).getByRole('button', { name: 'Yes' });
  await page.addLocatorHandler(leave, () => leave.click());
  await arrive(page, 'employee');
  const addresses = new Map<string, string>();
  for (const name of names) addresses.set(name, (await (await itemOf(page, name)).getAttribute('href'))!);

  /** By way of the home page, or straight from the page before, as the browser's history leads. */
  async function visit(name: string, isStraight: boolean): Promise<void> {
    // The previous page's requests must end before the list is emptied, or a late one would be
    // counted against this page.
    await settled();
    calls.length = 0;
    const item = isStraight ? null : await itemOf(page, name);
    // Taken after `itemOf`, so it is the title of the page really being left: Home, or the page
    // before.
    const title = await page.title();
    await (item?.click() ?? page.goto(`/${addresses.get(name)}`));
    await expect(page).not.toHaveTitle(title);
    await settled();
    await expect(page).not.toHaveURL(/#!\/$/);
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect(page.getByText(/Left in .*\.txt/)).toHaveCount(0);
    await expect(page.locator('b-toast._error')).toHaveCount(0);
    // Has to precede `leavings`, which may switch to this colleague rightfully.
    expect(calls.filter(({ params }) => String(params['employee_id']) === colleagueOf(school).id)).toEqual([]);
    await leavings[name]?.(page, school);
  }

  for (const name of random.shuffled(names)) await test.step(name, () => visit(name, random.chance(0.7)));

  await test.step('the next person finds nothing of it', async () => {
    await visit('Messages', false);
    await signOut(page);
    await signIn(page, 'headofyear');
    await homeMenu(page).waitFor();
    await expect(page.getByText('Helen Marsh')).toHaveCount(0);
    for (const name of ['Messages', 'Behaviour', 'Timetable']) await visit(name, true);
  });
});
