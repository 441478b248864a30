/*
 * Checks when a device's push token is sent to the school, how often it is tried again, and what a
 * tab does when it hears of another tab's token. The first suite runs the push services from
 * TestBed against stubs for the server, the user, the router and the other tabs. A token enters
 * through `window.scriptedPush`, the shell's `push` or `setFCMToken`, and the stubbed `getData`
 * records what goes out. Fake timers start at 0, so a recorded second is also the time since the
 * test began. The second suite builds `OtherTabs` alone, on a stubbed channel and window.
 */
import { DOCUMENT, Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { NotificationService } from '../../ui/notifications/notification-service';
import { AppEvents } from '../events/app-events';
import { markTold } from '../faults/faults';
import { RequestService } from '../request/request-service';
import { AuthTokenService } from '../session/auth-token-service';
import { DemoModeService } from '../session/demo-mode-service';
import { SessionRenewal } from '../session/session-renewal';
import { UserService } from '../session/user-service';
import { PHONE_SHELL, ShellPush } from '../shell/phone-shell';
import { FcmService } from './fcm-service';
import { FcmTokenService } from './fcm-token-service';
import { OtherTabs } from './other-tabs';
import { PushListener } from './push-layer';
import { TokenUpdate } from './token-update';

describe('the push token', () => {
  // One object serves the whole suite, and tests change it to let the user come or go.
  // `TokenUpdate` reads the flag anew at each `_send`, so a change takes effect at its next look;
  // `beforeEach` sets it back.
  const userService = { isUserInitialized: true };
  const showWarningNotification = vi.fn();
  let calls: { second: number; params: object }[];
  // The stub reads this at each request, so a test may replace it after the providers are set up.
  let answer: () => Promise<unknown>;
  // The callback that was handed to `onTokenRefresh`; calling it plays a token that the phone
  // issues later. It is set only once somebody has subscribed, so `start` has to come first.
  let refresh: (token: string | null) => void;

  const refuse = () => Promise.reject(markTold({}));
  // The async form lets promises settle between timers. `TokenUpdate` sets its next timer only
  // after an awaited request has failed, and the plain form would move the clock past that moment.
  const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  const tokens = () => TestBed.inject(FcmTokenService);
  const start = () => TestBed.inject(FcmService).start({ handleAction: () => undefined, isOwn: () => true });

  // Has to run before a test's first `inject`, since TestBed takes no override once its injector
  // exists.
  function onPhone(getToken: ShellPush['getToken']): void {
    const push: ShellPush = { getToken, onNotification: () => undefined, onTokenRefresh: (take) => (refresh = take) };
    TestBed.overrideProvider(PHONE_SHELL, { useValue: { push } });
  }

  beforeEach(() => {
    vi.useFakeTimers({ now: 0 });
    vi.spyOn(console, 'info').mockReturnValue();
    calls = [];
    answer = async () => ({});
    userService.isUserInitialized = true;
    const getData = (_area: string, _method: string, params: object) => {
      // Recorded before it is answered, so a refused request counts as well.
      calls.push({ second: Math.round(Date.now() / 1000), params });
      return answer();
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: UserService, useValue: userService },
        { provide: RequestService, useValue: { getData } },
        { provide: NotificationService, useValue: { showWarningNotification } },
        { provide: UIRouter, useValue: { globals: { current: {} } } },
        { provide: OtherTabs, useValue: { announce: () => undefined } },
      ],
    });
  });

  afterEach(() => {
    // The window outlives a test, so a scripted source left on it would reach the next one.
    delete window.scriptedPush;
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  // The n-th failure adds 15 × n seconds to the wait, which gives 15, 45, 90 and 150, so the sends
  // fall at 0, 15, 60, 150 and 300. A user who comes after 7 seconds is missed by the looks at 0
  // and 5 and found at 10. That look's own wait of 5 stays in the sum, so the next waits are 20,
  // 50, 95 and 155.
  it.each([
    [0, [0, 15, 60, 150, 300]],
    [7, [10, 30, 80, 175, 330]],
  ])('is sent five times at most, to a user who comes after %i seconds', async (late, seconds) => {
    answer = refuse;
    userService.isUserInitialized = !late;
    tokens().setFCMToken('new');
    TestBed.inject(TokenUpdate).updateToken();
    await pass(late);
    userService.isUserInitialized = true;
    // An hour goes far past the last expected send, so a sixth one would show up in `calls`.
    await pass(3600);
    expect(calls.map(({ second }) => second)).toEqual(seconds);
    // `_send` stores the last token only after `getData` has resolved, so five refusals leave it
    // unset.
    expect(tokens().getLastFCMToken()).toBeUndefined();
  });

  it("is not sent for the demo's user", async () => {
    // The stubbed user is initialized here, so demo mode alone holds the token back. The update
    // goes on looking every 5 seconds through the whole minute.
    TestBed.inject(DemoModeService).enableDemoMode();
    tokens().setFCMToken('new');
    TestBed.inject(TokenUpdate).updateToken();
    await pass(60);
    expect(calls).toEqual([]);
  });

  it('counts as accepted only as it was sent', async () => {
    // The stored token changes while the request is under way. `_send` keeps the value that it
    // read before the call, so 'new' becomes the last one and 'newer' still differs from it.
    answer = async () => tokens().setFCMToken('newer');
    tokens().setFCMToken('new');
    TestBed.inject(TokenUpdate).updateToken();
    await pass(1);
    expect(tokens().getLastFCMToken()).toBe('new');
  });

  it.each([
    ['old', 0, 0],
    ['new', 1, 0],
    [null, 0, 1],
  ])('of a browser, %j, is sent %i times and warned of %i times', async (token, sent, warned) => {
    // The mock is shared by the cases of the table, so calls from an earlier one are dropped
    // before this one counts.
    showWarningNotification.mockClear();
    window.scriptedPush = { start: async () => token };
    // With 'old' as the last accepted token, the same one from the browser needs no request, a
    // different one needs exactly one, and null brings a warning in place of a request.
    tokens().setLastFCMToken('old');
    await start();
    await pass(60);
    expect([calls.length, showWarningNotification.mock.calls.length]).toEqual([sent, warned]);
  });

  it('stands for nobody who sees a message while its user signs in again over the page', async () => {
    let listener: PushListener;
    // Keeps the listener that is passed to the push source, so that the test can question it after
    // the start.
    window.scriptedPush = { start: async (given) => ((listener = given), 'new') };
    TestBed.inject(AuthTokenService).setToken('token');
    await start();
    expect(listener!.isSignedIn()).toBe(true);
    // `isOpen` is a getter, hence the 'get'. Nothing else changes between the two expectations, so
    // the open renewal alone turns the answer, although the auth token is still set.
    vi.spyOn(TestBed.inject(SessionRenewal), 'isOpen', 'get').mockReturnValue(true);
    expect(listener!.isSignedIn()).toBe(false);
  });

  it('of a phone is only stored at first, and a later one is sent when somebody is signed in', async () => {
    onPhone(async () => 'first');
    await start();
    // With nobody signed in, the refreshed token replaces the stored one, but a full minute brings
    // no request.
    userService.isUserInitialized = false;
    refresh('second');
    await pass(60);
    expect([tokens().getFCMToken(), calls]).toEqual(['second', []]);

    userService.isUserInitialized = true;
    refresh('third');
    await pass(1);
    // `toMatchObject` passes over the other parameters but still compares the length of the array,
    // so this also shows that neither 'first' nor 'second' was ever sent.
    expect(calls).toMatchObject([{ params: { new_token: 'third' } }]);
  });

  it('is asked of a phone ten times, a second apart, and may still come later', async () => {
    const asked: number[] = [];
    onPhone(async () => (asked.push(Date.now() / 1000), null));
    // The handler is attached before the clock moves; otherwise the rejection would come up as
    // unhandled while `pass` is running.
    const failure = start().catch((error: Error) => error.message);
    await pass(60);
    expect(asked).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 9]);
    expect(await failure).toContain('no push token');
    // Giving up on `getToken` does not end the subscription: a token that arrives after the
    // failure is still stored.
    refresh('late');
    expect(tokens().getFCMToken()).toBe('late');
  });
});

