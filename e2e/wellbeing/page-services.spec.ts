import { type Page, expect, test } from '../journey.ts';
import { SERVICE_PAGE, openServicePage, watchProxy } from './kelmo.ts';

const SUCCESS = { status: 'success' };
const UNSAFE = '<b>Bold</b><img src="/static/assets/1.png" onload="console.error(1)">';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const message = (page: Page) => page.locator('#genericMessageModal');
const cookies = async (page: Page) =>
  Object.fromEntries((await page.context().cookies()).map(({ name, value }) => [name, value]));

test('messages and help articles are formatted, but run nothing; titles are text', async ({ page, school }) => {
  const articles = [
    { title: '<i>First</i>', content: UNSAFE },
    { title: 'Second', content: 'Plain' },
  ];
  await page.route('**/help/admin', (route) =>
    route.fulfill({ json: { data: { categories: [{ title: 'Bare' }, { title: 'Start', articles }] } } }),
  );
  await openServicePage(page, school);
  await page.evaluate((body) => window.showMessage('<i>Title</i>', body, true), UNSAFE);
  await expect(message(page).locator('b')).toHaveText('Bold');
  await expect(message(page).getByRole('heading')).toHaveText('<i>Title</i>');
  await expect(message(page).getByRole('button')).toHaveCount(0);

  await page.evaluate(() => (window.hideMessage(), window.showHelp()));
  await expect(page.locator('#helpModal h3')).toHaveText(['Start']);
  await page.getByText('<i>First</i>').click();
  await expect(page.locator('#help-article-content-1-0 b')).toBeVisible();
  await page.locator('#help-article-title-1-1').click();
  await expect(page.locator('#help-article-content-1-0')).toBeHidden();
  await expect(page.locator('[onload]')).toHaveCount(0);
});

test('the bell follows check-ins', async ({ page, school }) => {
  const breakdown = { sdq_required: 1, low_mood_alerts: 0, support_requests: 2, pending_goals: 3 };
  const replies = { 'users/notifications': { total: 6, breakdown }, 'users/quickcheckin/': SUCCESS };
  const sent = watchProxy(page);
  await openServicePage(page, school, replies);
  await expect(page.locator('.has-alerts .dropdown-item')).toHaveText([
    'Launch SDQ',
    'Check-in Requests/Messages 2',
    'Tarvid Alerts 3',
  ]);
  await expect(page.locator('.tarvid-count')).toHaveText('3');

  replies['users/notifications'].total = 0;
  await page.evaluate(() => new Promise((done) => window.logQuickCheckIn(7, done)));
  await expect(page.locator('.dropdown-item')).toHaveText(['No new notifications']);
  await expect(page.locator('.tarvid-count')).toBeEmpty();
  await page.evaluate(() => new Promise((failed) => window.undoQuickCheckIn(7, [1], [], null, failed)));
  await expect(message(page)).toContainText('an error occurred when saving this check-in');
  expect(sent).toEqual([
    'get users/notifications',
    'put users/quickcheckin/ student_user_id=7',
    'get users/notifications',
    'put users/undoquickcheckin/ student_user_id=7 check_in_ids[]=1',
  ]);
});

test('a rating needs a star, and can be sent again after an error', async ({ page, school }) => {
  const replies = { 'feedback/rating': { status: 'error' } };
  await openServicePage(page, school, replies);
  const sent = watchProxy(page);
  await press(page, 'Rate');
  await expect(message(page)).toContainText('Please provide your rating');
  await press(page, 'OK');
  await press(page, 'Two stars');
  await press(page, 'Rate');
  await expect(message(page)).toContainText('An error occurred sending your message');
  await press(page, 'OK');
  replies['feedback/rating'] = SUCCESS;
  await press(page, 'Rate');
  await expect(message(page)).toContainText('Thanks for your feedback');
  await expect(page.locator('#feedback-rating [type=submit]')).toBeDisabled();
  expect(sent.at(-1)).toBe('post feedback/rating score=2 about[page]=Home');
});

test('the filter bar combines within one group, and remembers while it is locked', async ({ page, school }) => {
  await openServicePage(page, school);
  const segment = page.locator('#dashboard-stats-segment');
  for (const choice of ['school', 'c1', 'c1', 'c2']) await segment.selectOption(choice);
  await page.locator('#dashboard-stats-period').selectOption('week');
  await expect(page.locator('output')).toHaveText('Dashboard of c1,c2');
  await expect(segment.locator(':disabled')).toHaveText(['Year 7']);
  expect(await cookies(page)).toEqual({ optGroup: 'class-options' });

  await press(page, 'Lock');
  await page.reload();
  await expect(page.locator('.filter-pill')).toHaveText(['x7A', 'x7B', 'xWeek']);
  await press(page, 'Remove 7A');
  expect(await cookies(page)).toMatchObject({ filter: 'c2', period: 'week' });
  await press(page, 'Unlock');
  await press(page, 'Remove 7B');
  await expect(segment.locator(':disabled')).toHaveCount(0);
  expect(await cookies(page)).not.toHaveProperty('filter');
});

