import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';

const settings = (page: Page) => page.getByRole('button', { name: 'Settings' });

/** How to reach each page, and what shows that it is there. */
const pages: Record<string, (page: Page) => Promise<unknown>> = {
  'sign-in page': async (page) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Log in', exact: true }).click();
    await page.getByRole('alert').waitFor();
  },
  'page for a forgotten password': async (page) => {
    await page.goto('/#!/reset');
    await page.getByLabel('email').waitFor();
  },
  'choice of a demo': async (page) => {
    await page.goto('/#!/demo');
    await page.getByRole('button', { name: 'Parent demo' }).waitFor();
  },
  'home page of a parent, with the menu of settings': async (page) => {
    await arrive(page, 'parent');
    await settings(page).click();
  },
  'home page of a teacher': (page) => arrive(page, 'employee'),
  'account page': async (page) => {
    await arrive(page, 'parent');
    await page.goto('/#!/account');
    await page.getByText('Date of birth').waitFor();
    // On its way to the edge the menu still shows its captions above the page.
    const captions = page.locator('.m-site__item-name');
    await expect
      .poll(() => captions.evaluateAll((all) => all.filter((each) => getComputedStyle(each).opacity !== '0').length))
      .toBe(0);
  },
  'dialog for a new password': async (page) => {
    await arrive(page, 'learner');
    await settings(page).click();
    await page.getByRole('button', { name: 'Change password' }).click();
    await page.getByLabel('Current password').waitFor();
  },
};

for (const [name, open] of Object.entries(pages)) {
  test(`everybody can use the ${name} @phone`, async ({ page }) => {
    await open(page);
    expect(await barriers(page)).toEqual([]);
  });
}

test('a person with a keyboard alone signs in, looks around and signs out', async ({ page }) => {
  const press = (...keys: string[]) =>
    keys.reduce((done, key) => done.then(() => page.keyboard.press(key)), Promise.resolve());
  await page.goto('/');
  await expect(page.getByLabel('Username')).toBeFocused();
  await page.keyboard.type('learner');
  await press('Tab');
  await page.keyboard.type('demo-school');
  await press('Enter');
  await expect(homeMenu(page)).toBeVisible();

  await homeMenu(page).getByRole('link', { name: 'Calendar' }).focus();
  await press('Enter');
  await expect(page.getByRole('heading', { name: 'Calendar' }).first()).toBeVisible();

  await settings(page).focus();
  await press('Enter');
  await expect(page.getByRole('button', { name: 'Change password' })).toBeVisible();
  await press('Escape');
  await expect(page.getByRole('button', { name: 'Change password' })).toBeHidden();
  await expect(settings(page)).toBeFocused();

  await press('Enter');
  await expect(page.getByRole('button', { name: 'Change password' })).toBeVisible();
  await press('Shift+Tab');
  await expect(page.getByRole('button', { name: 'Change password' })).toBeHidden();
  await press('Tab', 'Enter');
  await expect(page.getByRole('button', { name: 'Change password' })).toBeVisible();
  await press('Tab', 'Enter');
  const dialog = page.getByRole('dialog', { name: 'Change password' });
  await expect(dialog.getByLabel('Current password')).toBeFocused();
  await press('Shift+Tab', 'Shift+Tab', 'Shift+Tab', 'Shift+Tab');
  await expect(dialog.locator(':focus')).toBeVisible();
  await press('Escape');
  await expect(dialog).toBeHidden();

  await page.getByRole('banner').getByRole('button', { name: 'Home' }).focus();
  await press('Enter');
  await expect(homeMenu(page)).toBeVisible();
  await settings(page).focus();
  await press('Enter');
  await page.getByRole('button', { name: 'Log out' }).focus();
  await press('Enter');
  await expect(page.getByLabel('Username')).toBeFocused();
});
