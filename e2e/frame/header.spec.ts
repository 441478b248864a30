import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { callsOf } from '../school.ts';

// The menu's own journeys watch it move; here it jumps.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

const children = (page: Page) => page.getByRole('group', { name: 'Children' });
const greeting = (page: Page, name: string) => page.getByRole('link', { name });
const menuItem = (page: Page, name: string) => homeMenu(page).getByRole('link', { name });

test('a parent of three chooses whose data the pages show, at home and on a page @phone @translated', async ({
  page,
  isMobile,
}) => {
  await arrive(page, 'parent');
  await expect(children(page).getByRole('button')).toHaveText(['Isaac', 'Amara', 'Kofi']);
  await children(page).getByRole('button', { name: 'Amara' }).click();
  await expect(children(page).getByRole('button', { name: 'Amara' })).toHaveAttribute('aria-pressed', 'true');
  await expect(page.locator('html')).not.toHaveClass(/_pointerEvents/);

  await page.goto('/#!/account');
  await expect(page.getByText('Year 8')).toBeVisible();
  if (isMobile) {
    await page.getByRole('button', { name: 'Amara Osei' }).click();
    await page.getByRole('button', { name: 'Kofi Osei' }).click();
  } else {
    await children(page).getByRole('button', { name: 'Kofi' }).click();
  }
  await expect(page.getByText('Year 7')).toBeVisible();
});

test('a photo that the school refuses is told, and neither this nor a slow one holds the child back @phone', async ({
  page,
  school,
}) => {
  await arrive(page, 'parent');
  // The first child's photo comes unasked.
  await expect.poll(() => callsOf()(school, 'Quorvel.LearnerPhotos')).toHaveLength(1);
  school.refuse('Quorvel.LearnerPhotos', 'Photos are not available today.');
  await children(page).getByRole('button', { name: 'Amara' }).click();
  await expect(page.getByRole('alert')).toContainText('Photos are not available today.');
  await expect(children(page).getByRole('button', { name: 'Amara' })).toHaveAttribute('aria-pressed', 'true');

  school.delay('Quorvel.LearnerPhotos', 50_000);
  await children(page).getByRole('button', { name: 'Kofi' }).click();
  await expect(children(page).getByRole('button', { name: 'Kofi' })).toHaveAttribute('aria-pressed', 'true');
  await expect(page.locator('[inert]')).toHaveCount(0);
});

test('a teacher with children at the school looks in as a parent, and returns @phone @translated', async ({ page }) => {
  await arrive(page, 'staffparent');
  await expect(menuItem(page, 'Registers')).toBeVisible();
  await children(page).getByRole('button', { name: 'Arjun' }).click();
  await expect(menuItem(page, 'Attendance')).toBeVisible();
  await greeting(page, 'Priya Menon').click();
  await expect(menuItem(page, 'Registers')).toBeVisible();

  await children(page).getByRole('button', { name: 'Tara' }).click();
  await menuItem(page, 'Attendance').click();
  await expect(page.getByRole('heading', { name: 'Attendance', level: 1 })).toBeVisible();
  await page.getByRole('banner').getByRole('button', { name: 'Home' }).click();
  await expect(menuItem(page, 'Registers')).toBeVisible();
  await expect(children(page).locator('[aria-pressed=true]')).toHaveCount(0);
});

test('a teacher turns the pages of one learner to another, by keyboard @phone @translated', async ({
  page,
  school,
  isMobile,
}) => {
  const [isaac, amara] = school.school.learners;
  await arrive(page, 'employee');
  await page.goto(`/#!/student/${isaac.id}/homework/list`);
  await page.getByRole('button', { name: 'Isaac Osei' }).focus();
  await page.keyboard.press('Enter');
  if (isMobile) {
    await page.getByRole('searchbox').fill('amara o');
    await page.getByRole('button', { name: 'Amara Osei' }).focus();
  } else {
    await expect(page.getByRole('option')).toHaveCount(4);
    await page.keyboard.type('amara o');
    await expect(page.getByRole('option')).toHaveCount(1);
  }
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Amara Osei' })).toBeVisible();
  await expect(page).toHaveURL(new RegExp(`/student/${amara.id}/homework/list$`));
});

test('a learner who has gone leaves a plain message and the way home @phone', async ({ page, expectError }) => {
  expectError(/not found/);
  await arrive(page, 'employee');
  await page.goto('/#!/student/999999');
  await expect(page.getByRole('alert')).toContainText('not found');
  await expect(homeMenu(page)).toBeVisible();
});

test('a learner reaches messages and the way back @phone-only', async ({ page }) => {
  await arrive(page, 'learner');
  await page.getByRole('button', { name: 'Messages' }).click();
  await expect(page).toHaveURL(/communicator/);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(homeMenu(page)).toBeVisible();
});

test('everybody can use what opens from the header @phone', async ({ page, school, isMobile }) => {
  school.school.parents[0].learnerIds.push(...school.school.learners.slice(40, 42).map(({ id }) => id));
  await arrive(page, 'parent');
  if (!isMobile) {
    await page.getByRole('button', { name: 'More children' }).click();
    expect(await barriers(page, 's-header')).toEqual([]);
    await page.keyboard.press('Escape');
    await expect(page.getByRole('button', { name: 'More children' })).toBeFocused();
  }
  if (isMobile) {
    await page.goto('/#!/account');
    await page.getByRole('button', { name: 'Isaac Osei' }).click();
    expect(await barriers(page, 'pr-child-selector')).toEqual([]);
  } else {
    await page.getByRole('button', { name: 'Settings' }).click();
    expect(await barriers(page, 's-header')).toEqual([]);
  }
});
