/*
 * Runs the service worker itself and checks where a push ends: in a page, in a notification, or in
 * a page reached by tapping one. What a test cannot do for real, such as showing a notification or
 * focusing a window, is replaced inside the worker, and self.shown keeps the notification that
 * would have appeared. It is one long test, and the order matters: each result depends on which
 * pages are open at that moment and who is signed in on them.
 */
import { VIDEO_EVENING } from '../../demo-school/evenings/evenings.ts';
import { fieldsOf } from '../../demo-school/push.ts';
import { expect, homeMenu, playProductServers, signIn, test } from '../journey.ts';
import { button } from '../schoolday/day.ts';

test.use({ contextOptions: { reducedMotion: 'reduce' } });

// A worker needs a secure origin, which here is only "localhost".
test('the worker hands a push to the page in front if somebody is signed in there, and a tapped one to the page it opens', async ({
  page,
  context,
  school,
}) => {
  await playProductServers(page, school);
  // Puts a value for apiKey into the scripts as they are served. The route must stand before the
  // first page is opened.
  await context.route(/\/(main|chunk)[^/]*\.js$/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/apiKey: ?(""|``)/, 'apiKey:"set"') });
  });
  await context.addInitScript(() => (Notification.requestPermission = async () => 'denied'));
  // Waiting begins before the page is opened, or the start of the worker could be missed.
  const started = context.waitForEvent('serviceworker');
  await page.goto(school.url);
  const worker = await started;
  await expect(page.getByText('Notifications are off')).toBeVisible();
  const help = {
    type: 'employeecallout.new',
    title: 'Help is needed.',
    body: 'Room 4',
    specifics: { sender_name: 'Bo' },
  };
  const data = { ...fieldsOf(help, 'employee', school.school), api_hostname: 'quorvel.example' };
  const devTools = await context.newCDPSession(page);
  // Listens before the domain is enabled below, as that is what sets the events going. An event
  // may come with an empty list, so the first one with a registration counts.
  const registered = new Promise<string>((done) =>
    devTools.on(
      'ServiceWorker.workerRegistrationUpdated',
      ({ registrations }) => registrations[0] && done(registrations[0].registrationId),
    ),
  );
  await devTools.send('ServiceWorker.enable');
  const push = { origin: school.url, registrationId: await registered, data: JSON.stringify({ data }) };
  // Keeps the title and options instead of showing them. The empty close is there for code that
  // closes a notification when it is tapped.
  await worker.evaluate(`
    registration.showNotification = async (title, options) => (self.shown = { title, ...options, close() {} });
  `);
  /** The title of the notification that comes of a push. */
  const notifiedOf = (fields: object): Promise<string | undefined> =>
    worker.evaluate(`delete self.shown, receive(${JSON.stringify({ data: fields })}).then(() => self.shown?.title)`);

  // Nobody is signed in on the page in front.
  expect(await notifiedOf(data)).toBe('Help is needed.');
  // The same push that has just become a notification must now go to the page, because its user is
  // signed in there.
  await signIn(page, 'employee');
  await expect(homeMenu(page)).toBeVisible();
  const opening = page.waitForEvent('popup');
  await page.evaluate(() => void open('about:blank'));
  const call = await opening;
  await playProductServers(call, school);
  // A second page holds a video call. The push has to leave it alone and reach the first page.
  await call.goto(`${school.url}/#!/parents-evening-call/${VIDEO_EVENING}`);
  await expect(call.locator('parents-evening-call')).toBeVisible();
  // Undefined means that the worker showed nothing and left the push to the page.
  expect(await notifiedOf(data)).toBeUndefined();
  await expect(page.getByRole('dialog', { name: 'New callout' })).toContainText('Room 4, sender Bo');
  await expect(call.getByRole('dialog')).toHaveCount(0);
  await button(page, 'Cancel').click();

  // No test can tap a notification, nor bring a page to the front by it.
  const tap = "dispatchEvent(Object.assign(new Event('notificationclick'), { notification: shown, waitUntil() {} }))";
  // A newer page, signed in as somebody else, so that taking the latest page would be the wrong
  // choice for a push to the employee.
  const later = await context.newPage();
  await playProductServers(later, school);
  await later.goto(school.url);
  await expect(later.getByText('Notifications are off')).toBeVisible();
  await signIn(later, 'parent');
  await expect(homeMenu(later)).toBeVisible();
  // A browser lets a worker focus a window only after a real tap, so focus is made to succeed. The
  // notification is put together by hand with the data of the push.
  await worker.evaluate(`
    WindowClient.prototype.focus = async () => undefined;
    self.shown = { data: ${JSON.stringify(data)}, close() {} };
  `);
  await worker.evaluate(tap);
  await expect(page).toHaveURL(/employeecallout/);
  await expect(call.locator('parents-evening-call')).toBeVisible();
  for (const other of [later, call]) await other.close();

  // Another page of the same site.
  await page.goto(`${school.url}/manifest.json`);
  // The open page has the right origin but does not run the app, so the worker has to show a
  // notification itself. The push brings no title, and the worker supplies one.
  expect(await notifiedOf({ notification_type: 'employeecallout.sound' })).toBe('A colleague needs help.');
  await page.goto(school.url);
  await expect(homeMenu(page)).toBeVisible();

  // The worker is told that it has no page, and a reload plays the window that it opens.
  await worker.evaluate(`
    clients.matchAll = async () => [];
    clients.openWindow = async () => (self.hasOpened = true);
    delete self.shown;
  `);
  // This push goes through the browser's own push event, where the earlier ones called receive
  // directly.
  await devTools.send('ServiceWorker.deliverPushMessage', push);
  // Asked repeatedly, because the worker handles the event in its own time.
  await expect.poll(() => worker.evaluate('self.shown?.title')).toBe('Help is needed.');
  await worker.evaluate(tap);
  await expect.poll(() => worker.evaluate('self.hasOpened')).toBe(true);
  await page.reload();
  await expect(page).toHaveURL(/employeecallout/);
});
