/*
 * Starts a local school server and a Chromium slowed by the given factor, logs in once and takes
 * the same register round after round. Each round opens the register, types five codes, then
 * switches to touch for a tick, a mark for everyone and the summary, and adds its figures to the
 * lists in times. The steps of a round build on the state the previous one left in the page, so
 * their order matters. Medians and longest times are printed after browser and server have closed.
 */
import { type Page, chromium } from '@playwright/test';
import { startSchoolServer } from '../../demo-school/server/school-server.ts';
import { provideChromium } from '../chromium.ts';

/**
 * Measures taking a large register in a built client: `tsx tools/bench/registers.ts [folder] [times slowed]`. The time
 * from the last reply until a mark can be typed; then a typed code, a tick, everybody's mark and the summary.
 */
const LEARNERS = 60;
const PERIODS = 8;
const ROUNDS = 10;
const client = process.argv[2] ?? 'dist/quorvel/browser';
const slowed = Number(process.argv[3] ?? 1);

/**
 * Sorts a copy, so the list itself keeps its order. Of ten values it takes index 5, the sixth
 * smallest, not the mean of the middle two. The list must not be empty.
 */
const median = (values: number[]) => [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)];

const periods = Array.from({ length: PERIODS }, (_, index) => ({
  id: index + 1,
  name: `${index + 1}:P${index + 1}`,
  is_requested: index === 2,
}));
/**
 * Periods 1 and 2 arrive already marked, periods 3 to 8 hold '-', and period 3 is the requested
 * one.
 */
const register = {
  id: 1,
  name: 'Year 7 assembly',
  type: 'Lesson',
  date: '2026-11-09',
  periods,
  meals: true,
  meal_attendance_link: true,
  meal_type: ['School lunch', 'Packed lunch', 'Milk', 'Halal', 'Vegan'].map((description, index) => ({
    id: index + 1,
    description,
    active: true,
  })),
  codes: {},
  learners: Array.from({ length: LEARNERS }, (_, index) => ({
    id: 200001 + index,
    forename: `Learner ${index}`,
    surname: 'Of the year',
    sen: 'K',
    behaviour_count: 2,
    achievement_count: 3,
    meal: { default_type_id: 1 },
    marks: periods.map(({ id }) => ({ period_id: id, mark: id < 3 ? '/' : '-' })),
  })),
};

/** Milliseconds from an act until the page shows what it brings, drawn. */
function timeUntil(page: Page, act: () => void, isDone: () => boolean): Promise<number> {
  // Functions cannot be passed to the page as arguments, so both travel as source text and are
  // rebuilt there. They must not use variables of this script, which do not exist in the page.
  return page.evaluate(
    ([first, wanted]) =>
      new Promise<number>((done) => {
        const isShown = new Function(`return (${wanted})()`) as () => boolean;
        const start = performance.now();
        const look = () => (isShown() ? done(performance.now() - start) : setTimeout(look));
        // The clock is already running here, so work done inside the click handlers counts too.
        (new Function(`(${first})()`) as () => void)();
        look();
      }),
    [String(act), String(isDone)],
  );
}

/**
 * Port 0 lets the system pick a free port; the address below reads it back from school.url.
 */
const school = await startSchoolServer({ port: 0, static: client });
school.answer(
  'Quorvel.Register',
  { jsonrpc: '2.0', id: '1', result: { success: true, ...register } },
  { lasting: true },
);
/**
 * The resolver rule sends oakhill.test to this machine, so the name needs no DNS entry.
 */
const browser = await chromium.launch({
  executablePath: await provideChromium(),
  args: ['--host-resolver-rules=MAP *.test localhost'],
});
const page = await browser.newPage({ viewport: { width: 1280, height: 800 }, reducedMotion: 'reduce' });
page.setDefaultTimeout(10_000);
// Functions that are sent to the page call this helper of the TypeScript loader.
await page.addInitScript('globalThis.__name = (named) => named');
const address = `http://oakhill.test:${new URL(school.url).port}/`;
await page.goto(address);
await page.getByLabel('Username').fill('employee');
await page.getByLabel('Password').fill('demo-school');
await page.getByRole('button', { name: 'Log in', exact: true }).click();
await page.locator('m-site').waitFor();
await page.waitForTimeout(3000);
const devTools = await page.context().newCDPSession(page);
// Set after the login, so that start-up runs at full speed. A rate of 1 slows nothing.
await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowed });

