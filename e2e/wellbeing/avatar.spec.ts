import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { type Page, expect, test } from '../journey.ts';
import { PROXY, openServicePage } from './kelmo.ts';

const part = (page: Page, selector: string) => page.locator(`#profile-avatar ${selector}`);
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const panel = (page: Page) => page.locator('.confirm-panel');
const chosenEyes = (page: Page) => page.evaluate(() => window.avatarConfig['eyes']);

async function openEditor(
  page: Page,
  school: SchoolServer,
  tarvid: number,
  replies?: Record<string, object>,
): Promise<void> {
  await openServicePage(page, school, replies);
  await page.evaluate((points) => {
    window.reportApp.tarvid = points;
    window.updateAvatar();
  }, tarvid);
  await press(page, 'Eyes');
}

test('a configuration is drawn and copied, and a new hair style keeps the colour', async ({ page, school }) => {
  await openEditor(page, school, 0);
  await expect(part(page, '.avatar-background')).toHaveAttribute('fill', '#009DA0');
  await expect(part(page, 'g[display=inline]')).toHaveCount(0);
  await expect(page.locator('.profile-avatar-clone > svg:not([id])')).toHaveCount(1);
  await page.evaluate(() =>
    window.updateAvatar({
      ...window.avatarConfig,
      haircolor: '111111_222222_333333',
      backgroundcolor: 'none',
      eyes: 'wink',
    }),
  );
  await expect(page.locator('.profile-avatar-clone .e_wink:visible')).toHaveCount(2);
  await expect(part(page, '.avatar-background')).toBeHidden();

  await press(page, 'Hair');
  await press(page, 'Afro');
  await expect(part(page, '.hair_front .h_afro .tinted')).toHaveAttribute('fill', '#111111');
  await expect(part(page, '.hair_back .h_afro[display=inline] .tinted')).toHaveAttribute('fill', '#222222');
  for (const [accessory, isCovered] of Object.entries({ hijab: true, turban: true, earring1: false })) {
    await page.evaluate((code) => window.updateAvatarElement('accessories', code), accessory);
    for (const layer of ['front', 'back'])
      await expect(part(page, `.hair_${layer} .h_afro`)).toBeVisible({ visible: !isCovered });
  }
  await press(page, 'Glasses');
  await expect(page.locator('.glassopacity')).toHaveText(['0%', '10%5', '25%5', '50%5', '75%5', '100%5']);
  await press(page, 'Eyes');
  await page.locator('#e_wink.owned').click();
  await expect(panel(page)).toBeHidden();
});

test('what is not paid for does not stay on', async ({ page, school }) => {
  await openEditor(page, school, 5);
  await page.locator('#e_happy').click();
  await page.locator('#e_wink').click();
  await page.locator('#e_dizzy').click();
  await expect(panel(page).locator('.item')).toHaveText('Dizzyx5');
  await press(page, 'Buy');
  await expect(page.locator('output')).toHaveText('The item could not be bought.');
  await expect(page.getByRole('button', { name: 'Buy' })).toBeEnabled();
  await press(page, 'Leave it');
  expect(await chosenEyes(page)).toBe('happy');
  await expect(part(page, '.eyes > :visible')).toHaveClass('e_happy');

  await press(page, 'Glasses');
  await page.locator('#g_selko').click();
  await press(page, 'Too dear');
  await expect(part(page, '.g_selko')).toBeHidden();
});

test("a purchase keeps its item, and one that ends late leaves the next item's panel alone", async ({
  page,
  school,
}) => {
  await openEditor(page, school, 20, { 'inventory/purchase': { status: 'success' } });
  await page.locator('#e_wink').click();
  await press(page, 'Buy');
  await expect(page.locator('#e_wink')).toHaveClass(/owned/);
  await expect(panel(page)).toBeHidden();
  expect(await chosenEyes(page)).toBe('wink');

  let answer!: () => void;
  const answered = new Promise<void>((done) => (answer = done));
  await page.route(`**${PROXY}`, (route) => answered.then(() => route.fallback()));
  await page.locator('#e_dizzy').click();
  await press(page, 'Buy');
  await page.locator('#e_hearts').click();
  await expect(page.getByRole('button', { name: 'Buy' })).toBeDisabled();
  answer();
  await expect(page.locator('#e_dizzy')).toHaveClass(/owned/);
  await expect(panel(page).getByText('Hearts')).toBeVisible();
  await press(page, 'Leave it');
  expect(await chosenEyes(page)).toBe('dizzy');
});
