import { TestBed } from '@angular/core/testing';
import { UIRouter } from '@uirouter/core';
import { FakeServer, json } from '../../../testing/fake-server';
import { NotificationService } from '../../ui/notifications/notification-service';
import { OVERTAKEN, isTold } from '../faults/faults';
import { Action } from '../flow/action';
import { DemoModeService } from '../session/demo-mode-service';
import { RestoreService } from '../session/restore-service';
import { sendEarly } from './early-call';
import { Call } from './endpoint-tables';
import { liveCall } from './live-call';
import { ONCE, PREVIEW } from './once';
import { RequestFailure, isUnanswered } from './request-error';
import { RequestService } from './request-service';

const toast = vi.fn();
const go = vi.fn();
let server: FakeServer;
let requestService: RequestService;

beforeEach(() => {
  toast.mockReset();
  go.mockReset();
  document.documentElement.className = '';
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  server = new FakeServer();
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: toast } },
      { provide: UIRouter, useValue: { stateService: { go }, globals: { current: {} } } },
    ],
  });
  requestService = TestBed.inject(RequestService);
  requestService.setUrlForMainApi('https://school.test/api/');
  requestService.authtoken = 'secret-token';
});

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const asFailure = (outcome: unknown) => outcome as RequestFailure;

/** What the user reads of a failure. */
const told = () => toast.mock.calls.map(([request]) => request.params?.ERROR_MESSAGE ?? request.text);

it.each([
  ['the very same call', {}, null, 1],
  ['another school', { establishment_id: 3 }, null, 2],
  ['a call with a token', {}, 'secret-token', 2],
])('answers %s from the one that was sent ahead, and no later one', async (_name, params, token, sent) => {
  server.on('Quorvel.SchoolDetails', () => ({ establishment: { id: server.calls.length } }));
  const ask = () => requestService.getData('other', 'school_details', { ...params, from_app: false });
  requestService.authtoken = token;
  sendEarly(liveCall(requestService.APIUrl, 'Quorvel.SchoolDetails', { from_app: false }, { language: 'en' }));
  expect(await ask()).toMatchObject({ establishment: { id: sent } });
  expect(await ask()).toMatchObject({ establishment: { id: sent + 1 } });
});

it('gives up a call that was sent ahead when its time is up', async () => {
  vi.useFakeTimers();
  server.on('Quorvel.SchoolDetails', () => new Promise(() => undefined));
  requestService.authtoken = null;
  sendEarly(liveCall(requestService.APIUrl, 'Quorvel.SchoolDetails', { from_app: false }, { language: 'en' }));
  const outcome = requestService.getData('other', 'school_details', { from_app: false }).catch(asFailure);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await outcome).toMatchObject({ xhrStatus: 'timeout' });
  expect(server.calls).toHaveLength(1);
});

it('sends the envelope with the token in its header alone, and gives the result', async () => {
  server.on('Quorvel.Timetable', { periods: [1] });
  const params = { learner_id: '7' };

  const result = await requestService.getData('timetable', 'timetable_data', params);

  expect(result).toMatchObject({ periods: [1] });
  const [call] = server.calls;
  expect(call.url).toBe('https://school.test/api/?method=Quorvel.Timetable');
  expect(call.params).toEqual({ learner_id: '7' });
  expect(call.headers).toMatchObject({
    Authorization: 'Bearer secret-token',
    'X-API-Method': 'Quorvel.Timetable',
    'X-User-Language': 'en',
  });
  expect(params).toEqual({ learner_id: '7' });
});

it('tells the provisioning service neither the token nor the language', async () => {
  server.on('School.FromCode', { school: {} });
  await requestService.getData('schoolCode', 'school_code', { code: 'ABC' });
  expect(server.calls[0].url).not.toContain('school.test');
  expect(server.calls[0].params).toEqual({ code: 'ABC' });
  expect(Object.keys(server.calls[0].headers)).toEqual(['Content-Type']);
});

