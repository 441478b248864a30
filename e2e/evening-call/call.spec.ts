import { readFileSync, readdirSync } from 'node:fs';
import { VIDEO_EVENING, demoFamily, eveningOf } from '../../demo-school/evenings/evenings.ts';
import { findById } from '../../demo-school/school.ts';
import type { SchoolServer } from '../../demo-school/server/school-server.ts';
import { barriers } from '../barriers.ts';
import { type Page, arrive, expect, homeMenu, playProductServers } from '../journey.ts';
import {
  CALL,
  button,
  expectToSee,
  expectToast,
  failCamera,
  liveDevices,
  namesOf,
  openConnections,
  others,
  pass,
  test,
  watchToasts,
} from './call.ts';

const CREDENTIALS = 'Quorvel.ParentEventVideoCredentials';

/**
 * The popup is awaited together with the key press, so that it can't open unnoticed. The timer
 * shows that the client has drawn the call, and from then on toasts are recorded in this window.
 */
async function startCalls(page: Page): Promise<Page> {
  const [call] = await Promise.all([page.waitForEvent('popup'), button(page, 'Start video calls').press('Enter')]);
  await call.getByRole('timer').waitFor();
  await expect(call.locator('s-header, s-footer, m-site, m-site-mobile')).toHaveCount(0);
  // A window that a page opens runs its first scripts on the blank page with which it begins.
  await call.evaluate(watchToasts);
  return call;
}

/**
 * The scripts of the context run again on a reload, so the recorded devices and toasts start
 * empty, and later counts cover just what the reloaded window opened.
 */
async function reload(call: Page): Promise<void> {
  await call.reload();
  await call.getByRole('timer').waitFor();
}

/** The first appointment goes to the member of staff who has a child here. */
function callAsStaffParent({ school }: SchoolServer): void {
  const { parentId } = school.accounts.find(({ username }) => username === 'staffparent')!;
  const learnerId = findById(school.parents, parentId)!.learnerIds[0];
  const evening = eveningOf(VIDEO_EVENING, school);
  // The first booking keeps its other fields, such as its place in the evening, and becomes the
  // only one. Callers do this before the page arrives, so that the page is given the changed
  // evening.
  evening.bookings = [{ ...evening.bookings[0], learnerId, parentId: parentId! }];
}

