import { arrive, expect, test } from '../journey.ts';
import { onMonday, rows } from '../schoolday/day.ts';

onMonday();

test("a phone shows a day's lessons, and all of a child's documents, without scrolling @phone-only", async ({
  page,
}) => {
  for (const address of ['timetable/list', 'documents']) {
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(rows(page).last()).toBeInViewport({ ratio: 1 });
    expect(await rows(page).count()).toBeGreaterThan(3);
  }
});

test('a phone sorts homework by one field, and turns the order round @phone-only', async ({ page }) => {
  await arrive(page, 'parent', '/#!/homework/list');
  await expect(rows(page).nth(3)).toBeInViewport({ ratio: 1 });
  const names = page.getByRole('main').locator('tbody ._row');
  const sorted = (await names.allTextContents()).sort((a, b) => a.localeCompare(b));
  await page.getByLabel('Sort by').selectOption('Name');
  await expect(names).toHaveText(sorted);
  await page.getByRole('button', { name: 'Turn the order round' }).click();
  await expect(names).toHaveText(sorted.reverse());
});