describe('tells every failure in words', () => {
  const failures: [string, () => unknown, string][] = [
    [
      'a refusal',
      () => json({ result: { success: false, error: 'The register is closed' } }),
      'The register is closed',
    ],
    ['a result without success', () => json({ result: { error: 'Half done' } }), 'Half done'],
    [
      'a refusal wrapped in a text',
      () => json(JSON.stringify(JSON.stringify({ result: { success: false, error: 'Not so' } }))),
      'Not so',
    ],
    ['a top-level error', () => json({ error: { message: 'No such method' } }), 'No such method'],
    ['a missing page', () => json('', 404), 'ERROR_NOTIFICATION.PAGE_NOT_FOUND'],
    [
      'a forbidden call with a reason',
      () => json({ result: { success: false, error: 'Not your class' } }, 403),
      'Not your class',
    ],
    ['a broken server', () => json('<h1>Sorry</h1>', 500), 'ERROR_NOTIFICATION.NO_REASON'],
    ['an error page that claims success', () => json('<h1>Sorry</h1>'), 'ERROR_NOTIFICATION.NO_REASON'],
    ['half a reply', () => json('{"result":{"succ'), 'ERROR_NOTIFICATION.NO_REASON'],
    ['no answer', () => Promise.reject(new TypeError('Failed to fetch')), 'ERROR_NOTIFICATION.NETWORK_CONNECTION'],
  ];
  it.each(failures)('%s', async (_name, answer, text) => {
    server.on('Quorvel.Register', answer);
    const failure = await requestService
      .getData('registers', 'register', { password: 'hunter2' })
      .then(asFailure, asFailure);
    expect(told()).toEqual([text]);
    expect(failure.message).toBe(text);
    expect(isTold(failure)).toBe(true);
    expect(JSON.stringify(failure)).not.toMatch(/hunter2|secret-token/);
  });
});

it.each([{}, { message: 'blocked' }, { result: null }])('takes %o for no success of a save', async (answer) => {
  server.on('Quorvel.ReportLearnerAbsence', () => json(answer)).on('Quorvel.Form', () => json(answer));
  const adding = requestService.getData('absence', 'send_report', {}, ONCE).then(asFailure, asFailure);
  expect(isUnanswered(await adding)).toBe(true);
  expect(await new Action().run(() => requestService.getData('forms', 'form'))).toBe(false);
  expect(told()).toEqual(['ERROR_NOTIFICATION.OUTCOME_UNKNOWN', 'ERROR_NOTIFICATION.NO_REASON']);
  // Other tests' saves may still be running.
  vi.spyOn(Action, 'isAnyRunning', 'get').mockReturnValue(false);
  await expect(requestService.getData('forms', 'form')).resolves.toBeFalsy();
});

it('gives up after the time that the method has', async () => {
  vi.useFakeTimers();
  server.on('Quorvel.Login', () => new Promise(() => undefined));
  const failed = requestService.getData('other', 'login').then(asFailure, asFailure);
  await vi.advanceTimersByTimeAsync(44_999);
  expect(toast).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect((await failed).xhrStatus).toBe('timeout');
  expect(told()).toEqual(['ERROR_NOTIFICATION.REQUEST_TIMED_OUT']);
});

it('sends nothing for somebody who is not signed in, and leads to the login page', async () => {
  requestService.authtoken = null;
  await expect(requestService.getData('registers', 'register')).rejects.toMatchObject({ code: 401 });
  expect(server.calls).toEqual([]);
  expect(told()).toEqual(['ERROR_NOTIFICATION.NOT_LOGGED_IN']);
  expect(go).toHaveBeenCalledWith('login', expect.anything());
});

it.each(['No authtoken supplied', 'You are not logged in'])(
  'leads to the login page when the server says "%s"',
  async (text) => {
    server.refuse('Quorvel.Register', text);
    await requestService.getData('registers', 'register').catch(() => undefined);
    expect(go).toHaveBeenCalledExactlyOnceWith('login', expect.anything());
  },
);

