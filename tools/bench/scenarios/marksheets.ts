/*
 * Times a marksheet of 200 learners by 30 columns: from the server's answer to the first visible
 * field, then digits, Tab and typing in a fill field. Every opening starts from the list of
 * selections. The keys wait until the last row exists, so that rows still being added do not slow
 * them.
 */
import type { Page } from '@playwright/test';
import { LARGE_MARKSHEET } from '../../../demo-school/answers/marksheets.ts';
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds } from '../timing.ts';

/** Milliseconds from a key until the next picture is drawn. */
async function timeOfKey(page: Page, key: string): Promise<number> {
  // The promise is wrapped in an object, since a bare one would be awaited here, before the key
  // that settles it is pressed.
  const watch = await page.evaluateHandle(() => ({
    time: new Promise<number>((done) => {
      // The event's own time stamp is the start, so any wait before the listener runs is counted
      // too.
      const measure = ({ timeStamp }: Event) =>
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - timeStamp)));
      window.addEventListener('keydown', measure, { once: true, capture: true });
    }),
  }));
  await page.keyboard.press(key);
  const passed = await watch.evaluate((watched) => watched.time);
  await page.waitForTimeout(150);
  return passed;
}

/** 200 learners by 30 columns: from the answer to the first field; then keys, once all rows are drawn. */
export const scenario: Scenario = async (stage) => {
  const school = await stage.openSchool();
  const page = await stage.arrive(school, 'employee');

  const opens = await rounds(3, async () => {
    await page.goto('/#!/marksheets/selections');
    await page.locator('l-marksheets-select').waitFor();
    // Without this, the search below would find the answer of an earlier round.
    await page.evaluate(() => performance.clearResourceTimings());
    await page.goto(`/#!/marksheets/selections/${LARGE_MARKSHEET}/learners`);
    // Any falsy value makes the browser look again: no answer yet, no field, or a field of height
    // 0. The first number ends the wait.
    const passed = await page.waitForFunction(() => {
      const entries = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const answer = entries.find(({ name }) => name.endsWith('Quorvel.Marksheet'));
      return (
        answer && document.querySelector('l-marksheet input')?.clientHeight && performance.now() - answer.responseEnd
      );
    });
    return (await passed.jsonValue())!;
  });

  await page.locator('.learners tr').nth(199).waitFor({ state: 'attached', timeout: 120_000 });
  // A 4 is typed and then deleted in turn, so the field never fills up.
  const digit = (round: number) => timeOfKey(page, round % 2 ? 'Backspace' : '4');
  await page.locator('.learners tr').nth(5).locator('input[type=number]').first().focus();
  const keys = await rounds(9, digit);
  const tabs = await rounds(14, () => timeOfKey(page, 'Tab'));
  await page.locator('.fill [aria-expanded]').nth(2).click();
  await page.locator('.fill input').focus();
  const fills = await rounds(9, digit);
  return [
    time('200 by 30 marks: first rows', opens, 1000),
    time('200 by 30 marks: key', keys, 50),
    time('200 by 30 marks: Tab', tabs, 50),
    time('200 by 30 marks: key in a fill field', fills, 100),
  ];
};
