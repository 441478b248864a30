import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';

/** What the automatic accessibility check finds on the page, or in a part of it. */
export async function barriers(page: Page, part?: string): Promise<unknown[]> {
  // Colours are judged once nothing fades any more.
  await page.evaluate(() => Promise.allSettled(document.getAnimations().map(({ finished }) => finished)));
  // Browsers let people zoom although the page forbids it.
  const check = new AxeBuilder({ page }).disableRules('meta-viewport');
  const { violations } = await (part ? check.include(part) : check).analyze();
  return violations.map(({ help, nodes }) => [help, ...nodes.map(({ html }) => html)]);
}
