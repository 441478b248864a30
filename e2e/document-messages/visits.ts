import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'documents-message.types': () => [
    {
      open: async (page, settle) => {
        await page.goto('/#!/documents-message/search');
        await settle();
        // A server may leave the list empty, and then there is no second step.
        const boxes = await page.locator('l-student-search [role=listitem]').getByRole('checkbox').all();
        for (const box of boxes.slice(0, 1)) {
          await box.check();
          await page.getByRole('button', { name: 'Next', exact: true }).click();
        }
      },
    },
  ],
};
