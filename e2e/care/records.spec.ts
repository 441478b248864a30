import { childrenOf } from '../../demo-school/accounts.ts';
import { arrive, expect, holdCall, signIn, signOut, test } from '../journey.ts';
import { pressOn, typeIn } from '../keyboard.ts';
import { openDemo } from '../schoolday/day.ts';
import { button, downloadOf, refused, seeToast, sent } from './care-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

const records = [
  { address: 'medical', method: 'Medical', text: 'Carries an inhaler', file: 'Care plan.pdf' },
  { address: 'sen', method: 'SEN', text: 'Separate room', file: 'Support plan.pdf' },
];

for (const { address, method, text, file } of records) {
  test(`a learner reads the ${address} record and opens its file @phone`, async ({ page, school }) => {
    await arrive(page, 'learner', `/#!/${address}`);
    await expect(page.getByText(text)).toBeVisible();
    await expect(button(page, 'Add strategy')).toBeHidden();
    await refused(page, school, 'Document', () => button(page, file).click());
    expect(await downloadOf(page, () => pressOn(button(page, file)))).toBe(file);
  });

  test(`a parent never sees one child's ${address} record under the other's name`, async ({
    page,
    school,
    expectError,
  }) => {
    expectError(/Failed to load resource/);
    const parent = school.school.accounts.find(({ username }) => username === 'parent')!;
    const [first, second] = childrenOf(parent, school.school);
    const switchTo = (forename: string) => page.getByRole('banner').getByRole('button', { name: forename }).click();
    const block = page.locator(`b-${address}-info`);
    await arrive(page, 'parent', `/#!/${address}`);
    await expect(block).toContainText(text);

    const breakOff = await holdCall(page, `Quorvel.${method}`);
    await switchTo(second.forename);
    await expect(page.locator('b-student-title')).toContainText(second.forename);
    await expect(block).toBeEmpty();
    await breakOff();
    await expect(page.locator('b-toast')).toBeVisible();
    await expect(block).toBeEmpty();

    await switchTo(first.forename);
    await expect(block).toContainText(text);
    expect(sent(school, method)).toHaveLength(1);
  });

  test(`the demo shows a ${address} record`, async ({ page }) => {
    await openDemo(page, 'Parent', `/#!/${address}`);
    expect(await downloadOf(page, () => button(page, file).click())).toBe(file);
  });
}

test('a medical record does not outlive the sign-out', async ({ page, school }) => {
  await arrive(page, 'parent', '/#!/medical');
  await expect(page.getByText('Carries an inhaler')).toBeVisible();
  await signOut(page);
  await signIn(page, 'learner');
  await page.waitForURL((url) => !url.hash.includes('login'));
  await page.goto('/#!/medical');
  await expect(page.getByText('Carries an inhaler')).toBeVisible();
  expect(sent(school, 'Medical')).toHaveLength(2);
});

test('staff add a strategy and delete it @phone', async ({ page, school }) => {
  const { id } = school.school.learners[3];
  await arrive(page, 'employee', `/#!/student/${id}/sen`);
  await pressOn(button(page, 'Add strategy'));
  await typeIn(page.getByRole('textbox', { name: 'Title' }), 'Breaks');
  await page.keyboard.press('Enter');
  await seeToast(page, 'Please fill in all the fields.');
  await typeIn(page.getByRole('textbox', { name: 'Strategy' }), 'See https://rest.example/a first');
  await refused(page, school, 'SENStrategyAdd', () => page.keyboard.press('Enter'));
  await pressOn(button(page, 'Add'));
  const link = page.getByRole('link', { name: 'https://rest.example/a', exact: true });
  await expect(link).toBeVisible();
  expect(sent(school, 'SENStrategyAdd')[1]).toEqual({
    learner_id: id,
    title: 'Breaks',
    strategy: 'See https://rest.example/a first',
  });

  await pressOn(button(page, 'Delete strategy: Breaks'));
  await refused(page, school, 'SENStrategyDelete', () => pressOn(button(page, 'Yes')));
  await expect(page.locator('b-sen-info')).toContainText('Breaks');
  await pressOn(button(page, 'Yes'));
  await expect(page.locator('b-sen-info')).not.toContainText('Breaks');
});
