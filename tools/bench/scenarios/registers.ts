/*
 * Times a register of 60 learners and eight periods: opening it, typing codes, one tick, a mark
 * for everybody, and the summary. The server is given a made-up register that it returns in every
 * round. Each round goes through the same acts on one page and adds a number to each list in
 * times, whose keys also name the figures. The typed codes come first, while the keyboard view is
 * on; the ticks need the touch view, which each round leaves again at its end.
 */
import { time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { leaveUnsaved, timeUntil } from '../timing.ts';

const LEARNERS = 60;
const PERIODS = 8;
const ROUNDS = 10;

/**
 * The third period is the one asked for.
 */
const periods = Array.from({ length: PERIODS }, (_, index) => ({
  id: index + 1,
  name: `${index + 1}:P${index + 1}`,
  is_requested: index === 2,
}));
/**
 * The learners have ids 200001 to 200060. Each has a '/' in periods 1 and 2 and a '-' in the other
 * six.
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

/** A large register: from the last reply until a mark can be typed; then a typed code, a tick, everybody's mark and the summary. */
export const scenario: Scenario = async (stage) => {
  const school = await stage.openSchool();
  school.answer(
    'Quorvel.Register',
    { jsonrpc: '2.0', id: '1', result: { success: true, ...register } },
    { lasting: true },
  );
  const page = await stage.arrive(school, 'employee');

  const times: Record<string, number[]> = {
    opens: [],
    'typed code': [],
    tick: [],
    'everybody’s mark': [],
    summary: [],
  };
  // Eleven rounds give ten results, because the lists are emptied after the first.
  for (let round = 0; round <= ROUNDS; round++) {
    await page.goto('/#!/registers?date=2026-11-09');
    // The round before has left marks that were not saved, so the way out of the register has to
    // be confirmed.
    if (round) await leaveUnsaved(page);
    await page.locator('l-lessons').waitFor();
    await page.evaluate(() => performance.clearResourceTimings());
    await page.locator('l-lessons button').first().click();
    // Asks again and again inside the page until a mark field has the focus, and returns the
    // page's own clock, which the reply times share.
    const focusedAt = await page.evaluate(
      () =>
        new Promise<number>((done) => {
          const look = () =>
            document.activeElement?.classList.contains('l-add-marks__input')
              ? done(performance.now())
              : setTimeout(look);
          look();
        }),
    );
    // Only the four kinds of reply named here count, and the latest of them is the start. Replies
    // at 200 and 350 with the focus at 600 give 250.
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
        // The outer function keeps the time of the key, and the inner one runs when the next field
        // gets the focus.
        const onFocus = (pressed: number) => () => Object.assign(window, { typed: performance.now() - pressed });
        window.addEventListener(
          'keydown',
          ({ timeStamp }) => window.addEventListener('focusin', onFocus(timeStamp), once),
          once,
        );
      });
      await page.keyboard.press('l');
      // Waits until the listener has left a number on the window.
      const typed = await page.waitForFunction(() => (window as never as { typed?: number }).typed);
      times['typed code'].push((await typed.jsonValue())!);
      // The old number has to go, or the next wait would end at once with it.
      await page.evaluate(() => Object.assign(window, { typed: undefined }));
    }

    await page.evaluate(() => document.querySelector('l-register')!.scrollIntoView());
    await page.getByRole('button', { name: 'By touch' }).click();
    await page.locator('.touch').first().waitFor();
    await page.waitForTimeout(400);
    // The eighth of these fields is clicked, and the time runs until that same field is lit.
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
    // Done as soon as more than 50 of the other fields are lit, so the check does not depend on
    // their exact number.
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
        () => document.querySelector<HTMLElement>('page-frame .button._main')!.click(),
        () => !!document.querySelector('f-confirm-registers .group'),
      ),
    );
    // Closes the summary without confirming it; the next round types its codes in the keyboard
    // view again.
    await page.keyboard.press('Escape');
    await page.getByRole('button', { name: 'By keyboard' }).click();
    // The first round loads the pages and dialogs.
    if (round === 0) for (const list of Object.values(times)) list.splice(0);
  }
  return Object.entries(times).map(([name, list]) =>
    time(`${LEARNERS} learners: ${name}`, list, name === 'opens' ? 500 : 50),
  );
};