test('teacher and parent meet, switch their devices, and go on to the end @phone', async ({ page, school }) => {
  // It loads the client five times.
  test.slow();
  const names = namesOf(school);
  await arrive(page, 'employee', `/#!/parents-evening/teacher/${VIDEO_EVENING}`);
  const teacher = await startCalls(page);
  await expect(teacher.getByRole('timer')).toContainText(`Time left with ${names.parent}: 4 minutes`);
  // The same page now signs in as the parent, while the teacher's call goes on in the popup that
  // it opened before.
  await arrive(page, 'parent', `/#!/parents-evening/parent/${VIDEO_EVENING}`);
  const parent = await startCalls(page);
  await expectToSee(teacher, names.parent);
  await expectToSee(parent, names.teacher);
  await expect(others(parent).locator('audio')).toHaveCount(1);
  await expect(parent.getByRole('table')).toHaveCount(parent.viewportSize()!.width > 740 ? 1 : 0);

  await button(parent, 'Microphone on or off').press('Enter');
  await button(parent, 'Camera on or off').press('Space');
  // Both signs show first. Switching the camera on again must take away one of them and leave the
  // microphone's.
  await expect(others(teacher).getByRole('img', { name: / off$/ })).toHaveCount(2);
  expect(await barriers(teacher)).toEqual([]);
  await button(parent, 'Camera on or off').press('Space');
  await expect(others(teacher).getByRole('img', { name: / off$/ })).toHaveCount(1);
  await expect(others(teacher).getByRole('img', { name: / off$/ })).toHaveAccessibleName('Microphone off');

  // The parent's connection is cut from outside, so both sides tell of it. Fifteen seconds later
  // the call must have been taken up again, with the microphone still off as the parent had left
  // it.
  await parent.evaluate(() => videoStandIn.cut!(53_100));
  await expectToast(parent, 'The call was cut off');
  await expectToast(teacher, `${names.parent} has left the call`);
  await pass(page, school, 15);
  await expectToSee(teacher, names.parent);
  await expectToSee(parent, names.teacher);
  await expect(others(teacher).getByRole('img', { name: 'Microphone off' })).toBeVisible();

  await button(teacher, 'End call').press('Enter');
  await expect(teacher.getByRole('timer')).toContainText('Your next appointment');
  // At 17:00:15 the first appointment still has more than four minutes to run, so after a reload
  // nothing but a remembered ending keeps the teacher from being led back into it.
  await reload(teacher);
  await expect(teacher.getByRole('timer')).toContainText('Your next appointment');
  await expect(teacher.locator('t-appointments tbody tr')).toHaveText([/17:05.*5 minutes/]);
  // The clock goes from 17:00:15 to 17:05:05, just past the end of the first five minutes. The
  // parent did not end the call, so the change of appointment has to do it, and their timer then
  // names another teacher.
  await pass(page, school, 290);
  await expectToast(parent, 'This appointment is over');
  await expect(parent.getByRole('timer')).toContainText('Time left with');
  await expect(parent.getByRole('timer')).not.toContainText(names.teacher);
  await button(teacher, 'End call').click();
  await expect(teacher.getByText('You have no more appointments.')).toBeVisible();
  // With no appointment left, camera and microphone must be released although the window is still
  // open.
  expect(await liveDevices(teacher)).toBe(0);
  await expect(others(parent)).toHaveCount(0);

  // The windows go while they are still being pressed, or while the time is still being moved.
  const close = button(parent, 'Close').and(parent.locator('header *'));
  await Promise.all([parent.waitForEvent('close'), close.click().catch(() => undefined)]);
  // Nobody presses anything in the teacher's window: it closes by itself as the thirty seconds
  // pass.
  await Promise.all([teacher.waitForEvent('close'), pass(page, school, 30).catch(() => undefined)]);
});

test('a parent without a camera is heard, and gives way to their own second window', async ({ page, school }) => {
  const teacher = await page.context().newPage();
  await arrive(teacher, 'employee', CALL);
  // This takes effect at the next load, so it stands before the arrival. Only requests with video
  // fail, so the microphone still opens and the teacher gets one audio element.
  await failCamera(page, 'NotAllowedError');
  await arrive(page, 'parent', CALL);
  await expectToast(page, "Your camera can't be used yet");
  await expectToSee(page, namesOf(school).teacher);
  await expect(others(teacher).locator('audio')).toHaveCount(1);
  await expect(button(page, 'Camera on or off')).toBeDisabled();
  await button(page, 'Please note').click();
  await expect(page.getByRole('dialog')).toContainText('your camera in the settings of your browser');
  await button(page, 'OK').click();

  // The same parent joins from a second window. The first is told so, and the teacher must still
  // see one person of that name, not two.
  await arrive(await page.context().newPage(), 'parent', CALL);
  await expectToast(page, 'in another window or on another device');
  await expectToSee(teacher, namesOf(school).parent);
});

test("a teacher who calls as a parent is told of the child's teacher", async ({ page, school }) => {
  callAsStaffParent(school);
  await arrive(page, 'staffparent');
  await page.getByRole('group', { name: 'Children' }).getByRole('button', { name: 'Arjun' }).click();
  await homeMenu(page).getByRole('link', { name: "Parents' evening" }).click();
  await page.getByRole('link', { name: 'Catch-up by video' }).click();
  const call = await startCalls(page);
  // This person is both an employee and a parent, so the timer could name them as their own
  // partner. The reload checks that the role of parent is not lost with the page's memory.
  await expect(call.getByRole('timer')).toContainText(`Time left with ${namesOf(school).teacher}`);
  await reload(call);
  await expect(call.getByRole('timer')).toContainText(`Time left with ${namesOf(school).teacher}`);
});

