/*
 * Enlarges a parents' evening and measures its booking grid as the family sees it: drawing it,
 * scrolling it sideways and opening a cell's form. The grid must have its full 72 rows before the
 * scrolling is measured, so it is first scrolled down until they are there. The forms come last,
 * with the grid back at its top.
 */
import { OPEN_EVENING, eveningOf } from '../../../demo-school/evenings/evenings.ts';
import { findById, type School } from '../../../demo-school/school.ts';
import { smoothness, time } from '../figures.ts';
import type { Scenario } from '../stage.ts';
import { rounds, timeUntil } from '../timing.ts';

const ROUNDS = 7;

/** A family's booking grid of 48 columns by 72 times. */
export const scenario: Scenario = async (stage) => {
  const server = await stage.openSchool();
  enlarge(server.school);
  const page = await stage.arrive(server, 'parent', '/#!/parents-evening');

  const drawings = await rounds(ROUNDS, async (round) => {
    // Later rounds start on the grid, so they go back to the list of events first.
    if (round) await page.goBack();
    await page.getByRole('link', { name: 'Progress evening' }).waitFor();
    await page.waitForTimeout(800);
    return page.evaluate(async () => {
      performance.clearResourceTimings();
      document.querySelector<HTMLElement>('t-events ._row')!.click();
      while (!document.querySelector('booking-table td')) await new Promise(requestAnimationFrame);
      await new Promise((done) => setTimeout(done));
      // The event and then its teachers are asked for; the page's own call for the guests follows.
      const calls = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/api/'));
      return performance.now() - (calls[1] as PerformanceResourceTiming).responseEnd;
    });
  });

  const grid = page.locator('booking-table ui-table');
  // Rows are added as the end is reached; the loop relies on the grid growing to 72 of them.
  while ((await grid.locator('tbody th').count()) < 72) {
    await grid.evaluate((box) => box.scrollTo(0, box.scrollHeight));
    await page.waitForTimeout(400);
  }
  const frames = await grid.evaluate(async (box) => {
    const moments: number[] = [];
    while (moments.length < 120) {
      // Moved before the wait, so the coming frame has to draw the new position. 120 steps of 40
      // pixels make 4,800.
      box.scrollLeft += 40;
      moments.push(await new Promise<number>(requestAnimationFrame));
    }
    return moments.slice(1).map((moment, place) => moment - moments[place]);
  });

  // One taps a cell that is in view; the browser has not laid out those that are not.
  await grid.evaluate((box) => box.scrollTo(0, 0));
  const openings = await rounds(ROUNDS, async () => {
    await page.waitForTimeout(800);
    const taken = await timeUntil(
      page,
      () => document.querySelector<HTMLElement>('booking-table td:not(._booked) button')!.click(),
      () => !!document.querySelector('f-booked-slot textarea'),
    );
    // Closes the form, whose text box would otherwise end the next round's wait at once.
    await page.locator('f-booked-slot ._quiet').click();
    return taken;
  });

  return [
    time('Draw the grid', drawings, 300),
    ...smoothness('Scrolling sideways', frames),
    time("Open a cell's form", openings, 50),
  ];
};

/** Four children with twelve teachers each, and two sessions of 36 slots. */
function enlarge(school: School): void {
  const evening = eveningOf(OPEN_EVENING, school);
  const parent = findById(school.parents, school.accounts.find(({ username }) => username === 'parent')!.parentId)!;
  // Adds one child who takes part in the evening and is not yet the parent's, so the evening must
  // have such a learner.
  parent.learnerIds.push(evening.learnerIds.find((id) => !parent.learnerIds.includes(id))!);
  // At five minutes a slot, 36 slots fill a session of three hours, and two sessions give the 72
  // rows.
  evening.slotMinutes = 5;
}
