import { demoAccounts } from '../../demo-school/accounts.ts';
import { followRequests } from '../every-page/faults.ts';
import { addressOf, featuresOf, inBatches, pagesOf, visitsOf } from '../every-page/visits.ts';
import { arrive, expect, test } from '../journey.ts';
import { MONDAY } from '../school.ts';
import { followSchool, speakMadeUp } from './languages-made-up.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

for (const account of demoAccounts) {
  for (const pages of inBatches(pagesOf(account))) {
    test(`every word on the ${account}'s pages can be translated: ${featuresOf(pages)}`, async ({ page, school }) => {
      school.clock = MONDAY;
      await page.clock.setSystemTime(school.clock);
      await speakMadeUp(page);
      const settle = followRequests(page);
      const findEnglish = followSchool(page);
      await arrive(page, account, '/#!/');
      for (const { listed, visit } of visitsOf(pages, account, school.school)) {
        // Those that no address opens are reached through English words.
        if (visit.open) continue;
        await page.goto(addressOf(listed, visit, school.school));
        await settle();
        expect.soft(await findEnglish(), listed.state).toEqual([]);
      }
    });
  }
}