it.each([
  ['status', 'Quorvel.Status', json({ result: { success: false, error: 'No' } })],
  ['status', 'Quorvel.Status', json('', 500)],
  ['school_details', 'Quorvel.SchoolDetails', json('', 404)],
  ['school_details', 'Quorvel.SchoolDetails', () => Promise.reject(new TypeError())],
] as const)('keeps quiet about a failed %s', async (methodKey, method, answer) => {
  server.on(method, typeof answer === 'function' ? answer : () => answer);
  await expect(requestService.getData('other', methodKey)).rejects.toBeDefined();
  expect(toast).not.toHaveBeenCalled();
});

it('says once in ten seconds that the device is offline, and of each save that fails', async () => {
  vi.useFakeTimers();
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const fail = () => requestService.getData('registers', 'register').catch(() => undefined);
  await Promise.all([fail(), fail(), requestService.getData('other', 'status').catch(() => undefined)]);
  expect(told()).toEqual(['ERROR_NOTIFICATION.INTERNET_DISCONNECTED']);
  await vi.advanceTimersByTimeAsync(10_000);
  await fail();
  expect(toast).toHaveBeenCalledTimes(2);
  await new Action().run(() => requestService.getData('registers', 'register_write'));
  await fail();
  expect(toast).toHaveBeenCalledTimes(3);
});

it('takes away the message that there is no network once a call gets through', async () => {
  const manualClose = vi.fn();
  Object.assign(TestBed.inject(NotificationService), { offlineToast: { toastRef: { manualClose } } });
  server.on('Quorvel.Register', () => Promise.reject(new TypeError()));
  await requestService.getData('registers', 'register').catch(() => undefined);
  expect(manualClose).not.toHaveBeenCalled();
  server.on('Quorvel.Register', {});
  await requestService.getData('registers', 'register');
  expect(manualClose).toHaveBeenCalled();
});

it.each([
  ['breaks on its way', true, ONCE, 'ERROR_NOTIFICATION.OUTCOME_UNKNOWN', true],
  ['is only a preview', true, PREVIEW, 'ERROR_NOTIFICATION.INTERNET_DISCONNECTED', true],
  ['never leaves the device', false, ONCE, 'ERROR_NOTIFICATION.INTERNET_DISCONNECTED', false],
])('knows whether a message that %s may have arrived', async (_what, isOnline, once, text, isUncertain) => {
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline);
  server.on('Communicator.MessageCreate', () => {
    online.mockReturnValue(false);
    return Promise.reject(new TypeError());
  });
  const failure = await requestService.getData('messages', 'messageCreate', {}, once).then(asFailure, asFailure);
  expect(told()).toEqual([text]);
  expect(isUnanswered(failure)).toBe(isUncertain);
});

it('takes a method that no table has for a fault of the client', async () => {
  // @ts-expect-error The key belongs to another area.
  const failure = await requestService.getData('registers', 'logout').catch((error) => error);
  expect(failure).toBeInstanceOf(Error);
  expect(isTold(failure)).toBe(false);
});

