/*
 * Loads one service page with a scripted proxy behind it and uses it in two ways: by clicking its
 * controls and by calling the functions it puts on window. A test hands openServicePage the
 * replies it needs, by path, and then judges the page by its elements, cookies and address and by
 * the lines that watchProxy collects. Listeners hear what comes after they are attached, so
 * calling watchProxy before or after openServicePage decides whether the page's own first requests
 * are listed. Routes added later win over earlier ones for the same address.
 */
import { type Page, expect, test } from '../journey.ts';
import { SERVICE_PAGE, openServicePage, watchProxy } from './kelmo.ts';

const SUCCESS = { status: 'success' };
/**
 * The bold text has to survive, while the handler would write an error to the console if the image
 * loaded with it.
 */
const UNSAFE = '<b>Bold</b><img src="/static/assets/1.png" onload="console.error(1)">';

/**
 * Without exact a name also matches inside a longer one, whatever the case: 'Lock' would find a
 * button called 'Unlock' too.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const message = (page: Page) => page.locator('#genericMessageModal');
const cookies = async (page: Page) =>
  Object.fromEntries((await page.context().cookies(page.url())).map(({ name, value }) => [name, value]));

/** The texts of the browser's own boxes from now on; each is dismissed. */
function watchAlerts(page: Page): string[] {
  const texts: string[] = [];
  // Once a listener is attached, Playwright leaves the answer to it, and an unanswered box would
  // block the page. Dismissing a confirm box means no, which the deletion test relies on.
  page.on('dialog', (box) => {
    texts.push(box.message());
    return box.dismiss();
  });
  return texts;
}

test('messages and help articles are formatted, but run nothing; titles are text', async ({ page, school }) => {
  const articles = [
    { title: '<i>First</i>', content: UNSAFE },
    { title: 'Second', content: 'Plain' },
  ];
  // The first category has no articles and must get no heading, but it still counts in the ids:
  // the first article of 'Start' is 1-0, not 0-0.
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
  // The proxy route looks up a reply when a request comes, so changing total further down takes
  // effect on the next one. The undo path has no entry and gets an empty object, which has to
  // count as a failure.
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
  // The promise's resolve goes in as the callback, so the step ends when the page reports the
  // check-in done, and the test times out if it does not.
  await page.evaluate(() => new Promise((done) => window.logQuickCheckIn(7, done)));
  await expect(page.locator('.dropdown-item')).toHaveText(['No new notifications']);
  await expect(page.locator('.tarvid-count')).toBeEmpty();
  // Here the fifth argument is the resolve, with null before it: that the step ends at all shows
  // that the failure callback was called.
  await page.evaluate(() => new Promise((failed) => window.undoQuickCheckIn(7, [1], [], null, failed)));
  await expect(message(page)).toContainText('an error occurred when saving this check-in');
  // Comparing the whole list shows that a saved check-in fetches the notifications again and a
  // failed undo does not.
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
  // The stars are not chosen again: the score of 2 in the last request comes from before the
  // error.
  replies['feedback/rating'] = SUCCESS;
  await press(page, 'Rate');
  await expect(message(page)).toContainText('Thanks for your feedback');
  await expect(page.locator('#feedback-rating [type=submit]')).toBeDisabled();
  expect(sent.at(-1)).toBe('post feedback/rating score=2 about[page]=Home');
});

test('the filter bar combines within one group, and remembers while it is locked', async ({ page, school }) => {
  await openServicePage(page, school);
  const segment = page.locator('#dashboard-stats-segment');
  // The bar adds up single choices: 'school' gives way to c1, the second c1 changes nothing, and
  // c2 joins c1, which makes 'c1,c2'.
  for (const choice of ['school', 'c1', 'c1', 'c2']) await segment.selectOption(choice);
  await page.locator('#dashboard-stats-period').selectOption('week');
  await expect(page.locator('output')).toHaveText('Dashboard of c1,c2');
  await expect(segment.locator(':disabled')).toHaveText(['Year 7']);
  // Unlocked, nothing but the group is stored: the exact comparison would fail on a filter or
  // period cookie.
  expect(await cookies(page)).toEqual({ optGroup: 'class-options' });

  await press(page, 'Lock');
  // The reload drops the page's state, so the pills have to come back from the cookies that
  // locking wrote.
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
  // Both calls run in one go, before a reply can arrive, so the second meets a reminder still
  // under way. A single reminder line is expected below.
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
  // The inner address has a query of its own, so its ?, = and & must be encoded or they would be
  // read as parts of the outer one. Decoded, redirect is
  // progress-dashboard?training=1&viewdemo=goals&demoarea=primarystudent.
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
        // In base64 three tildes give fn5+, and six hold such a group wherever the groups of three
        // begin. So the token contains a plus, which a query would turn into a space unless it is
        // written %2B.
        document.cookie = 'token=~~~~~~';
        // Plays the phone shell, so it has to stand before KelmoReport is called; the message that
        // would open the window ends the promise.
        window.webkit = { messageHandlers: { inAppBrowser: { postMessage: (json) => done(JSON.parse(json)) } } };
        window.KelmoReport();
      }),
  );
  expect([target, url.includes('%2B')]).toEqual(['KelmoReportWin', true]);
  // The token wraps the cookie's value in four characters before and three after, which slice cuts
  // off.
  expect(atob(new URL(url, page.url()).searchParams.get('token')!).slice(4, -3)).toBe('~~~~~~');
});

