import type { Visits } from '../every-page/visits.ts';
import type { Page } from '../journey.ts';

const kinds = ['behaviour', 'achievement'] as const;

async function fromSearch(page: Page, step: string, name: RegExp): Promise<void> {
  await page.goto('/#!/behaviour/search');
  await page.locator('b-student-search').first().waitFor();
  await page.locator(step).getByRole('button', { name }).first().press('Enter');
}

/** The later steps; their addresses alone lead back to the search. */
export const visits: Visits = Object.fromEntries(
  kinds.flatMap((kind) =>
    Object.entries({ select: 'pick-buttons', points: 'b-student-search' }).map(([step, place]) => [
      `behaviour.${step}-${kind}`,
      () => [{ accounts: ['employee'], open: (page: Page) => fromSearch(page, place, new RegExp(kind, 'i')) }],
    ]),
  ),
);