describe('a call that a reset has overtaken', () => {
  function overtake(method: string, call: Call, reply: unknown, nextToken: string | null): Promise<unknown> {
    let answer!: (reply: unknown) => void;
    server.on(method, () => new Promise((resolve) => (answer = resolve)));
    const outcome = requestService.getData(...call);
    TestBed.inject(RestoreService).restore();
    requestService.authtoken = nextToken;
    answer(reply);
    return outcome;
  }

  it.each<[string, string, Call, unknown]>([
    ['a reply', 'Quorvel.Employees', ['teachers', 'employees'], { employees: [] }],
    ['a 401', 'Quorvel.Register', ['registers', 'register'], json('', 401)],
    ['a sign-in', 'Quorvel.Login', ['other', 'login'], { authtoken: 'late' }],
    ['a sign-out', 'Quorvel.Logout', ['other', 'logout'], {}],
  ])('%s does not reach the next user', async (_name, method, call, reply) => {
    await expect(overtake(method, call, reply, 'next-token')).rejects.toBe(OVERTAKEN);
    expect(toast).not.toHaveBeenCalled();
    expect(go).not.toHaveBeenCalled();
  });

  it.each<[string, Call]>([
    ['Quorvel.SchoolDetails', ['other', 'school_details']],
    ['Quorvel.Logout', ['other', 'logout']],
  ])('%s still arrives on the login page', async (method, call) => {
    await expect(overtake(method, call, { here: true }, null)).resolves.toMatchObject({ here: true });
  });
});

describe('in the demo', () => {
  beforeEach(() => TestBed.inject(DemoModeService).enableDemoMode());

  it.each([
    ['other', 'login', { username: 'Parent' }, './jsons/Quorvel/Login/parent/Quorvel.Login.json'],
    ['other', 'status', {}, './jsons/Quorvel/Quorvel.Status.json'],
    [
      'timetable',
      'timetable_data',
      { learner_id: 1, employee_id: 2 },
      './jsons/Quorvel/Timetable/employee/Quorvel.Timetable.json',
    ],
    ['timetable', 'timetable_data', {}, './jsons/Quorvel/Timetable/role/Quorvel.Timetable.json'],
    ['contacts', 'contacts_data', { currentType: 'Learner' }, './jsons/Quorvel/Contacts/learner/Quorvel.Contacts.json'],
    ['messages', 'inbox', { currentType: 'employee' }, './jsons/Communicator/Inbox/employee/Communicator.Inbox.json'],
    [
      'homework',
      'homeworkOverview',
      { year_id: 3 },
      './jsons/Quorvel/HomeworkOverview/second-state/Quorvel.HomeworkOverview.json',
    ],
    [
      'marksheets',
      'marksheet_comment_bank',
      { subject_id: 1, learner_id: 2 },
      './jsons/Quorvel/MarksheetCommentBank/learner/Quorvel.MarksheetCommentBank.json',
    ],
    ['learners', 'groups', {}, './jsons/Quorvel/Quorvel.Groups.json'],
  ])('%s %s %o reads %s', async (classKey, methodKey, params, file) => {
    server.on(file, { here: true });
    await expect(requestService.getData(...([classKey, methodKey, params] as Call))).resolves.toMatchObject({
      here: true,
    });
  });

  it('says so when something cannot be done there', async () => {
    const failure = await requestService.getData('absence', 'send_report', {}, ONCE).then(asFailure, asFailure);
    expect(server.calls).toEqual([]);
    expect(told()).toEqual(['ERROR_NOTIFICATION.NOT_IN_DEMO']);
    expect(failure.message).toBe('ERROR_NOTIFICATION.NOT_IN_DEMO');
  });
});

it('shows the preloader until the last call has ended, and never for quiet calls', async () => {
  vi.useFakeTimers();
  const { classList } = document.documentElement;
  const answers: (() => void)[] = [];
  server.on('Quorvel.Register', () => new Promise((resolve) => answers.push(() => resolve({}))));
  server.on('Quorvel.Status', {});
  await requestService.getData('other', 'status');
  expect(classList.contains('_preloader-leave')).toBe(false);

  const calls = [requestService.getData('registers', 'register'), requestService.getData('registers', 'register')];
  await vi.advanceTimersByTimeAsync(0);
  answers[0]();
  await calls[0];
  expect(classList.contains('_preloader-enter')).toBe(true);
  answers[1]();
  await calls[1];
  expect([...classList]).toEqual(['_preloader-leave']);
  await vi.advanceTimersByTimeAsync(1_300);
  expect([...classList]).toEqual([]);
});
