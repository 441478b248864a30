/*
 * Checks when status reports go out and when the question about an ending session appears. Each
 * test signs in against a fake server, moves a fake clock and counts the recorded calls.
 * UpdateStatus is already running before a test signs in, so answers that differ from the defaults
 * must be set before the report that is to fetch them.
 */
import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { FakeServer } from '../../../testing/fake-server';
import { ModalDefaultService, Question } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { RequestService } from '../request/request-service';
import { RouteClassService } from '../routing/route-class-service';
import { UpdateStatus } from './update-status';
import { UserService } from './user-service';

/**
 * Shared by all tests, so its calls are cleared before each one; otherwise the counts would add
 * up.
 */
const show = vi.fn<(question: Question) => void>();
let server: FakeServer;
/**
 * The stubbed isOpen reads this list at each call, so a test can open or close a dialog midway.
 */
let open: { id: string }[];

beforeEach(() => {
  // Comes before the start of UpdateStatus, so that its timers run on the clock that the tests
  // move.
  vi.useFakeTimers();
  show.mockClear();
  open = [];
  document.body.setAttribute('timeout', '60');
  document.body.setAttribute('request-stop', 'login demo reset help');
  server = new FakeServer().on('Quorvel.Status', { session: { expires: 1_000 } }).on('Quorvel.Ping', {});
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: () => undefined } },
      {
        provide: ModalDefaultService,
        useValue: { isOpen: (id: string) => open.some((entry) => entry.id === id), confirm: show },
      },
      { provide: UIRouter, useValue: { stateService: { go: () => undefined }, globals: { current: {} } } },
    ],
  });
  TestBed.inject(RequestService).authtoken = 'token';
  TestBed.inject(RouteClassService).stateName = 'home';
  TestBed.inject(UpdateStatus).start();
});

afterEach(() => {
  // The window goes on telling this test's service that it is in view.
  TestBed.inject(UserService).initValues(true);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function signIn(miscellaneous = {}) {
  const userService = TestBed.inject(UserService);
  server.on('Quorvel.LoginContext', {
    user: { id: '9', forename: 'Ada', surname: 'Okafor', types: ['learner'] },
    establishment: { name: 'School' },
    miscellaneous,
  });
  return userService.getAccountData();
}

/**
 * The async variant lets promises settle too, so zero seconds is enough for a report that a window
 * event has set off.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1_000);
const reports = () => server.callsOf('Quorvel.Status').map(({ params }) => params['last_visible']);

it('reports as often as the school asks, and only with a user', async () => {
  await seconds(60);
  expect(reports()).toEqual([]);
  await signIn({ status_interval: 300 });
  await seconds(299);
  expect(reports()).toHaveLength(0);
  await seconds(1);
  expect(reports()).toHaveLength(1);
});

it('reports nothing from the pages before signing in', async () => {
  await signIn();
  TestBed.inject(RouteClassService).stateName = 'demo.parent';
  await seconds(180);
  expect(reports()).toEqual([]);
});

it('keeps quiet out of view, and reports at once on coming back when one is due', async () => {
  await signIn();
  await seconds(60);
  window.dispatchEvent(new Event('blur'));
  // The 90 seconds out of view add no report, but exceed the usual 60, so one is due on return.
  await seconds(90);
  expect(reports()).toEqual([0]);
  window.dispatchEvent(new Event('focus'));
  await seconds(0);
  expect(reports()).toEqual([0, 0]);
});

it('counts the report of the sign-in as the last one for whoever leaves within the first minute', async () => {
  await signIn();
  await seconds(25);
  window.dispatchEvent(new Event('blur'));
  await seconds(600);
  window.dispatchEvent(new Event('focus'));
  await seconds(0);
  expect(reports()).toEqual([0]);
});

it('asks for the next lesson when one is over, also on coming back, however seldom the school wants reports', async () => {
  // Reports fall at 09:45 by the interval, at 09:47 because the lesson ends, and at 09:50:30 on
  // return, since the lesson named second ended at 09:50. The interval alone would have asked only
  // at 09:50 and 09:52.
  vi.setSystemTime(new Date(2026, 10, 9, 9, 40));
  const name = (end_time: string) => server.on('Quorvel.Status', { lessons: { current: { end_time } } });
  name('09:47');
  await signIn({ status_interval: 300 });
  await seconds(6 * 60);
  expect(reports()).toHaveLength(1);
  name('09:50');
  await seconds(60);
  expect(reports()).toHaveLength(2);
  window.dispatchEvent(new Event('blur'));
  await seconds(3.5 * 60);
  expect(reports()).toHaveLength(2);
  window.dispatchEvent(new Event('focus'));
  await seconds(0);
  expect(reports()).toHaveLength(3);
  // The school still names it, so its clock is another one.
  await seconds(4 * 60);
  expect(reports()).toHaveLength(3);
});

it('tells how long it has been out of view where the school wants to know', async () => {
  await signIn({ status_in_background: true });
  await seconds(25);
  window.dispatchEvent(new Event('blur'));
  await seconds(95);
  // Leaving at second 25 makes the report at second 60 say 35, and the one at second 120 say 95.
  expect(reports()).toEqual([35, 95]);
});

// Without a setting of the school the question needs fewer than 120 seconds left, so 120 itself
// asks nothing. A limit of 300 lets 250 ask, and null never does.
it.each([
  [119, {}, 1],
  [120, {}, 0],
  [null, {}, 0],
  [250, { session_expiry_modal: 300 }, 1],
])('with %s seconds left and %o asks %i times', async (expires, miscellaneous, times) => {
  server.on('Quorvel.Status', { session: { expires } });
  await signIn(miscellaneous);
  await seconds(60);
  expect(show).toHaveBeenCalledTimes(times);
});

it('asks no second question, and keeps the session on a yes', async () => {
  server.on('Quorvel.Status', { session: { expires: 10 } });
  await signIn();
  // Stands for a question already on screen: the report at second 60 adds none, and the one at
  // second 120 asks once the entry is gone.
  open.push({ id: 'modal-confirm' });
  await seconds(60);
  expect(show).not.toHaveBeenCalled();
  open.pop();
  await seconds(60);
  // The stub answers nothing itself, so the test calls the handler of the first recorded question.
  await show.mock.calls[0][0].onYes!();
  expect(server.callsOf('Quorvel.Ping')).toHaveLength(1);
});