const times: Record<string, number[]> = { opens: [], 'typed code': [], tick: [], 'everybody’s mark': [], summary: [] };
// Eleven rounds, 0 to 10. Round 0 is emptied at the end, which leaves ten values in each list and
// fifty for the typed codes.
for (let round = 0; round <= ROUNDS; round++) {
  await page.goto(`${address}#!/registers?date=2026-11-09`);
  await page.locator('l-lessons').waitFor();
  // Without this, replies from earlier rounds would still be among the entries read below.
  await page.evaluate(() => performance.clearResourceTimings());
  await page.locator('l-lessons button').first().click();
  const focusedAt = await page.evaluate(
    () =>
      new Promise<number>((done) => {
        const look = () =>
          document.activeElement?.classList.contains('l-add-marks__input') ? done(performance.now()) : setTimeout(look);
        look();
      }),
  );
  // The latest end among these replies, on the same clock as focusedAt: replies ending at 180 and
  // 220 with the focus at 300 give 80 ms.
  const lastReply = await page.evaluate(() =>
    Math.max(
      ...performance
        .getEntriesByType('resource')
        .filter(({ name }) => /Quorvel\.(Register|RegisterCodes|Learners|AchievementBehaviourLookups)$/.test(name))
        .map((entry) => (entry as PerformanceResourceTiming).responseEnd),
    ),
  );
  times['opens'].push(focusedAt - lastReply);
  await page.waitForTimeout(1500);

  for (let key = 0; key < 5; key++) {
    // The time of the key itself, until the next field has the focus.
    await page.evaluate(() => {
      const once = { once: true, capture: true };
      const onFocus = (pressed: number) => () => Object.assign(window, { typed: performance.now() - pressed });
      // The focusin listener is added by the key itself, so an earlier focus does not count. The
      // key's timeStamp shares its clock with performance.now(), so time it spent waiting for a
      // busy page is included.
      window.addEventListener(
        'keydown',
        ({ timeStamp }) => window.addEventListener('focusin', onFocus(timeStamp), once),
        once,
      );
    });
    await page.keyboard.press('l');
    const typed = await page.waitForFunction(() => (window as never as { typed?: number }).typed);
    times['typed code'].push((await typed.jsonValue())!);
    // A value left here would satisfy the next key's wait at once.
    await page.evaluate(() => Object.assign(window, { typed: undefined }));
  }

  await page.evaluate(() => document.querySelector('l-register')!.scrollIntoView());
  await page.locator('pr-teacher').getByRole('button', { name: 'By touch' }).click();
  await page.locator('.touch').first().waitFor();
  await page.waitForTimeout(400);
  times['tick'].push(
    await timeUntil(
      page,
      () => document.querySelectorAll<HTMLElement>('.touch._here')[7].click(),
      () => document.querySelectorAll('.touch._here')[7].classList.contains('_lit'),
    ),
  );
  await page.getByRole('button', { name: 'Mark everyone' }).click();
  await page.locator('l-marks').waitFor();
  await page.waitForTimeout(400);
  // More than 50 lit cells are wanted for 60 learners, so a single mark does not end the time.
  times['everybody’s mark'].push(
    await timeUntil(
      page,
      () => document.querySelectorAll<HTMLElement>('l-marks button')[4].click(),
      () => document.querySelectorAll('.touch._else._lit').length > 50,
    ),
  );
  await page.waitForTimeout(400);
  times['summary'].push(
    await timeUntil(
      page,
      () => document.querySelector<HTMLElement>('pr-teacher .button._main')!.click(),
      () => !!document.querySelector('f-confirm-registers .group'),
    ),
  );
  await page.keyboard.press('Escape');
  // The next round begins with typed codes, so the register goes back to the keyboard view.
  await page.locator('pr-teacher').getByRole('button', { name: 'By keyboard' }).click();
  // The first round loads the pages and dialogs.
  if (round === 0) for (const list of Object.values(times)) list.splice(0);
}
await browser.close();
await school.close();

console.log(
  `${LEARNERS} learners, ${PERIODS} periods, meals; browser slowed ${slowed} times. Aims: 500 ms, then 50 each.`,
);
for (const [name, list] of Object.entries(times)) {
  console.log(`${name}: median ${median(list).toFixed(0)} ms, longest ${Math.max(...list).toFixed(0)}`);
}