test('the sidebar opens its lists and closes on a click beside it; hints come as text', async ({ page, school }) => {
  await openServicePage(page, school);
  await press(page, 'Sidebar');
  await page.getByRole('link', { name: 'Reports' }).click();
  await page.getByRole('link', { name: 'Moods' }).click();
  await expect(page).toHaveURL(/#moods$/);
  await press(page, 'Hinted');
  await expect(page.locator('#app-sidebar')).toBeHidden();
  await expect(page.locator('.popover.wide')).toHaveText('<b>A hint</b>');
});

test('training reminds once at a time, tracks its end, and leads to the learners’ site', async ({ page, school }) => {
  await page.route(/frontend-redirect|training\/home/, (route) =>
    route.fulfill({ contentType: 'text/html', body: '' }),
  );
  await openServicePage(page, school, { 'users/trainingreminder': SUCCESS });
  const sent = watchProxy(page);
  await page.evaluate(() => [1, 2].forEach(() => window.sendTrainingReminderEmail([7, 8], document.body)));
  await expect(page.getByRole('alert')).toContainText('An email was sent to the requested users to remind them');
  await expect(page.locator('#header-messages')).toBeEmpty();

  await page.evaluate(
    () => (window.showTrainingModule('teacher', 'moods', 'Reading moods'), window.showTrainingEndScreen()),
  );
  await expect(page.locator('output')).toHaveText('Tour of moods in teacher');
  await expect(page.getByRole('dialog')).toContainText('Reading moods');
  await press(page, 'Finish');
  await expect(page).toHaveURL(/admin\/training\/home$/);
  expect(sent.filter((line) => line.startsWith('post'))).toEqual([
    'post users/trainingreminder user_ids[]=7 user_ids[]=8',
    'post training/progress code=moods percent=100',
  ]);

  await page.goto(SERVICE_PAGE);
  await page.evaluate(() => window.showTrainingModule('student', 'goals', 'Goals', true));
  await expect(page).toHaveURL(
    /\?redirect=progress-dashboard%3Ftraining%3D1%26viewdemo%3Dgoals%26demoarea%3Dprimarystudent&force_interface=primary$/,
  );
});

test('the report window gets a token that survives its address, also in the phone shell', async ({ page, school }) => {
  await openServicePage(page, school);
  const { url, target } = await page.evaluate(
    () =>
      new Promise<{ url: string; target: string }>((done) => {
        document.cookie = 'token=~~~~~~';
        window.webkit = { messageHandlers: { inAppBrowser: { postMessage: (json) => done(JSON.parse(json)) } } };
        window.KelmoReport();
      }),
  );
  expect([target, url.includes('%2B')]).toEqual(['KelmoReportWin', true]);
  expect(atob(new URL(url, page.url()).searchParams.get('token')!).slice(4, -3)).toBe('~~~~~~');
});

test('boxes get their content, and a closed video stops', async ({ page, school }) => {
  await openServicePage(page, school);
  await page.evaluate(() => window.showExplainerVideo());
  await expect(page.locator('video source')).toHaveAttribute('src', '/kelmo/api/admin/assets/video/explainer.mp4');
  await page.getByLabel('Do not show this video again').check();
  expect(await cookies(page)).toEqual({ hideexplainervideo: '1' });
  await page.keyboard.press('Escape');
  await expect(page.locator('video')).toHaveCount(0);

  await page.evaluate(() => window.openInNewWindow('/kelmo/api/page', 'wide'));
  await expect(page.locator('#iFrameModal.wide iframe')).toHaveAttribute('src', '/kelmo/api/page');
  await page.evaluate(() => (window.hideiFrameModal(), window.showUserGroupsModal()));
  await expect(page.locator('#userGroupsModal[open] [name="user_ids[]"]')).toHaveValue('7');
  await page.evaluate(() => window.showReportConcernModal('Amy', '7A', 7, 'U1', 'M1'));
  await expect(page.getByRole('button', { name: 'Report' })).toBeEnabled();
  await expect(page.locator('output')).toHaveText('{"name":"Amy","class":"7A","id":7,"upn":"U1","mis_id":"M1"}');
  expect(
    await page.evaluate(() => [2.5, 0.4, 6, 'low', null].map((mood) => window.getMoodImgSrc(mood).split('/').at(-1))),
  ).toEqual(['3', 'unspecified', 'unknown', 'unknown', 'unknown'].map((name) => `${name}.png?v=2`));
});

test('tables, editors and the polar chart fetch their libraries', async ({ page, school }) => {
  await openServicePage(page, school);
  await expect(page.getByLabel('entries per page')).toHaveValue('50');
  await page.evaluate(() =>
    window.addCacheDateToTable('#dataTable', { cacheDateTime: '2026-11-09T08:05:00' }, 'refreshTable'),
  );
  await expect(page.locator('.cache-date')).toHaveText('Last updated: 09/11/2026 08:05 [update]');
  await page.getByRole('link', { name: '[update]' }).click();
  await expect(page.locator('output')).toHaveText('Table refreshed');
  await page.evaluate(() => window.updateCacheDate('#dataTable', { cacheDateTime: '' }, 'refreshTable'));
  await expect(page.locator('.cache-date')).toHaveText('Last updated: Just now');
  await page.evaluate(() => window.resetDataTable());
  await expect(page.locator('.cache-date, .dynamic-header, #dataTable td:not(.permanent)')).toHaveCount(0);

  await page.evaluate(async () => {
    for (const score of [40, 80]) {
      await window.wysiwygify(document.querySelector<HTMLTextAreaElement>('#letter')!);
      await window.updateSDQPolarChart(['Conduct', 'Peers'], [score, 60]);
    }
  });
  await page.locator('[contenteditable=true]').pressSequentially('Dear parent');
  await expect(page.locator('#letter')).toHaveValue('<p>Dear parent</p>');
  await expect(page.getByRole('button', { name: 'Bold' })).toBeVisible();
  await expect(page.locator('#sdq-chart')).toHaveAttribute('height', '200');
});
