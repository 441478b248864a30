/*
 * Checks the cached queries of `baseApi` from the store down to a faked server. Each test starts
 * with an emptied store, a `RequestService` joined to it through the service bridge, and spies on
 * the preloader; `ask` then dispatches the `lessons` query, and the test reads the result, the
 * server's calls or the notices collected by `toast`. The store is one object for the whole
 * module, so the setup before each test is what keeps them apart.
 */
import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { MockInstance } from 'vitest';
import { FakeServer, json } from '../../../testing/fake-server';
import { NotificationService } from '../../ui/notifications/notification-service';
import { RequestService } from '../request/request-service';
import { DemoModeService } from '../session/demo-mode-service';
import { appStore } from './app-store';
import { baseApi } from './base-api';
import { registerServiceBridge } from './service-bridge';
import { resetStoreAction } from './store-feed';

const toast = vi.fn();
const go = vi.fn();
let showPreloader: MockInstance;
let hidePreloader: MockInstance;
let server: FakeServer;

const lessons = baseApi.injectEndpoints({
  endpoints: (build) => ({
    lessons: build.query<{ count: number }, string>({
      query: (day) => ({
        methodName: 'Quorvel.Lessons',
        data: { day },
        demoUrl: './jsons/lessons.json',
        preloader: true,
      }),
    }),
  }),
});

const ask = (day = 'monday') => appStore.dispatch(lessons.endpoints.lessons.initiate(day));

beforeEach(() => {
  vi.clearAllMocks();
  // Answers cached by the test before could otherwise be served again without a request.
  appStore.dispatch(resetStoreAction());
  server = new FakeServer().on('Quorvel.Lessons', { count: 4 });
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: toast } },
      { provide: UIRouter, useValue: { stateService: { go }, globals: { current: {} } } },
    ],
  });
  const requestService = TestBed.inject(RequestService);
  requestService.setUrlForMainApi('https://school.test/api/');
  requestService.authtoken = 'token';
  showPreloader = vi.spyOn(requestService, 'addPreloader');
  hidePreloader = vi.spyOn(requestService, 'removePreloader');
  // Overwrites the bridge's previous `query`, which would still call the service of the last test.
  registerServiceBridge({ query: (args) => requestService.query(args) });
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * The wording of each notice: the error message given as a parameter, or else the notice's own
 * text.
 */
const told = () => toast.mock.calls.map(([request]) => request.params?.ERROR_MESSAGE ?? request.text);

it('asks the school once for all who read the answer, and again when nobody does any more', async () => {
  // Both are sent before either is awaited, so the second joins the request still under way.
  const [first, second] = [ask(), ask()];
  expect((await first).data).toMatchObject({ count: 4 });
  await second;
  expect(server.calls).toHaveLength(1);
  expect(server.calls[0]).toMatchObject({
    url: 'https://school.test/api/?method=Quorvel.Lessons',
    params: { day: 'monday' },
    headers: { Authorization: 'Bearer token', 'X-API-Method': 'Quorvel.Lessons' },
  });
  first.unsubscribe();
  second.unsubscribe();
  const kept = () => lessons.endpoints.lessons.select('monday')(appStore.getState() as never);
  // Even with `keepUnusedDataFor: 0` the entry goes by a timer and not within `unsubscribe`, so
  // the test waits until it has gone.
  await vi.waitUntil(() => kept().isUninitialized);
  await ask();
  expect(server.calls).toHaveLength(2);
  // Three questions but two requests, and the preloader follows the requests.
  expect(showPreloader).toHaveBeenCalledTimes(2);
  expect(hidePreloader).toHaveBeenCalledTimes(2);
});

it('reads the demo file in the demo', async () => {
  TestBed.inject(DemoModeService).enableDemoMode();
  server.on('./jsons/lessons.json', { count: 1 });
  expect((await ask()).data).toMatchObject({ count: 1 });
});

it.each([
  ['a refusal', () => json({ result: { success: false, error: 'Closed' } }), 'Closed'],
  ['a reply without a result', () => json({}), 'ERROR_NOTIFICATION.NO_REASON'],
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), 'ERROR_NOTIFICATION.NETWORK_CONNECTION'],
  ['a broken server', () => json('<h1>Sorry</h1>', 500), 'ERROR_NOTIFICATION.NO_REASON'],
  ['an error page that claims success', () => json('<h1>Sorry</h1>'), 'ERROR_NOTIFICATION.NO_REASON'],
])('tells of %s, once, and gives the error', async (_name, answer, message) => {
  server.on('Quorvel.Lessons', answer);
  expect((await ask('tuesday')).error).toMatchObject({ data: message });
  expect(told()).toEqual([message]);
  expect(hidePreloader).toHaveBeenCalledOnce();
});

it('leads to the login page when the session has ended', async () => {
  // Keeps the expected failure out of the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  server.on('Quorvel.Lessons', () => json('', 401));
  expect((await ask()).error).toMatchObject({ status: 401 });
  expect(go).toHaveBeenCalledExactlyOnceWith('login', expect.anything());
});

it('says that the device is offline', async () => {
  // The request fails just as in "no answer" above; the device's own state alone changes the
  // message.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  server.on('Quorvel.Lessons', () => Promise.reject(new TypeError('Failed to fetch')));
  await ask();
  expect(told()).toEqual(['ERROR_NOTIFICATION.INTERNET_DISCONNECTED']);
});

it('gives up after a minute', async () => {
  vi.useFakeTimers();
  server.on('Quorvel.Lessons', () => new Promise(() => undefined));
  // Asked after the clock is faked, so that the time limit runs on it.
  const asked = ask();
  await vi.advanceTimersByTimeAsync(60_000);
  expect((await asked).error).toMatchObject({ data: 'ERROR_NOTIFICATION.REQUEST_TIMED_OUT' });
});
