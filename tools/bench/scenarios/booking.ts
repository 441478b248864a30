/*
 * Fills a school with bookings, opens the booking grid and measures how smoothly a selection is
 * drawn and how soon the next day appears. The school is filled before the page arrives, so the
 * first picture already holds the full load. Afterwards the same number of plain boxes is drawn in
 * the same page, which gives the next day's figure something to be compared with.
 */
import type { Page } from '@playwright/test';
import { bookedOn } from '../../../demo-school/booking/days.ts';
import { resourcesOf } from '../../../demo-school/booking/resources.ts';
import { addDays, dateText } from '../../../demo-school/dates.ts';
import type { School } from '../../../demo-school/school.ts';
import { median, smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds } from '../timing.ts';

const ROUNDS = 7;
const RESOURCES = 100;
/**
 * Four times that do not overlap, so 100 resources make 400 bookings a day.
 */
const TIMES = [
  ['09:50', '10:45'],
  ['11:05', '12:05'],
  ['14:00', '15:00'],
  ['16:00', '17:30'],
];

/** The grid with 100 resources, ten hours and 400 bookings: drawing a time, and the next day. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool();
  fillDays(server.school);
  const page = await stage.arrive(server, 'employee', '/#!/resource-booking/list');
  await page.locator('._table[aria-busy=false]').waitFor();

  const frames = await drawTime(page);
  const afterPause = (measure: () => Promise<number>) => page.waitForTimeout(800).then(measure);
  const days = await rounds(ROUNDS, () => afterPause(() => nextDay(page)));
  const bare = await rounds(ROUNDS, () => afterPause(() => bareElements(page)));
  return [
    ...smoothness('Drawing a time', frames),
    time('Next day, from reply to picture', days, 2 * median(bare)),
    time('As many bare elements', bare),
  ];
};

/** Things in place of the rooms, so that no lessons are added to the 400. */
function fillDays(school: School): void {
  // The first resource serves as the pattern, so the list must not be empty and is read before it
  // is replaced.
  const resources = resourcesOf(school);
  const things = Array.from({ length: RESOURCES }, (_, at) => ({
    ...resources[0],
    id: `${5000 + at}`,
    description: `Thing ${at + 1}`,
  }));
  // Changes the array in place and counts on resourcesOf handing out the one that the school
  // itself uses.
  resources.splice(0, resources.length, ...things);
  // Today and the eight days after it, as each round of nextDay moves on by one day.
  for (let day = 0; day <= ROUNDS + 1; day++) {
    const date = dateText(addDays(school.now(), day));
    for (const [row, { id: resource_id }] of things.entries()) {
      for (const [at, [start_time, end_time]] of TIMES.entries()) {
        // Goes round the employees, so that neighbouring bookings belong to different people: row
        // 2, time 1 and day 3 give place 6, or 1 in a school of five.
        const employee_id = school.employees[(row + at + day) % school.employees.length].id;
        const id = `${day}-${row}-${at}`;
        bookedOn(date, school).push({
          id,
          resource_id,
          employee_id,
          date,
          start_time,
          end_time,
          information: `Booking ${id}`,
        });
      }
    }
  }
}

/** The lengths of the frames while the mouse pulls a selection to and fro, a step with each move. */
async function drawTime(page: Page): Promise<number[]> {
  const { x, y } = (await page.locator('._row[data-resource-id]').nth(5).locator('._time-slot').first().boundingBox())!;
  await page.mouse.move(x + 5, y + 20);
  await page.mouse.down();
  // The loop below stops as soon as the selection is not being dragged, so the drag must be under
  // way before it first looks.
  await page.waitForTimeout(500);
  // Left running while the mouse moves; releasing the button ends the loop and settles the
  // promise.
  const frames = page.evaluate(async () => {
    const lengths: number[] = [];
    let last = await new Promise<number>(requestAnimationFrame);
    while (document.querySelector('.stbl__selection')!.matches('._dragging')) {
      const now = await new Promise<number>(requestAnimationFrame);
      lengths.push(now - last);
      last = now;
    }
    return lengths;
  });
  // Even turns go to x + 210 and odd ones back to x + 10, 120 moves in all.
  for (let turn = 0; turn < 6; turn++) await page.mouse.move(x + (turn % 2 ? 10 : 210), y + 20, { steps: 20 });
  await page.mouse.up();
  return frames;
}

/** Milliseconds from the day's reply until its bookings are on the screen. */
function nextDay(page: Page): Promise<number> {
  return page.getByRole('button', { name: 'Next day' }).evaluate(async (button: HTMLElement) => {
    performance.clearResourceTimings();
    // The observer is in place before the click, so the change cannot be missed. Batches that just
    // remove nodes are passed over, and the first one that adds some ends the wait after its frame
    // is painted.
    const drawn = new Promise<number>((done) => {
      const observer = new MutationObserver((changes) => {
        if (!changes.some(({ addedNodes }) => addedNodes.length)) return;
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => done(performance.now())));
      });
      observer.observe(document.querySelector('._table')!, { childList: true, subtree: true });
    });
    button.click();
    const end = await drawn;
    const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    // The timings were cleared before the click, so this is the last API call that the change of
    // day caused.
    return end - answers.findLast(({ name }) => name.includes('/api/'))!.responseEnd;
  });
}

/** Milliseconds until as many plain boxes as the grid has elements are on the screen, with as many words. */
function bareElements(page: Page): Promise<number> {
  return page.evaluate(async () => {
    // Elements with children give an empty text, since their words would otherwise be counted
    // again with each child. The words are gathered before the clock starts.
    const words = [...document.querySelectorAll('._table *')].map((element) =>
      element.childElementCount ? '' : element.textContent,
    );
    const start = performance.now();
    const sheet = document.createElement('div');
    sheet.style.cssText = 'position:fixed;inset:0;overflow:auto;display:flex;flex-wrap:wrap';
    for (const text of words) sheet.appendChild(document.createElement('div')).textContent = text;
    document.body.append(sheet);
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
    const passed = performance.now() - start;
    // Sheets left in the page would pile up and burden later rounds.
    sheet.remove();
    return passed;
  });
}
