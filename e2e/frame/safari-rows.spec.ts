import { type DemoAccount } from '../../demo-school/accounts.ts';
import { arrive, expect, test } from '../journey.ts';

const lists: [DemoAccount, string][] = [
  ['parent', '/#!/forms/list'],
  ['learner', '/#!/homework/list'],
  ['parent', '/#!/parents-evening'],
];

// Safari's engine is not on every machine, and it alone lets no row hold what covers it.
test('a press on a row opens that row where rows hold nothing', async ({ page }) => {
  for (const [account, address] of lists) {
    await arrive(page, account, address);
    await page.addStyleTag({ content: 'tr { position: static !important }' });
    const rows = page.getByRole('main').locator('tr:has(._row)');
    await expect(rows.nth(1)).toBeVisible();
    await page.evaluate(() => {
      const note = (event: Event) => {
        event.preventDefault();
        event.stopPropagation();
        (event.target as Element).closest('tr')!.dataset['pressed'] = '';
      };
      addEventListener('click', note, true);
    });
    for (const place of [0, 1]) {
      const { x, y, width, height } = (await rows.nth(place).boundingBox())!;
      await page.mouse.click(x + width * 0.7, y + height / 2);
      await expect(rows.nth(place)).toHaveAttribute('data-pressed');
    }
  }
});
