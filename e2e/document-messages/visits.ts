import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'documents-message.types': () => [
    {
      open: async (page, settle) => {
        await page.goto('/#!/documents-message/search');
        await settle();
        // A server may leave the list empty, and then there is no second step.
        for (const box of (await page.locator('l-student-search li').getByRole('checkbox').all()).slice(0, 1)) {
          await box.check();
          await page.getByRole('button', { name: 'Next' }).click();
        }
      },
    },
  ],
};
