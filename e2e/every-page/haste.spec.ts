import { type DemoAccount, demoAccounts } from '../../demo-school/accounts.ts';
import type { ListedPage } from '../../tools/list-pages.ts';
import { arrive, expect, signOut, test } from '../journey.ts';
import { leaveEarly, tryInHaste } from './haste.ts';
import { heldByServices } from './leftovers.ts';
import { addressOf, featuresOf, inBatches, pagesOf } from './visits.ts';
import { beginPressing } from './walk.ts';

// Only the development build tells which services there are.
test.use({ client: 'dist/kit/browser', contextOptions: { reducedMotion: 'reduce' } });

/** Markup stands in every text of the school, and people's numbers begin so. */
const ABOUT_PEOPLE = /onerror|\b200\d{3}\b/;
/** The school's name and its ways to sign in, which the login page shows. */
const KEPT = /^ConfigService\.schoolEnv\./;

function hurryThrough(pages: ListedPage[], account: DemoAccount): void {
  test(`the ${account}'s pages stand haste and leave nothing behind: ${featuresOf(pages)}`, async ({
    page,
    school,
  }) => {
    const { settle, visits } = await beginPressing(page, school, { pages, account, timeForAVisit: 40_000 });
    school.mood = 'markup';
    await arrive(page, account, '/#!/');

    const goHome = async () => {
      await page.goto('/#!/').then(settle);
      // A page that would lose something asks first; on a busy machine a moment later.
      const yes = page.getByRole('dialog').getByRole('button', { name: 'Yes' });
      await yes
        .or(page.getByRole('heading', { name: 'Home', level: 1, exact: true }))
        .first()
        .waitFor();
      if (await yes.count()) await yes.last().click().then(settle);
      if (page.url().endsWith('#!/')) return;
      await page.goto('about:blank');
      await page.goto('/#!/').then(settle);
    };
    const reader = school.school.accounts.find(({ username }) => username === account)!;
    const faults: string[] = [];
    for (const { listed, visit } of visits) {
      const address = addressOf(listed, visit, school.school);
      const open = async () => {
        await goHome();
        await (visit.open ? visit.open(page, settle) : page.goto(address)).then(settle);
      };
      await goHome();
      const early = visit.open ? [] : await leaveEarly(page, school, settle, address);
      const before = school.calls.length;
      await open();
      // A learner has the same number, whom the page is not about.
      const mixedUp = school.calls
        .slice(before)
        .filter(({ params }) => String(params['learner_id']) === reader.personId);
      if (account !== 'learner') early.push(...mixedUp.map(({ method }) => `${method} takes the reader for a learner`));
      const hasty = await tryInHaste(page, school, settle, open);
      faults.push(...[...early, ...hasty].map((fault) => `${address}: ${fault}`));
    }
    expect.soft(faults).toEqual([]);

    await goHome();
    expect(await heldByServices(page, ABOUT_PEOPLE)).not.toEqual([]);
    await signOut(page);
    await page.getByLabel('Username').waitFor();
    await settle();
    expect((await heldByServices(page, ABOUT_PEOPLE)).filter((place) => !KEPT.test(place))).toEqual([]);
  });
}

for (const account of demoAccounts) for (const batch of inBatches(pagesOf(account))) hurryThrough(batch, account);
