/*
 * Enlarges the demo school's referrals and medical tests, then times clicks in the referral list
 * and the way from an answer to the drawn list of tests. Both parts share one page and one server,
 * and the second changes the server's tests while it runs. Its rounds build on each other, as each
 * adds one void result that the next still finds.
 */
import type { Page } from '@playwright/test';
import { safeguarding } from '../../../demo-school/answers/child-protection.ts';
import { testing } from '../../../demo-school/answers/medical-tests.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const ROUNDS = 7;

/** The safeguarding team's list with 1,000 referrals, and the medical tests of 2,000 participants. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool({ learners: 2000 });
  const { learners } = server.school;
  const { referrals } = safeguarding(server.school);
  // Repeats the first five referrals, which must exist, each time for another learner.
  for (let place = referrals.length; place < 1000; place++) {
    // The ranges keep month, day and minute valid without padding: place 20 gives 2026-03-12
    // 09:30:00.
    const created = `2026-0${1 + (place % 9)}-${10 + (place % 18)} 09:${10 + (place % 50)}:00`;
    referrals.push({ ...referrals[place % 5], id: String(place + 1), learner_id: learners[place].id, created });
  }
  // Three tests for each learner; the day at the end of the id tells them apart.
  testing(server.school).tests = learners.flatMap((person) =>
    [10, 17, 24].map((day) => ({ id: `${person.id}${day}`, person, scheduled: `2026-11-${day} 08:30` })),
  );

  const page = await stage.arrive(server, 'employee', '/#!/childprotection/list?page=manage');
  const button = (name: string) => page.getByRole('button', { name, exact: true }).first();
  // Clicks the same element in each round, so a checkbox is ticked and unticked in turn.
  const press = (selector: string) => rounds(ROUNDS, () => timeOfClick(page.locator(selector).first()));
  const figures = [
    time('Tick one referral', await press('tbody input'), 50),
    time('Tick all', await press('thead input'), 50),
    time('Sort by learner', await press('[uiSortButton=learner] button'), 50),
  ];

  await page.evaluate(() => (location.hash = '#!/medicaltest'));
  const openings = await rounds(ROUNDS, async () => {
    await button('Staff Dashboard').click();
    await page.locator('test-dashboard').waitFor();
    return afterList(page, 0, () => button('Medical tests').click());
  });
  const results = await rounds(ROUNDS, async (round) => {
    await button('Enter result').click();
    await page.getByRole('radio', { name: 'negative' }).check();
    // Only the new list brings this second result.
    testing(server.school).tests[17 - round].result = 'void';
    return afterList(page, round + 1, () => button('Save').click());
  });
  return [
    ...figures,
    time('Tests: answer to page', openings, 100),
    time('Tests: answer to list after a result', results, 100),
  ];
};

/** Milliseconds from the longest answer until the tests are drawn with so many void results. */
async function afterList(page: Page, voids: number, act: () => Promise<void>): Promise<number> {
  // Started before the act, so the timings are cleared before the click sends its request.
  const drawn = page.evaluate(async (count) => {
    performance.clearResourceTimings();
    let text = '';
    // A text with one void splits into two pieces, so count 1 waits for the first of them. With
    // count 0 any text will do.
    while (!text || text.split('void').length <= count) {
      await new Promise(requestAnimationFrame);
      text = document.querySelector('.participants')?.textContent ?? '';
    }
    await new Promise((done) => setTimeout(done));
    const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // The list is by far the largest answer, so the biggest body is taken to be it.
    return performance.now() - answers.sort((one, other) => other.decodedBodySize - one.decodedBodySize)[0].responseEnd;
  }, voids);
  await act();
  return drawn;
}