test("the phone app hands the call to the phone's browser, signed in", async ({ page, school }) => {
  callAsStaffParent(school);
  // The played phone shell notes the address in session storage instead of opening a browser,
  // where the journey can read it later. The ready event is sent once the page has loaded.
  await page.addInitScript(() => {
    const openInSystemBrowser = (address: string) => sessionStorage.setItem('opened', address);
    Object.assign(window, { phoneShell: { platformId: 'android', openInSystemBrowser } });
    addEventListener('load', () => document.dispatchEvent(new Event('deviceready')));
  });
  // A link signs in only at a server that is reached over HTTPS.
  await playProductServers(page, school);
  await arrive(page, 'staffparent', `${school.url}/#!/parents-evening/teacher/${VIDEO_EVENING}`);
  await button(page, 'Start video calls').click();
  const opened = await page.waitForFunction(() => sessionStorage.getItem('opened'));
  const { origin, hash } = new URL((await opened.jsonValue())!);
  expect(origin).toBe('https://app.quorvel.example');

  const call = await page.context().newPage();
  await playProductServers(call, school);
  // Just the hash of the noted address is opened, and without `arrive`, so no sign-in by the
  // journey comes first. The origin was compared separately above.
  await call.goto(`/${hash}`);
  await call.getByRole('timer').waitFor();
  // The link names no child, and still they are not told that they meet themselves.
  await expect(call.getByRole('timer')).toContainText(`Time left with ${namesOf(school).teacher}`);
});

test('camera and microphone go off on every road out', async ({ page, school }) => {
  // It loads the client three times.
  test.slow();
  const expectEnd = async (words: string) => {
    // The toast comes first and the devices are then polled, as they may be released a moment
    // after the words appear.
    await expectToast(page, words);
    await expect.poll(() => liveDevices(page)).toBe(0);
  };
  // With `lasting` every new try is refused too, until `behave` lifts it. The thirty seconds that
  // follow let the next try come due.
  school.refuse(CREDENTIALS, 'This appointment has been cancelled.', { lasting: true });
  await arrive(page, 'parent', CALL);
  await expectEnd('This appointment has been cancelled.');
  await expect(page.getByRole('main')).toContainText('We are trying again.');
  await expect(page.getByRole('timer')).toHaveCount(0);

  school.behave(CREDENTIALS);
  await pass(page, school, 30);
  await expect(button(page, 'End call')).toBeEnabled();
  // The refusal is put in place before the cut, so that it already meets the first attempt to
  // reconnect, which falls within the next five seconds.
  await page.evaluate(() => ((videoStandIn.refusal = 'Room is full'), videoStandIn.cut!()));
  await pass(page, school, 5);
  await expectEnd('We are trying again. (Room is full)');

  // This window was not opened by a page, so it stays.
  await reload(page);
  await expect(button(page, 'End call')).toBeEnabled();
  expect(await liveDevices(page)).toBe(2);
  await page.locator('header').getByRole('button', { name: 'Close' }).press('Enter');
  await expect(homeMenu(page)).toBeVisible();
  // A retry left running would show within these ten seconds, as a connection that can be cut or
  // as a live device.
  await pass(page, school, 10);
  expect(await page.evaluate(() => !!videoStandIn.cut)).toBe(false);
  expect(await liveDevices(page)).toBe(0);
});

test('a camera that another program holds keeps nobody out', async ({ page, school }) => {
  const teacher = await page.context().newPage();
  await arrive(teacher, 'employee', CALL);
  // The toast expected here is the message of the error itself, whereas a denied permission is
  // told in the client's own words.
  await failCamera(page, 'NotReadableError');
  await arrive(page, 'parent', CALL);
  await expectToast(page, 'Could not start video source');
  await expectToSee(page, namesOf(school).teacher);
  await expect(others(teacher).locator('audio')).toHaveCount(1);
});

