/*
 * Measures the moving menu in three ways: the gaps between drawn frames, the time from a tap to
 * the page's title and to a usable page, and what remains after many moves. An observer in the
 * page marks each change between moving and resting; measureFrames finds these marks in a browser
 * trace and takes the frames between them. Every act starts from a menu at rest, which is why
 * rest() stands between the acts.
 */
import type { Browser, Page } from '@playwright/test';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';

const ROUNDS = 5;
const MOVES = 60;

interface TraceEvent {
  /**
   * The name is either one of the marks set in the scenario or the browser's own name for a drawn
   * frame.
   */
  name: string;
  ts: number;
}

/** Milliseconds between the pictures that the browser shows while the menu moves, from an act until it rests. */
async function measureFrames(browser: Browser, page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const categories = ['blink.user_timing', 'devtools.timeline.frame', 'disabled-by-default-devtools.timeline.frame'];
  // The leading '-*' switches all other categories off, which keeps the trace small and its
  // recording light.
  await browser.startTracing(page, { categories: ['-*', ...categories] });
  await act();
  await page.waitForTimeout(500);
  await rest(page);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  // Trace times are in microseconds; the division gives milliseconds.
  const timesOf = (name: string) => traceEvents.filter((event) => event.name === name).map(({ ts }) => ts / 1000);
  const ends = timesOf('menu rests');
  // The first start belongs to the first end, and so on, which holds only if the trace begins at
  // rest. Frames at 100, 116 and 133 give 16 and 17; a movement with fewer than two frames gives
  // nothing.
  return timesOf('menu moves').flatMap((start, index) => {
    const shown = timesOf('DrawFrame').filter((moment) => moment >= start && moment <= ends[index]);
    return shown.slice(1).map((moment, frame) => moment - shown[frame]);
  });
}

/** Waits until nothing moves any more. */
async function rest(page: Page): Promise<void> {
  const isResting = () => !document.documentElement.classList.contains('_pointerEvents');
  // One movement can follow another after a short gap, so a rest counts only if it still holds 200
  // ms later.
  do {
    await page.waitForFunction(isResting);
    await page.waitForTimeout(200);
  } while (!(await page.evaluate(isResting)));
}

/** Milliseconds from a tap on an item until the header shows the title of its page. */
function tapToTitle(page: Page, item: string, title: string): Promise<number> {
  return page.evaluate(
    ([selector, wanted]) =>
      new Promise<number>((done) => {
        const heading = document.querySelector('s-header h1')!;
        const start = performance.now();
        // The observer is in place before the click, so a title that changes at once is not
        // missed. It reacts to changes only: the header must not show the wanted title beforehand.
        new MutationObserver((_changes, observer) => {
          if (heading.textContent!.trim() !== wanted) return;
          observer.disconnect();
          done(performance.now() - start);
        }).observe(heading, { characterData: true, childList: true, subtree: true });
        document.querySelector<HTMLElement>(selector)!.click();
      }),
    [item, title],
  );
}

/** A place of the page that the menu never covers. */
const ASIDE = { x: 1200, y: 400 };

/** Milliseconds from a tap on an item until its page can be seen, and from then until a press on the page reaches it. */
function tapToPress(page: Page, item: string): Promise<{ seen: number; usable: number }> {
  return page.evaluate(
    ([selector, { x, y }]) =>
      new Promise<{ seen: number; usable: number }>((done) => {
        // The page on show is the element directly inside the view; a different element there
        // means that the new page has come.
        const shownPage = () => document.querySelector('app-root > ui-view > *');
        const before = shownPage();
        const start = performance.now();
        let seen = 0;
        const look = () => {
          const now = performance.now() - start;
          if (!seen && shownPage() && shownPage() !== before) seen = now;
          // Asks which element lies at the point, as a press would. If the page is seen at 120 but
          // covered until 180, usable is 60; if nothing covers it, usable is 0.
          if (seen && shownPage()!.contains(document.elementFromPoint(x, y))) done({ seen, usable: now - seen });
          else requestAnimationFrame(look);
        };
        document.querySelector<HTMLElement>(selector)!.click();
        requestAnimationFrame(look);
      }),
    [item, ASIDE] as const,
  );
}

/** The circular menu: what is seen of its movements, the times from a tap to its page, and what many moves leave. */
export const scenario: Scenario = async (stage) => {
  // The movements are the subject here, so the page is told that reduced motion is not wanted.
  const page = await stage.arrive(await stage.openSchool(), 'employee', '/', { reducedMotion: 'no-preference' });
  await page.evaluate(() => {
    new MutationObserver(() => {
      const isMoving = document.documentElement.classList.contains('_pointerEvents');
      performance.mark(isMoving ? 'menu moves' : 'menu rests');
    }).observe(document.documentElement, { attributeFilter: ['class'] });
  });
  await rest(page);

  const frames: Record<string, number[]> = { opens: [], parks: [], 'comes back': [] };
  const titles: number[] = [];
  // Runs six rounds for five results, as the first is left out of the frames here and of the
  // titles below.
  for (let round = 0; round <= ROUNDS; round++) {
    // The order matters: each act starts from the state that the one before it leaves, and the
    // last brings the menu back for the next round.
    const acts: [string, () => Promise<unknown>][] = [
      ['opens', () => page.locator('.m-site__btn').click()],
      ['opens', () => page.locator('.m-site__btn').click()],
      ['parks', async () => titles.push(await tapToTitle(page, '._homework > a', 'Homework'))],
      ['comes back', () => page.locator('._homework > a').click()],
    ];
    for (const [kind, act] of acts) {
      const measured = await measureFrames(stage.browser, page, act);
      // The first round loads the page.
      if (round > 0) frames[kind].push(...measured);
    }
  }

  const presses: { seen: number; usable: number }[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    presses.push(await tapToPress(page, '._homework > a'));
    await rest(page);
    // Brings the menu back, so that the next tap starts from the same place.
    await page.locator('._homework > a').click();
    await rest(page);
  }

  // The browser's counter only grows, so the figure is the difference between two readings three
  // seconds apart.
  const redrawn = async () => (await stage.counters(page))['RecalcStyleCount'];
  const atRest = await redrawn();
  await page.waitForTimeout(3000);
  return [
    ...Object.entries(frames).flatMap(([kind, list]) => smoothness(`It ${kind}`, list)),
    time('Tap to title', titles.slice(1), 100),
    time(
      'Tap until the page can be seen',
      presses.map(({ seen }) => seen),
    ),
    time(
      'From then until a press on it works',
      presses.map(({ usable }) => usable),
      100,
    ),
    { name: 'Pictures drawn anew in three seconds at rest', value: (await redrawn()) - atRest, aim: 0 },
    ...(await stage.leftBehind(page, MOVES, 'moves', async (move) => {
      // Goes through three items in turn, so each move leads to another page than the last.
      await page.locator(['._homework > a', '._calendar > a', '._timetable > a'][move % 3]).click();
      await rest(page);
      await page.locator('.m-site__item._current > a').click();
      await rest(page);
    })),
  ];
};
