import { slowed } from '../care/care-page.ts';
import { type Page, arrive, expect, homeMenu, test } from '../journey.ts';
import { LIST, NOW, button, dialog, openEvening, sent, toast } from './booking-page.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' }, timezoneId: 'America/New_York' });

test.beforeEach(({ school }) => {
  school.clock = NOW;
});

const names = (page: Page) => page.getByRole('main').locator('._row');

/** By keyboard: on a phone a toast lies over the tabs. */
async function openArchive(page: Page, isMobile: boolean): Promise<void> {
  const tab = isMobile ? button(page.locator('own-tabs'), 'Next') : button(page, 'Archived');
  await expect(tab).toBeEnabled();
  await tab.press('Enter');
}

test('an administrator changes an event in the list @phone', async ({ page, school }) => {
  await arrive(page, 'employee', LIST);
  await expect(names(page)).toHaveText(['Progress evening', 'Catch-up by video']);
  const row = page.getByRole('main').locator('tbody tr').first();
  await expect(row).toContainText(/25\/11\/2026\s*26\/11\/2026\s*16:00\s*16:00\s*19:00\s*19:00/);

  await button(row, /^Change name/).click();
  await expect(button(dialog(page), 'Update')).toBeDisabled();
  await dialog(page).getByLabel('Name').fill('');
  await button(dialog(page), 'Update').click();
  await dialog(page).getByLabel('Name').fill('Years 7/8, 100%');
  school.refuse('Quorvel.ParentEventUpdate', 'Not now');
  await button(dialog(page), 'Update').click();
  await expect(toast(page, 'Not now')).toBeVisible();
  await button(dialog(page), 'Update').click();
  await expect(names(page).first()).toHaveText('Years 7/8, 100%');

  const evening = openEvening(school);
  await button(row, /^Change information/).click();
  await dialog(page).getByLabel('Information').fill('In the hall');
  evening.information = 'Bring a pen';
  await button(dialog(page), 'Update').click();
  await expect(page.getByText('Information (Bring a pen)')).toBeVisible();
  await button(page, 'No').click();
  await expect(row).toContainText('Bring a pen');

  await page.reload();
  await button(row, /^Video call/).click();
  await dialog(page).getByText('Video call').click();
  await button(dialog(page), 'Update').click();
  await expect(button(row, /^Video call/)).toHaveAttribute('aria-pressed', 'true');

  await button(row, /^Change end times/).click();
  await button(dialog(page), 'Update').click();
  await button(row, /^Change end times/).click();
  await dialog(page).getByRole('combobox', { name: 'End time' }).last().click();
  await button(page, /^20:00/).click();
  await button(page, /^20:30/).click();
  await button(dialog(page), 'Update').click();
  await expect(row).toContainText('20:30');
  await button(row, /^Change end times/).click();
  await dialog(page).getByRole('combobox', { name: 'End time' }).last().click();
  await button(page, /^21:00/).click();
  await button(page, /^21:30/).click();
  // A session can only grow.
  evening.sessions[1].end.setHours(22);
  await button(dialog(page), 'Update').click();
  await expect(row).toContainText('22:30');
  expect(sent(school, 'Update').slice(1)).toEqual([
    { event_id: 2, name: 'Years 7/8, 100%' },
    { event_id: 2, information: 'Bring a pen' },
    { event_id: 2, video: true },
    { event_id: 2, sessions: [{ id: 22, end_time: '2026-11-26 20:30' }] },
    { event_id: 2, sessions: [{ id: 22, end_time: '2026-11-26 22:30' }] },
  ]);

  await row.getByRole('link', { name: /^Details/ }).click();
  await page.waitForURL(/event\/2\/name/);
  await page.reload();
  await expect(page.getByRole('main')).toContainText('Years 7/8, 100%');
});

test('a teacher looks into the archive, whose tab follows the list @phone', async ({ page, school, isMobile }) => {
  Object.assign(openEvening(school), { name: '' });
  await arrive(page, 'headofyear', LIST);
  await expect(names(page)).toHaveText(['-', 'Catch-up by video']);
  await expect(page.getByRole('main').locator('tbody button')).toHaveCount(0);
  await expect(button(page, 'Add event')).toHaveCount(0);

  school.refuse('Quorvel.ParentEvents', 'Not now');
  await openArchive(page, isMobile);
  await expect(toast(page, 'Not now')).toBeVisible();
  await openArchive(page, isMobile);
  await expect(names(page)).toHaveText(['Meet the teachers']);
  expect(sent(school, 's')).toEqual([{}, { show_historic: true }, { show_historic: true }]);
  await names(page).click();
  await expect(page).toHaveURL(/teacher\/1$/);
});

test("the list follows a teacher from one of her children to the other, and opens a parent's page", async ({
  page,
  school,
}) => {
  const child = (name: string) => button(page.getByRole('group', { name: 'Children' }), name);
  const evening = openEvening(school);
  evening.learnerIds = evening.learnerIds.filter((id) => id !== '200004');
  await arrive(page, 'staffparent');
  await child('Tara').click();
  // She may turn to the other while the page comes.
  let letGo = await slowed(page, 'ParentEvents');
  const asked = page.waitForRequest(/ParentEvents/);
  await homeMenu(page).getByRole('link', { name: "Parents' evening" }).click();
  await asked;
  await child('Arjun').click();
  await expect(child('Arjun')).toHaveAttribute('aria-pressed', 'true');
  letGo();
  await expect(names(page)).toHaveText(['Catch-up by video']);
  letGo = await slowed(page, 'ParentEvents');
  await child('Tara').click();
  await expect(names(page)).toHaveCount(0);
  letGo();
  await expect(names(page)).toHaveText(['Progress evening', 'Catch-up by video']);
  await names(page).first().click();
  await expect(page).toHaveURL(/parent\/2$/);
  // To the school a guest belongs to a parent, and her id may be another parent's.
  await expect(button(page, 'Print')).toBeEnabled();
  await expect(page.locator('b-guest-add')).toHaveCount(0);
});
