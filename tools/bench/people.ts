/*
 * Starts a demo school with many learners, opens the picker in a new group and measures it in
 * stages. Searches and ticks come first, then the scroll to the end, then ticks with the long list
 * drawn, all slowed. Last, at full speed, the picker is opened and closed many times between two
 * readings of the memory counters. The stages depend on each other: the later ticks need the list
 * that the scroll has filled.
 */
import { type Page, chromium } from '@playwright/test';
import { startSchoolServer } from '../../demo-school/server/school-server.ts';
import { provideChromium } from '../chromium.ts';

/**
 * Measures the learner picker of a built client with 2,000 learners, on a browser slowed four times:
 * `tsx tools/bench/people.ts [folder]`. How soon a search shows its result, what a tick costs, how the list scrolls to
 * its end, and what many openings leave behind.
 */
const SLOWED = 4;
const ROUNDS = 7;
const OPENINGS = 50;
const client = process.argv[2] ?? 'dist/quorvel/browser';

const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)];

/** Milliseconds from the last answer of a search until its result is on the screen. */
function searchFor(page: Page, text: string): Promise<number> {
  // All of this runs in the page, so that the answers' times and the drawing share one clock.
  return page.evaluate(async (wanted) => {
    // Leaves only this search's requests in the list that is read at the end.
    performance.clearResourceTimings();
    const field = document.querySelector<HTMLInputElement>('[name=learner_name]')!;
    const list = document.querySelector('l-student-search [role=list]')!;
    // Watches before the text is typed, so that even a quick change is seen. Only the first change
    // counts.
    const drawn = new Promise<number>((done) => {
      const observer = new MutationObserver(() => {
        observer.disconnect();
        // The frame callback runs before the picture is painted; the timeout inside it comes
        // after, so painting is usually included.
        requestAnimationFrame(() => setTimeout(() => done(performance.now())));
      });
      observer.observe(list, { childList: true, characterData: true, subtree: true });
    });
    field.value = wanted;
    // Setting a value by script fires no event, so the field's listeners need this one.
    field.dispatchEvent(new Event('input', { bubbles: true }));
    const end = await drawn;
    const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // Takes the latest answer that ended before the drawing: answers at 400 and 450 with a result
    // at 480 give 30. A search must send at least one request, for without any the maximum is
    // minus infinity and the result infinite.
    return end - Math.max(...answers.map(({ responseEnd }) => responseEnd).filter((time) => time < end));
  }, text);
}

/** Milliseconds from a tap on a learner until the tick is on the screen. */
function tick(page: Page): Promise<number> {
  return page.evaluate(
    () =>
      new Promise<number>((done) => {
        const start = performance.now();
        // The click's handlers run within this call, so their work is part of the time.
        document.querySelector<HTMLInputElement>('b-student-select input')!.click();
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
      }),
  );
}

const school = await startSchoolServer({ port: 0, static: client, learners: 2000 });
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--host-resolver-rules=MAP *.test localhost'],
});
/**
 * Asks the page for reduced motion, so that animations weigh less on the figures.
 */
const page = await browser.newPage({ viewport: { width: 1280, height: 800 }, reducedMotion: 'reduce' });
// Functions that are sent to the page call this helper of the TypeScript loader.
await page.addInitScript('globalThis.__name = (named) => named');
const devTools = await page.context().newCDPSession(page);
await devTools.send('Performance.enable');
const measure = async () => {
  // What one pass frees can hold more.
  for (let pass = 0; pass < 3; pass++) await devTools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devTools.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
};
/**
 * The last dialog is the one opened on top. Locators are looked up anew at each use, so this one
 * serves every opening.
 */
const picker = page.getByRole('dialog').last();
const rows = page.locator('b-student-select');
const open = async () => {
  await page.locator('group-form').getByRole('combobox', { name: 'Learners' }).click();
  await rows.first().waitFor();
};
/**
 * Waits until the rows have left the document; otherwise the next opening could take the old rows
 * for its own.
 */
const close = async () => {
  await picker.getByRole('button', { name: 'Close' }).first().click();
  await rows.first().waitFor({ state: 'detached' });
};

await page.goto(`http://oakhill.test:${new URL(school.url).port}/`);
await page.getByLabel('Username').fill('employee');
await page.getByLabel('Password').fill('demo-school');
await page.getByRole('button', { name: 'Log in', exact: true }).click();
await page.locator('m-site').waitFor();
await page.waitForTimeout(3000);
await page.getByRole('button', { name: 'Settings' }).click();
await page.getByRole('button', { name: 'Manage groups' }).click();
await page.getByRole('button', { name: 'New group' }).click();
await open();
await page.waitForTimeout(2000);
await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });

const searches: number[] = [];
const ticks: number[] = [];
// Eight rounds, of which the first only warms up and is cut off when the medians are printed. The
// four texts take turns, so each search differs from the one before and changes the list.
for (let round = 0; round <= ROUNDS; round++) {
  searches.push(await searchFor(page, ['ama', 'os', 'be', 'ch'][round % 4]));
  ticks.push(await tick(page));
  await page.waitForTimeout(800);
}
// Empties the field, so that the scroll does not run through the last search's result. Its time is
// dropped.
await searchFor(page, '');
await page.waitForTimeout(1500);

// The list grows while it is scrolled; every frame on the way counts.
const { frames, count } = await page.evaluate(async () => {
  const panel = [...document.querySelectorAll<HTMLElement>('.panel')].at(-1)!;
  const lengths: number[] = [];
  let last = performance.now();
  let drawn = 0;
  let still = 0;
  // Ends after 60 frames in a row without a new row; each change in the number of rows starts the
  // count again. This gives slow loading time to catch up.
  while (still < 60) {
    const time = await new Promise<number>(requestAnimationFrame);
    lengths.push(time - last);
    last = time;
    panel.scrollBy(0, 400);
    const { length } = document.getElementsByTagName('b-student-select');
    still = length === drawn ? still + 1 : 0;
    drawn = length;
  }
  // The first length began outside a frame, so it is left out.
  return { frames: lengths.slice(1), count: drawn };
});
const ticksAtEnd: number[] = [];
// All seven rounds count here, since ticking is warmed up by now.
for (let round = 0; round < ROUNDS; round++) ticksAtEnd.push(await tick(page));

await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
await close();
// One opening before the first reading, so that what is set up only once does not look like
// something left behind.
await open();
await close();
const before = await measure();
for (let opening = 0; opening < OPENINGS; opening++) {
  await open();
  await close();
}
// Lets late work finish before the second reading, which like the first is taken with the picker
// closed.
await page.waitForTimeout(2000);
const after = await measure();
await browser.close();
await school.close();

console.log(`2,000 learners, browser slowed ${SLOWED} times, medians of ${ROUNDS} rounds.`);
console.log(`Last answer to drawn result: ${median(searches.slice(1)).toFixed(0)} ms, aim 100`);
console.log(
  `Tick: ${median(ticks.slice(1)).toFixed(0)} ms; with ${count} drawn ${median(ticksAtEnd).toFixed(0)}, aim 50`,
);
console.log(
  `Scrolling to the end: median frame ${median(frames).toFixed(1)} ms, longest ${Math.max(...frames).toFixed(0)}, ` +
    `${frames.filter((length) => length > 50).length} of ${frames.length} over 50`,
);
// Growth that keeps step with the 50 openings points to something that closing does not release.
for (const name of ['JSHeapUsedSize', 'Nodes', 'JSEventListeners']) {
  console.log(`${name} before and after ${OPENINGS} openings: ${before[name]}, ${after[name]}`);
}