test('on a phone the own picture can be pushed aside, until the phone is turned @phone-only', async ({ page }) => {
  await arrive(page, 'parent', CALL);
  await expect(button(page, 'End call')).toBeEnabled();
  await expect(button(page, 'End call')).toBeInViewport({ ratio: 1 });
  // The page is exactly as high as the screen, so there is nothing to scroll and the buttons can't
  // slide out of reach.
  expect(await page.evaluate(() => document.documentElement.scrollHeight)).toBe(page.viewportSize()!.height);
  const own = page.locator('.side video-tile');
  // A small phone is narrow on its side too.
  for (const width of [667, 844]) {
    await page.setViewportSize({ width: 390, height: 844 });
    // The picture is gripped 60 pixels from its left edge and the pointer goes to 0, which would
    // put the edge at -60. A resting place of 0 shows that it is stopped at the side of the
    // screen.
    await own.hover({ position: { x: 60, y: 90 } });
    await page.mouse.down();
    await page.mouse.move(0, 500, { steps: 5 });
    await page.mouse.up();
    await expect.poll(() => own.boundingBox()).toMatchObject({ x: 0 });
    // A shift made on the upright screen could leave the picture out of view on the turned one, so
    // turning must clear it.
    await page.setViewportSize({ width, height: 390 });
    await expect(own).toHaveCSS('transform', 'none');
    await expect(button(page, 'End call')).toBeInViewport({ ratio: 1 });
  }
});

test('twelve appointments in a row leave nothing of the earlier ones', async ({ page, school }) => {
  // Two windows connect thirteen times.
  test.slow();
  const family = { ...demoFamily(school.school), note: '', attended: false };
  eveningOf(VIDEO_EVENING, school.school).bookings = Array.from({ length: 13 }, (_, index) => ({
    ...family,
    place: index + 2,
  }));
  const parent = await page.context().newPage();
  await arrive(parent, 'parent', CALL);
  await arrive(page, 'employee', CALL);
  for (let left = 13; left > 0; left--) {
    await expect(page.locator('t-appointments tbody tr')).toHaveCount(left);
    await expect(others(page)).toHaveText([namesOf(school).parent]);
    // Each step of 300 seconds is one five-minute slot. Twelve steps lead from 17:00 to 18:00 and
    // leave the thirteenth appointment running, so the window is checked in the middle of a call.
    if (left > 1) await pass(page, school, 300);
  }
  // One connection and two devices are what a single call needs; more would be left from earlier
  // ones. The three media elements are the own picture and the other person's picture and sound.
  expect([await openConnections(page), await liveDevices(page)]).toEqual([1, 2]);
  await expect(page.locator('video, audio')).toHaveCount(3);
});

test.describe("with the video service's own client", () => {
  const BUILT = 'dist/quorvel/browser';
  test.use({ client: BUILT });

  test('it is fetched for the call alone, again if need be, and a failed connection is told', async ({
    page,
    expectError,
  }) => {
    expectError(/WebSocket|group: signaling|ERR_FAILED/);
    // The script is found by its contents, so the journey doesn't depend on the file name that the
    // build gives it.
    const isService = (name: string) =>
      name.endsWith('.js') && readFileSync(`${BUILT}/${name}`, 'utf8').includes('twilio');
    let tries = 0;
    // The first request makes `tries` 1 and is aborted; the second makes it 2 and goes through.
    // The count of 0 on the evening's page shows that the script isn't fetched before a call.
    await page.route(`**/${readdirSync(BUILT).find(isService)}*`, (route) =>
      ++tries > 1 ? route.fallback() : route.abort(),
    );
    await arrive(page, 'parent', `/#!/parents-evening/parent/${VIDEO_EVENING}`);
    await expect(button(page, 'Start video calls')).toBeVisible();
    expect(tries).toBe(0);
    await page.goto(CALL);
    await expectToast(page, 'We are trying again. (Signaling connection');
    expect(tries).toBe(2);
    expect(await page.evaluate(() => [held.tracks.length, typeof videoStandIn])).toEqual([2, 'undefined']);
    expect(await liveDevices(page)).toBe(0);
  });
});
