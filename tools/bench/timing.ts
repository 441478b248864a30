import type { Locator, Page } from '@playwright/test';

/** Milliseconds after which a wait inside the page is given up. */
const PATIENCE = 30_000;

/** The times of some rounds, after a first one that loads what the others find. */
export async function rounds(count: number, measure: (round: number) => Promise<number>): Promise<number[]> {
  const times: number[] = [];
  for (let round = 0; round <= count; round++) times.push(await measure(round));
  return times.slice(1);
}

/** Answers the question that a move away from typed words or marks asks. */
export const leaveUnsaved = (page: Page) => page.getByRole('button', { name: 'Yes' }).click();

/** Milliseconds from a click until the next picture is drawn. */
export function timeOfClick(target: Locator): Promise<number> {
  return target.evaluate(
    (element: HTMLElement) =>
      new Promise<number>((done) => {
        const start = performance.now();
        element.click();
        requestAnimationFrame(() => setTimeout(() => done(performance.now() - start)));
      }),
  );
}

/** Milliseconds from an act until the page holds what it brings. Both functions run in the page, and see nothing around them. */
export function timeUntil(page: Page, act: () => void, isDone: () => boolean): Promise<number> {
  return page.evaluate(`new Promise((done, fail) => {
    const start = performance.now();
    const look = () => {
      const passed = performance.now() - start;
      if ((${isDone})()) done(passed);
      else if (passed > ${PATIENCE}) fail(new Error('What the scenario waits for never came.'));
      else setTimeout(look);
    };
    (${act})();
    look();
  })`);
}
