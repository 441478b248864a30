/*
 * Starts a demo school and a browser, logs in and then drives the menu in two parts. The first
 * runs slowed and takes frame times from browser traces and title times from inside the page. The
 * second runs at full speed and compares memory counters before and after many moves. Both rely on
 * marks or classes on the root element to know when the menu moves, so each act waits for rest
 * before the next.
 */
import { type Browser, type Page, chromium } from '@playwright/test';
import { startSchoolServer } from '../../demo-school/server/school-server.ts';
import { provideChromium } from '../chromium.ts';

/**
 * Measures the circular menu of a built client, on a browser slowed four times: `tsx tools/bench/menu.ts [folder]`.
 * What is seen of its movements, the time from a tap to the new title, and what many moves leave behind.
 */
const SLOWED = 4;
const ROUNDS = 5;
const MOVES = 60;
const client = process.argv[2] ?? 'dist/quorvel/browser';

/**
 * Sorts a copy, so the caller's order stays. Of an even number it takes the upper middle: 1, 2, 3,
 * 4 gives 3.
 */
const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)];

interface TraceEvent {
  name: string;
  ts: number;
}

/** Milliseconds between the pictures that the browser shows while the menu moves, from an act until it rests. */
async function measureFrames(browser: Browser, page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const categories = ['blink.user_timing', 'devtools.timeline.frame', 'disabled-by-default-devtools.timeline.frame'];
  // "-*" shuts out all other categories, which keeps the trace small and its own cost low.
  await browser.startTracing(page, { categories: ['-*', ...categories] });
  await act();
  // Gives the movement time to begin; otherwise the wait for rest could find the menu still
  // standing and end at once.
  await page.waitForTimeout(500);
  await rest(page);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  // Trace times are in microseconds.
  const timesOf = (name: string) => traceEvents.filter((event) => event.name === name).map(({ ts }) => ts / 1000);
  const ends = timesOf('menu rests');
  // The first start belongs to the first end, and so on. A start without an end yields no frames,
  // since no time compares as below undefined.
  return timesOf('menu moves').flatMap((start, index) => {
    const shown = timesOf('DrawFrame').filter((time) => time >= start && time <= ends[index]);
    // Frames at 100, 116 and 150 give 16 and 34. A movement with fewer than two frames adds
    // nothing.
    return shown.slice(1).map((time, frame) => time - shown[frame]);
  });
}

/** Waits until nothing moves any more. */
async function rest(page: Page): Promise<void> {
  const isResting = () => !document.documentElement.classList.contains('_pointerEvents');
  // Looks again after 200 ms, because one movement may follow closely on another.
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
        // The clock runs inside the page, so the way between this process and the browser is not
        // counted. The heading element must outlast the change of page, as only this one is
        // watched.
        const heading = document.querySelector('s-header h1')!;
        const start = performance.now();
        new MutationObserver((_changes, observer) => {
          if (heading.textContent!.trim() !== wanted) return;
          observer.disconnect();
          done(performance.now() - start);
        }).observe(heading, { characterData: true, childList: true, subtree: true });
        // Clicks only after the observer is in place, so that no change is missed.
        document.querySelector<HTMLElement>(selector)!.click();
      }),
    [item, title],
  );
}

/**
 * Port 0 lets the system pick a free port, which is read back from the school's address below.
 */
const school = await startSchoolServer({ port: 0, static: client });
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--host-resolver-rules=MAP *.test localhost'],
});
const page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
const devTools = await page.context().newCDPSession(page);
await devTools.send('Performance.enable');
/**
 * Collects garbage first, so the heap shows what is still held.
 */
const measure = async () => {
  await devTools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devTools.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
};

await page.goto(`http://oakhill.test:${new URL(school.url).port}/`);
await page.getByLabel('Username').fill('employee');
await page.getByLabel('Password').fill('demo-school');
await page.getByRole('button', { name: 'Log in', exact: true }).click();
await page.locator('m-site').waitFor();
// Set up after the login, because loading a document would discard the observer. Its marks are
// what the frame measurement looks for in the trace.
await page.evaluate(() => {
  new MutationObserver(() => {
    const isMoving = document.documentElement.classList.contains('_pointerEvents');
    performance.mark(isMoving ? 'menu moves' : 'menu rests');
  }).observe(document.documentElement, { attributeFilter: ['class'] });
});
await page.waitForTimeout(1000);
await rest(page);

const frames: Record<string, number[]> = { opens: [], parks: [], 'comes back': [] };
const titles: number[] = [];
await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
// Runs six times for five counted rounds. Round 0 adds no frames, and its title time is removed
// after the loop. Two acts share "opens", so that list holds ten movements.
for (let round = 0; round <= ROUNDS; round++) {
  const acts: [string, () => Promise<unknown>][] = [
    ['opens', () => page.locator('.m-site__btn').click()],
    ['opens', () => page.locator('.m-site__btn').click()],
    ['parks', async () => titles.push(await tapToTitle(page, '._homework > a', 'Homework'))],
    ['comes back', () => page.locator('._homework > a').click()],
  ];
  for (const [kind, act] of acts) {
    const measured = await measureFrames(browser, page, act);
    // The first round loads the page.
    if (round > 0) frames[kind].push(...measured);
  }
}
titles.shift();
await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });

const atRest = await measure();
await page.waitForTimeout(3000);
const before = await measure();
// Visits the three pages in turn, 20 times each, and goes back through the current item, so that
// both measurements see the menu in the same state.
for (let move = 0; move < MOVES; move++) {
  await page.locator(['._homework > a', '._calendar > a', '._timetable > a'][move % 3]).click();
  await rest(page);
  await page.locator('.m-site__item._current > a').click();
  await rest(page);
}
const after = await measure();
await browser.close();
await school.close();

console.log(
  `Browser slowed ${SLOWED} times, ${ROUNDS} rounds. Aims: median below 17 ms, none over 50; title within 100.`,
);
for (const [kind, list] of Object.entries(frames)) {
  const late = list.filter((length) => length > 50).length;
  const longest = Math.max(...list).toFixed(0);
  console.log(
    `The menu ${kind}: median ${median(list).toFixed(1)} ms, longest ${longest}, ${late} of ${list.length} over 50`,
  );
}
console.log(`Tap to title: median ${median(titles).toFixed(0)} ms, longest ${Math.max(...titles).toFixed(0)}`);
console.log(`Three seconds at rest: ${before['RecalcStyleCount'] - atRest['RecalcStyleCount']} pictures drawn anew`);
for (const name of ['JSHeapUsedSize', 'Nodes', 'JSEventListeners']) {
  console.log(`${name} before and after ${MOVES} moves: ${before[name]}, ${after[name]}`);
}
