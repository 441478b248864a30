import type { Page } from '@playwright/test';
import axe from 'axe-core';

declare const window: { axe?: typeof axe };

/** What the automatic accessibility check finds on the page, or in a part of it. */
export async function barriers(page: Page, part?: string): Promise<unknown[]> {
  // Reading the checker in costs as much as a check, so it stays in the page.
  if (!(await page.evaluate(() => !!window.axe))) await page.evaluate(axe.source);
  return page.evaluate(async (selector) => {
    // Colours are judged once nothing fades any more.
    const ending = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations !== Infinity);
    await Promise.allSettled(ending.map(({ finished }) => finished));
    const { violations } = await window.axe!.run(selector ?? document, {
      // Browsers let people zoom although the page forbids it.
      rules: { 'meta-viewport': { enabled: false } },
      resultTypes: ['violations'],
      iframes: false,
    });
    return violations.map(({ help, nodes }) => [help, ...nodes.map(({ html }) => html)]);
  }, part);
}
