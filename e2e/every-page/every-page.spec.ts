import { type DemoAccount, demoAccounts } from '../../demo-school/accounts.ts';
import type { Mood } from '../../demo-school/server/moods.ts';
import type { ListedPage } from '../../tools/list-pages.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { cutWords, hasMainAction, hiddenActions, overflow, strayWords } from './faults.ts';
import { addressOf, declaredVisits, featuresOf, inBatches, listedPages, pagesOf } from './visits.ts';
import { beginWalk } from './walk.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const PHONE = { width: 390, height: 844 };
const UPRIGHT = { width: 768, height: 1024 };
const WIDE = { width: 1024, height: 768 };
/** A phone whose text is twice as large has the layout of half its width. */
const LARGE_TEXT = { width: 195, height: 422 };
/** Only the main action is looked for in these. */
const FURTHER_WINDOWS = [
  { width: 844, height: 390 },
  { width: 1280, height: 800 },
];
/** These start the client afresh when their window shrinks to a phone's. */
const NEVER_NARROWED = /^(profiles|student\.assessment)\./;
const TIME_TO_PARK = 3_000;

const moods: [string, Mood | undefined][] = [
  ['are in order', undefined],
  ['run no markup of the server', 'markup'],
  ['stand with gaps in their records', 'gaps'],
  ['stand without their lists', 'nothing'],
];

const messages = (page: Page) => page.getByRole('alert').filter({ hasText: /\S/ }).allInnerTexts();

/** After a turn of the device the menu crosses the page on the way to its place. */
async function coveredActions(page: Page): Promise<string[]> {
  const until = Date.now() + TIME_TO_PARK;
  let hidden = await hiddenActions(page);
  while (hidden.length && Date.now() < until) hidden = await page.waitForTimeout(100).then(() => hiddenActions(page));
  return hidden;
}

/** What is wrong with the page as it is shown now. In a mood its looks are not judged. */
async function faultsOf(page: Page, mood: Mood | undefined): Promise<unknown[]> {
  const { width } = page.viewportSize()!;
  if (width === LARGE_TEXT.width) return [...(await overflow(page)), ...(await cutWords(page))];
  const words = await strayWords(page);
  if (mood) return [...words, ...((await page.locator('[onerror]').count()) ? ['markup in the page'] : [])];
  // An upright tablet has the wide window's content.
  const found = width === UPRIGHT.width ? [] : await barriers(page);
  return [...words, ...(await messages(page)), ...(await overflow(page)), ...found, ...(await coveredActions(page))];
}

function visitAll(pages: ListedPage[], account: DemoAccount | undefined, [claim, mood]: (typeof moods)[number]): void {
  test(`the ${account ?? 'stranger'}'s pages ${claim}: ${featuresOf(pages)}`, async ({ page, school, expectError }) => {
    // Each fault is told once, under the place where it was first met.
    const faults = new Map<string, string>();
    let place = 'the start';
    const note = (fault: unknown) => faults.has(String(fault)) || faults.set(String(fault), place);
    expectError(/./);
    page.on('pageerror', (error) => note(error.stack ?? error.message));
    page.on('console', (message) => message.type() === 'error' && note(message.text().split('\n', 3).join('\n')));
    const { settle, visits } = await beginWalk(page, school, { pages, account, timeForAVisit: 20_000 });
    school.mood = mood;
    await page.setViewportSize(PHONE);
    if (account) await arrive(page, account, '/#!/');

    const goTo = (address: string) => page.goto(address).then(settle);
    const resize = (size: typeof PHONE) => page.setViewportSize(size).then(settle);
    const startAtHome = async () => {
      if (account && !page.url().endsWith('#!/')) await goTo('/#!/');
      await page.setViewportSize(PHONE);
    };

    for (const { listed, visit } of visits) {
      const address = addressOf(listed, visit, school.school);
      // The way home costs as much as a visit, so in a mood each page opens from the last, in the window that it left.
      if (!mood || visit.open || NEVER_NARROWED.test(listed.state)) await startAtHome();
      place = address;
      const before = page.url();
      await (visit.open ? visit.open(page, settle).then(settle) : goTo(address));
      // A move that is refused leaves the last page standing, which must not be judged in this one's place.
      if (!visit.open && page.url() === before) await startAtHome().then(() => goTo(address));
      const isLedHome = listed.state !== 'home' && page.url().endsWith('#!/');
      // In a mood the page's record may be gone, but then the user is told.
      if (isLedHome && !(mood && (await messages(page)).length)) note(`${listed.state} leads home`);

      const sizes = mood ? [PHONE, WIDE] : [PHONE, LARGE_TEXT, UPRIGHT, WIDE];
      if (page.viewportSize()!.width !== PHONE.width) sizes.reverse();
      for (const size of sizes) {
        place = `${address} at ${size.width}`;
        if (size !== sizes[0]) await resize(size);
        (await faultsOf(page, mood)).forEach(note);
      }
      for (const size of !mood && (await hasMainAction(page)) ? FURTHER_WINDOWS : []) {
        place = `${address} at ${size.width}`;
        await resize(size);
        (await coveredActions(page)).forEach(note);
      }
    }
    // The last page is left like the others.
    await startAtHome();
    expect([...faults].map(([fault, where]) => `${where}: ${fault}`)).toEqual([]);
  });
}

for (const account of [undefined, ...demoAccounts]) {
  for (const batch of inBatches(pagesOf(account))) for (const mood of moods) visitAll(batch, account, mood);
}

test('visits are declared only for pages that exist', () => {
  expect(listedPages.map(({ state }) => state)).toEqual(expect.arrayContaining(Object.keys(declaredVisits)));
});
