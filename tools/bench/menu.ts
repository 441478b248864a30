import { type Page, chromium } from '@playwright/test';
import { startSchoolServer } from '../../demo-school/server/school-server.ts';
import { provideChromium } from '../chromium.ts';

/**
 * Measures the circular menu of a built client on a browser slowed four times: `tsx tools/bench/menu.ts [folder]`.
 * Frames while it opens, parks and comes back; the time from a tap to the new title; and what many moves leave behind.
 */
const SLOWED = 4;
const ROUNDS = 5;
const MOVES = 60;
const client = process.argv[2] ?? 'dist/quorvel/browser';

const sorted = (values: number[]) => [...values].sort((one, other) => one - other);
const median = (values: number[]) => sorted(values)[Math.floor(values.length / 2)];

/** The lengths of the frames from now until the menu rests again. */
function startFrames(page: Page): Promise<() => Promise<number[]>> {
  return page
    .evaluate(() => {
      const frames: number[] = [];
      Object.assign(window, { frames });
      let last = performance.now();
      const follow = (time: number) => {
        frames.push(time - last);
        last = time;
        if ((window as never as { frames: unknown }).frames === frames) requestAnimationFrame(follow);
      };
      requestAnimationFrame(follow);
    })
    .then(() => async () => {
      // It starts to move a moment after the tap.
      await page.waitForTimeout(300);
      await page.waitForFunction(() => !document.documentElement.classList.contains('_pointerEvents'));
      return page.evaluate(() => {
        const { frames } = window as never as { frames: number[] };
        Object.assign(window, { frames: null });
        return frames.slice(1);
      });
    });
}

/** Milliseconds from the tap on a link until the header shows the page's title. */
function tapToTitle(page: Page, link: string, title: string): Promise<number> {
  return page.evaluate(
    ([selector, wanted]) =>
      new Promise<number>((done) => {
        const heading = document.querySelector('s-header h1')!;
        const start = performance.now();
        const look = () => {
          if (heading.textContent!.trim() !== wanted) return;
          observer.disconnect();
          done(performance.now() - start);
        };
        const observer = new MutationObserver(look);
        observer.observe(heading, { characterData: true, childList: true, subtree: true });
        document.querySelector<HTMLElement>(selector)!.click();
      }),
    [link, title],
  );
}

const rested = (page: Page) =>
  page.waitForFunction(
    () => !!document.querySelector('m-site') && !document.documentElement.classList.contains('_pointerEvents'),
  );

const school = await startSchoolServer({ port: 0, static: client });
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--host-resolver-rules=MAP *.test localhost'],
});
const page = await browser.newPage({ viewport: { width: 1280, height: 800 } });
// Functions that are sent to the page call this helper of the TypeScript loader.
await page.addInitScript('globalThis.__name = (named) => named');
const devTools = await page.context().newCDPSession(page);
await devTools.send('Performance.enable');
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
await page.waitForTimeout(3000);
await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });

const frames: Record<string, number[]> = { opens: [], parks: [], 'comes back': [] };
const titles: number[] = [];
const follow = async (kind: string, act: () => Promise<unknown>) => {
  const end = await startFrames(page);
  await act();
  frames[kind].push(...(await end()));
  await page.waitForTimeout(700);
};
for (let round = 0; round <= ROUNDS; round++) {
  await follow('opens', () => page.locator('.m-site__btn').click());
  await follow('opens', () => page.locator('.m-site__btn').click());
  await follow('parks', async () => titles.push(await tapToTitle(page, '.m-site__link._, ._homework > a', 'Homework')));
  await follow('comes back', () => page.locator('._homework > a').click());
  // The first round loads the page.
  if (round === 0) for (const list of [...Object.values(frames), titles]) list.splice(0);
}

await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
const atRest = await measure();
await page.waitForTimeout(3000);
const stillAtRest = await measure();
const before = await measure();
for (let move = 0; move < MOVES; move++) {
  await rested(page);
  await page.locator(['._homework > a', '._calendar > a', '._timetable > a'][move % 3]).click();
  await page.waitForTimeout(100);
  await rested(page);
  await page.locator('.m-site__item._current > a').click();
  await page.waitForTimeout(500);
}
await page.waitForTimeout(2000);
const after = await measure();
await browser.close();
await school.close();

console.log(
  `Browser slowed ${SLOWED} times, ${ROUNDS} rounds. Aims: median below 17 ms, none over 50; title within 100.`,
);
for (const [kind, list] of Object.entries(frames)) {
  const over = list.filter((length) => length > 50).length;
  console.log(
    `Frames while the menu ${kind}: median ${median(list).toFixed(1)} ms, longest ${Math.max(...list).toFixed(0)}, ` +
      `${over} of ${list.length} over 50`,
  );
}
console.log(`Tap to title: median ${median(titles).toFixed(0)} ms, longest ${Math.max(...titles).toFixed(0)}`);
console.log(`Three seconds at rest: ${stillAtRest['LayoutCount'] - atRest['LayoutCount']} layouts`);
for (const name of ['JSHeapUsedSize', 'Nodes', 'JSEventListeners']) {
  console.log(`${name} before and after ${MOVES} moves: ${before[name]}, ${after[name]}`);
}
