/*
 * Times the learner picker of a new group with 2,000 learners: searching, ticking the first row
 * with a short and with a long list, the frames while scrolling, and what 50 openings leave
 * behind. One open dialog serves all the timings. The search is emptied before the scrolling, so
 * that the list can grow to its full length, and the dialog is closed before the openings are
 * counted.
 */
import type { Page } from '@playwright/test';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeOfClick } from '../timing.ts';

const ROUNDS = 7;

/** The learner picker with 2,000 learners: a search, a tick, scrolling to the end, and what many openings leave. */
export const scenario: Scenario = async (stage) => {
  const page = await stage.arrive(await stage.openSchool({ learners: 2000 }), 'employee');
  const rows = page.locator('b-student-select');
  const open = async () => {
    await page.locator('group-form').getByRole('combobox', { name: 'Learners' }).click();
    await rows.first().waitFor();
  };
  const close = async () => {
    await page.getByRole('dialog').last().getByRole('button', { name: 'Close' }).first().click();
    // Waits for the rows to go; otherwise the next opening could take the old rows for its own.
    await rows.first().waitFor({ state: 'detached' });
  };
  const tick = () => timeOfClick(rows.first().locator('input'));
  const afterPause = (measure: () => Promise<number>) => page.waitForTimeout(800).then(measure);

  for (const name of ['Settings', 'Manage groups', 'New group']) await page.getByRole('button', { name }).click();
  await open();
  // Four texts take turns, so every round changes the result; round 4 begins again with the first.
  const searches = await rounds(ROUNDS, (round) =>
    afterPause(() => searchFor(page, ['ama', 'os', 'be', 'ch'][round % 4])),
  );
  const ticks = await rounds(ROUNDS, () => afterPause(tick));
  await searchFor(page, '');
  await page.waitForTimeout(1500);
  const { frames, count } = await scrollToEnd(page);
  const ticksAtEnd = await rounds(ROUNDS, tick);
  await close();
  return [
    time('Last answer to drawn result', searches, 100),
    time('Tick', ticks, 50),
    time(`Tick with ${count} drawn`, ticksAtEnd, 50),
    ...smoothness('Scrolling to the end', frames),
    ...(await stage.leftBehind(page, 50, 'openings', () => open().then(close))),
  ];
};

/** Milliseconds from the last answer of a search until its result is on the screen. */
function searchFor(page: Page, text: string): Promise<number> {
  return page.evaluate(async (wanted) => {
    performance.clearResourceTimings();
    const field = document.querySelector<HTMLInputElement>('[name=learner_name]')!;
    const list = document.querySelector('l-student-search [role=list]')!;
    const drawn = new Promise<number>((done) => {
      // The first change of the list counts as the result, and the time is taken after the drawing
      // that follows it.
      const observer = new MutationObserver(() => {
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => done(performance.now())));
      });
      observer.observe(list, { childList: true, characterData: true, subtree: true });
    });
    field.value = wanted;
    field.dispatchEvent(new Event('input', { bubbles: true }));
    const end = await drawn;
    const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // Answers that end after the drawing cannot have caused it and are left out. With answers at
    // 300 and 340 and a drawing at 395, the result is 55.
    return end - Math.max(...answers.map(({ responseEnd }) => responseEnd).filter((moment) => moment < end));
  }, text);
}

/** The list grows while it is scrolled; every frame on the way counts. */
function scrollToEnd(page: Page): Promise<{ frames: number[]; count: number }> {
  return page.evaluate(async () => {
    const panel = [...document.querySelectorAll<HTMLElement>('.panel')].at(-1)!;
    const lengths: number[] = [];
    let last = performance.now();
    let drawn = 0;
    let still = 0;
    // The end counts as reached after 60 frames in a row without a new row; one more row sets the
    // count back to 0. A short wait for further learners therefore does not stop the scrolling.
    while (still < 60) {
      const now = await new Promise<number>(requestAnimationFrame);
      lengths.push(now - last);
      last = now;
      panel.scrollBy(0, 400);
      const { length } = document.getElementsByTagName('b-student-select');
      still = length === drawn ? still + 1 : 0;
      drawn = length;
    }
    // The first length runs from the start of the script and not from a frame, so it is dropped.
    return { frames: lengths.slice(1), count: drawn };
  });
}