describe("another tab's token", () => {
  afterEach(() => vi.unstubAllGlobals());

  // The three numbers are running totals of `reload`. [1, 1, 1] is one reload at once with none
  // added by the later moves, and [0, 0, 1] is one that is put off past the first move until
  // 'home'. A message with the tab's own token causes none.
  it.each([
    ['mine', false, [0, 0, 0]],
    ['other', false, [1, 1, 1]],
    // What was picked on one page may be needed on the next.
    ['other', true, [0, 0, 1]],
  ])('%s, page touched %s: reloads at once, after a move and at home %j', (token, hasBeenActive, reloaded) => {
    const channel = { postMessage: () => undefined, onmessage: (_event: object) => undefined };
    // A `function` and not an arrow, as it is called with `new`. The object that it returns takes
    // the place of the new instance, so the test holds the very channel that `OtherTabs` listens
    // on.
    vi.stubGlobal('BroadcastChannel', function () {
      return channel;
    });
    const reload = vi.fn();
    const events = new AppEvents();
    const defaultView = { location: { reload }, navigator: { userActivation: { hasBeenActive } } };
    Injector.create({
      providers: [
        OtherTabs,
        { provide: AppEvents, useValue: events },
        { provide: DOCUMENT, useValue: { defaultView } },
      ],
    })
      .get(OtherTabs)
      .announce('mine');
    // Plays a message from another tab by calling the handler that is on the channel by now.
    // Before `OtherTabs` is built and has announced its token, this could still be the empty
    // function from above.
    channel.onmessage({ data: { token } });
    const counts = [reload.mock.calls.length];
    for (const state of ['documents-message.types', 'home']) {
      events.emit('state.changeState', { state });
      counts.push(reload.mock.calls.length);
    }
    expect(counts).toEqual(reloaded);
  });
});