test('boxes get their content, and a closed video stops', async ({ page, school }) => {
  await openServicePage(page, school);
  await page.evaluate(() => window.showExplainerVideo());
  await expect(page.locator('video source')).toHaveAttribute('src', '/kelmo/api/admin/assets/video/explainer.mp4');
  await page.getByLabel('Do not show this video again').check();
  expect(await cookies(page)).toEqual({ hideexplainervideo: '1' });
  await page.keyboard.press('Escape');
  // Hiding would not do: a hidden video plays on, one taken out of the document stops.
  await expect(page.locator('video')).toHaveCount(0);

  await page.evaluate(() => window.openInNewWindow('/kelmo/api/page', 'wide'));
  await expect(page.locator('#iFrameModal.wide iframe')).toHaveAttribute('src', '/kelmo/api/page');
  await page.evaluate(() => (window.hideiFrameModal(), window.showUserGroupsModal()));
  await expect(page.locator('#userGroupsModal[open] [name="user_ids[]"]')).toHaveValue('7');
  await page.evaluate(() => window.showReportConcernModal('Amy', '7A', 7, 'U1', 'M1'));
  await expect(page.getByRole('button', { name: 'Report' })).toBeEnabled();
  await expect(page.locator('output')).toHaveText('{"name":"Amy","class":"7A","id":7,"upn":"U1","mis_id":"M1"}');
  // Moods are rounded: 2.5 gives 3, and 0.4 gives 0, which has the picture 'unspecified'. Above
  // the range, as text or as null they are 'unknown'; null needs its own check, since plain
  // rounding would make it 0.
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
    // The second round meets an editor and a chart that exist already. Two editors would make the
    // locator for typing ambiguous and fail the test.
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

test('menus, lists and panels open and shut', async ({ page, school }) => {
  await openServicePage(page, school);
  await press(page, 'Settings');
  await expect(page.locator('#nav-settings')).toBeVisible();
  await press(page, 'Settings');
  await expect(page.locator('#nav-settings')).toBeHidden();

  await page.getByLabel('Search the list').fill('DUB');
  await expect(page.locator('#timezones :not([hidden])')).toHaveText(['Asia/Dubai']);
  await page.getByLabel('Choir').check();
  await expect(page.locator('.checkbox-container')).toHaveClass(/expanded/);
  await press(page, 'Groups');
  await expect(page.locator('output')).toHaveText('Groups chosen');

  const description = page.locator('#via-strength-desc-panel');
  const tile = (await page.locator('.strength').boundingBox())!;
  await press(page, 'Bravery');
  await expect(description).toHaveText('Bravery');
  // Precision -1 allows less than 5 pixels either way: for a tile at 200 the panel has to stand
  // between 145 and 155.
  expect((await description.boundingBox())!.x).toBeCloseTo(tile.x - 50, -1);
  await page.evaluate(() => window.hideVIAStrengthDescription());
  await expect(description).toBeHidden();

  await page.setViewportSize({ width: 992, height: 400 });
  await expect(page.locator('#app-sidebar')).toBeVisible();
  await page.setViewportSize({ width: 991, height: 400 });
  await expect(page.locator('#app-sidebar')).toBeHidden();
  await page.evaluate(() => scrollTo(0, 300));
  await press(page, 'Top');
  await page.waitForFunction(() => scrollY === 0);
  await expect(page.locator('.scroll-to-top')).toBeHidden();
});

test("the site's own requests carry their action, and a failure alerts", async ({ page, school, expectError }) => {
  expectError(/500/);
  await openServicePage(page, school);
  // The closing star also takes addresses with a query, which the route of openServicePage does
  // not. The reply echoes the request.
  await page.route('**/service.php*', (route) => {
    const request = route.request();
    return route.fulfill({ json: [request.method(), new URL(request.url()).search, request.postData()] });
  });
  const ask = (method: string) =>
    page.evaluate((how) => new Promise((done) => window.localAjaxRequest('find', how, done, { name: 'A&B' })), method);
  expect(await ask('get')).toEqual(['GET', '?name=A%26B&action=find', null]);
  expect(await ask('post')).toEqual(['POST', '', 'name=A%26B&action=find']);

  const alerts = watchAlerts(page);
  await page.route('**/help/admin', (route) => route.fulfill({ status: 500 }));
  await page.evaluate(() => window.showHelp());
  await expect.poll(() => alerts).toEqual(['Error loading data, please try again.']);
  await expect(page.locator('#helpModal')).toBeHidden();
});

test('a record is deleted only after a yes', async ({ page, school }) => {
  await openServicePage(page, school);
  const deleted: string[] = [];
  await page.route('**/delete/*', (route) => {
    deleted.push(`${route.request().method()} ${route.request().url().at(-1)}`);
    return route.fulfill({ status: 204 });
  });
  const questions = watchAlerts(page);
  await page.evaluate(() => window.confirmDeleteRecord('/delete/1', 'goal'));
  expect(questions).toEqual(['Are you sure you wish to delete this goal?']);
  // A box can be answered once, so the listener that says no has to go before the one that says
  // yes comes.
  await page.removeAllListeners('dialog');
  page.once('dialog', (question) => question.accept());
  await page.evaluate(() => window.confirmDeleteRecord('/delete/2', 'goal'));
  await expect.poll(() => deleted).toEqual(['POST 2']);
});

test('text is copied with and without the clipboard interface, and a refusal alerts', async ({ page, school }) => {
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await openServicePage(page, school);
  // The machine's own address counts as secure, and so has the interface.
  await page.goto(school.url + SERVICE_PAGE);
  const alerts = watchAlerts(page);
  const copied = await page.evaluate(async () => {
    // Kept for reading back, as navigator.clipboard is taken away below.
    const { clipboard } = navigator;
    const seen: unknown[] = [];
    const copy = async (text: string) => {
      await window.copyTextToClipboard(text, 'done', (value) => seen.push(value));
      seen.push(await clipboard.readText());
    };
    await copy('first');
    Object.defineProperty(navigator, 'clipboard', { value: undefined });
    await copy('second');
    document.execCommand = () => false;
    await copy('third');
    return seen;
  });
  // The third copy adds one entry instead of two: no callback, and the clipboard still holds the
  // second text.
  expect(copied).toEqual(['done', 'first', 'done', 'second', 'second']);
  expect(alerts).toEqual(['Sorry, we were unable to copy the requested text']);
});

test('the survey, video players and the tour are called as they expect', async ({ page, school }) => {
  // Set on the context, as the survey opens in a window of its own, which the page's routes do not
  // cover.
  await page.context().route(/youtube|sdq-survey/, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  const breakdown = { sdq_required: 1, pending_goals: 3 };
  await openServicePage(page, school, { 'users/notifications': { total: 4, breakdown } });
  // Not awaited yet: the wait has to begin before the click, or a quick popup is missed.
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Launch SDQ' }).click();
  const survey = await opened;
  await expect(survey).toHaveURL(/admin\/sdq-survey\.php$/);
  // The second launch has to reuse the open window, so the same page object gets the new address.
  await page.evaluate(() => window.launchSDQSurvey(7, 'A&B', 'x+y'));
  await expect(survey).toHaveURL(/\?user_id=7&checksum=x%2By&name=A%26B$/);
  await survey.close();
  await page.evaluate(() => window.removeNotification('.count, .tarvid-count'));
  await expect(page.locator('.count, .tarvid-count')).toHaveText(['2', '2']);

  await page.evaluate(() => window.showYoutubeVideo('a/b', 'Sleep'));
  await expect(page.locator('#videoModal[open] iframe')).toHaveAttribute('src', /\/embed\/a%2Fb$/);
  await page.evaluate(() => window.hideModal('#videoModal'));
  // The first call adds the script and calls nothing; the second finds it there and calls the
  // handler itself.
  const readyCalls = await page.evaluate(() => {
    let calls = 0;
    window.onYouTubeIframeAPIReady = () => void calls++;
    return [1, 2].map(() => (window.loadYoutubeJsAPI(), calls));
  });
  expect(readyCalls).toEqual([0, 1]);
  await expect(page.locator('script').first()).toHaveId('youtube-iframe-api-js');

  await page.evaluate(() => (window.showTrainingModule('teacher', 'moods', 'Moods'), window.showTrainingEndScreen()));
  await press(page, 'Again');
  // 'Again' ends the tour before starting it anew, and the output passes through both texts in
  // this order.
  await expect(page.locator('output')).toHaveText('Tour ended');
  await expect(page.locator('dialog[open]')).toHaveCount(0);
  await expect(page.locator('output')).toHaveText('Tour of moods in teacher');
});
