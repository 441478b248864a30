import { type DemoAccount, demoAccounts } from '../../demo-school/accounts.ts';
import type { Mood } from '../../demo-school/server/moods.ts';
import type { ListedPage } from '../../tools/list-pages.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, test } from '../journey.ts';
import { followRequests, overflow, strayWords } from './faults.ts';
import { addressOf, declaredVisits, listedPages } from './visits.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

// From narrow to wide, since some pages lead home when their window shrinks.
const PHONE = { width: 390, height: 844 };
const UPRIGHT = { width: 768, height: 1024 };
const WIDE = { width: 1024, height: 768 };
const PAGES_OF_A_JOURNEY = 8;
const TIME_FOR_A_VISIT = 20_000;

const moods: [string, Mood | undefined][] = [
  ['are in order', undefined],
  ['run no markup of the server', 'markup'],
  ['stand with gaps in their records', 'gaps'],
  ['stand without their lists', 'nothing'],
];

const messages = (page: Page) => page.getByRole('alert').filter({ hasText: /\S/ }).allInnerTexts();

/** What is wrong with the page as it is shown now. In a mood its looks are not judged. */
async function faultsOf(page: Page, mood: Mood | undefined): Promise<unknown[]> {
  const words = await strayWords(page);
  if (mood) return [...words, ...((await page.locator('[onerror]').count()) ? ['markup in the page'] : [])];
  // An upright tablet has the wide window's content.
  const found = page.viewportSize()!.width === UPRIGHT.width ? [] : await barriers(page);
  return [...words, ...(await messages(page)), ...(await overflow(page)), ...found];
}

function visitAll(pages: ListedPage[], account: DemoAccount | undefined, [claim, mood]: (typeof moods)[number]): void {
  const names = new Set(pages.map(({ state }) => state.replace(/^student\.(?=.)/, '').split('.')[0]));

  test(`the ${account ?? 'stranger'}'s pages ${claim}: ${[...names].join(', ')}`, async ({
    page,
    school,
    expectError,
  }) => {
    // Each fault is told once, under the place where it was first met.
    const faults = new Map<string, string>();
    let place = 'the start';
    const note = (fault: unknown) => faults.has(String(fault)) || faults.set(String(fault), place);
    expectError(/./);
    page.on('pageerror', (error) => note(error.stack ?? error.message));
    page.on('console', (message) => message.type() === 'error' && note(message.text().split('\n', 3).join('\n')));
    const settle = followRequests(page);

    school.clock = new Date(2026, 10, 9, 11, 15);
    await page.clock.setSystemTime(school.clock);
    school.mood = mood;
    const visits = pages
      .flatMap((listed) => (declaredVisits[listed.state]?.(school.school) ?? [{}]).map((visit) => ({ listed, visit })))
      .filter(({ visit }) => !account || (visit.accounts?.includes(account) ?? true));
    test.setTimeout(test.info().timeout + visits.length * TIME_FOR_A_VISIT);
    await page.setViewportSize(PHONE);
    if (account) await arrive(page, account, '/#!/');

    for (const { listed, visit } of visits) {
      const address = addressOf(listed, visit, school.school);
      place = address;
      if (visit.open) await visit.open(page);
      else await page.goto(address);
      await settle();
      const isLedHome = listed.state !== 'home' && page.url().endsWith('#!/');
      // In a mood the page's record may be gone, but then the user is told.
      if (isLedHome && !(mood && (await messages(page)).length)) note(`${listed.state} leads home`);
      for (const size of mood ? [PHONE, WIDE] : [PHONE, UPRIGHT, WIDE]) {
        place = `${address} at ${size.width}`;
        if (size !== PHONE) await page.setViewportSize(size).then(settle);
        (await faultsOf(page, mood)).forEach(note);
      }
      if (account) await page.goto('/#!/').then(settle);
      await page.setViewportSize(PHONE);
    }
    expect([...faults].map(([fault, where]) => `${where}: ${fault}`)).toEqual([]);
  });
}

/** Loading the client costs as much as several visits, so small features share a journey. */
function inBatches(pages: ListedPage[]): ListedPage[][] {
  const batches: ListedPage[][] = [];
  for (const listed of pages) {
    const last = batches.at(-1);
    if (last && (last.length < PAGES_OF_A_JOURNEY || last.at(-1)!.feature === listed.feature)) last.push(listed);
    else batches.push([listed]);
  }
  return batches;
}

for (const account of [undefined, ...demoAccounts]) {
  const pages = listedPages.filter(({ isPublic, roles }) =>
    account ? !isPublic && roles.includes(account) : isPublic,
  );
  for (const batch of inBatches(pages)) for (const mood of moods) visitAll(batch, account, mood);
}

test('visits are declared only for pages that exist', () => {
  expect(listedPages.map(({ state }) => state)).toEqual(expect.arrayContaining(Object.keys(declaredVisits)));
});
