import type { Page } from '@playwright/test';

/** A finger on the screen, which moves to the right and leaves when it is told to. */
export async function fingerOn(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  let at = { x: 0, y: 0 };
  return {
    down: (point: typeof at) =>
      devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [(at = point)] }),
    async slide(right: number) {
      for (let step = 0; step < 4; step++) {
        at = { ...at, x: at.x + right / 4 };
        await devTools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [at] });
      }
    },
    end: (type: 'touchEnd' | 'touchCancel' = 'touchEnd') =>
      devTools.send('Input.dispatchTouchEvent', { type, touchPoints: [] }),
  };
}
