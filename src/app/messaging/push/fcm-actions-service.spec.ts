import { TestBed } from '@angular/core/testing';
import { StateService } from '@uirouter/angular';
import { AppEvents } from '../../core/events/app-events';
import { LanguageService } from '../../core/i18n/language-service';
import { PushData } from '../../core/push/push-layer';
import { RouteClassService } from '../../core/routing/route-class-service';
import { AuthService } from '../../core/session/auth-service';
import { SessionRenewal } from '../../core/session/session-renewal';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { EducationalsService } from '../../core/signin/educationals-service';
import { LoginService } from '../../core/signin/login-service';
import { NavigationService } from '../../screens/services/navigation-service';
import { DialogData } from './f-default-dialog';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { TypingPause } from '../../ui/modals/typing-pause';
import { CalloutService } from '../callouts/callout-service';
import { Mailbox } from '../services/mailbox';
import { FcmActionsService } from './fcm-actions-service';

interface Scene {
  page?: string;
  tab?: string;
  isPhone?: boolean;
  isNobody?: boolean;
}

const user = { username: 'ann', establishmentId: 12, schoolServerUrl: 'https://oak.example/api/' };
const own = {
  recipient_username: 'ann',
  establishment_id: '12',
  api_hostname: 'oak.example',
  title: 'Help',
  body: 'Room 4',
};
const message = { ...own, notification_type: 'communicator.new.message', specifics: '{"message_id":"7"}' };
const callout = {
  ...own,
  notification_type: 'employeecallout.new',
  specifics: { callout_id: 3, sender_name: 'Bo', sound: true },
};
const tapped = { isBackground: true };

/** Gives the service, and all that it does, in words. */
function setUp({ page = 'home', tab, isPhone, isNobody }: Scene) {
  const log: string[] = [];
  const note = (word: string) => async (what?: unknown) =>
    void log.push(`${word} ${JSON.stringify(what) ?? ''}`.trim());
  const users = { user: isNobody ? null : user, isUserInitialized: !isNobody };
  const route = { fullStateName: page, rootStateName: page.split('.')[0] };
  const showModalWithTemplates = (_id: string, { body, buttons }: DialogData, { title }: { title: string }) =>
    log.push(buttons ? `${title}: ${body} > ${buttons.at(-1)!.title}` : title);
  vi.stubGlobal(
    'Audio',
    class {
      play = note('ring');
    },
  );
  const parts: [unknown, unknown][] = [
    [UserService, users],
    [RouteClassService, route],
    [AuthService, { isAuthenticated: !isNobody }],
    [PHONE_SHELL, isPhone ? {} : null],
    [LanguageService, { translate: (key: string) => key }],
    [ModalDefaultService, { showModalWithTemplates, closeAllModals: () => undefined }],
    [StateService, { go: note('go') }],
    [NavigationService, { currentTab: tab, openTab: note('tab') }],
    [CalloutService, { addNewReceivedCallout: note('add'), readAgain: note('read sent') }],
    [Mailbox, { getInboxFromDb: note('inbox') }],
    [EducationalsService, { educationals: [{ username: 'bo', schoolId: '12', serverUrl: user.schoolServerUrl }] }],
    [LoginService, { leaveSession: note('leave'), switchToSelectedEducationalState: () => note('select')() }],
  ];
  TestBed.configureTestingModule({ providers: parts.map(([provide, useValue]) => ({ provide, useValue })) });
  return { service: TestBed.inject(FcmActionsService), log, users, route };
}

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it.each<[string, Scene, PushData, string[]]>([
  [
    'a message without a sender',
    {},
    message,
    ['COMMUNICATOR.NEW_MESSAGE: COMMUNICATOR.RECEIVED_NEW_MESSAGE > COMMUNICATOR.GO_TO_MAILBOX'],
  ],
  [
    'a tapped message in the mailbox',
    { page: 'communicator.mailbox' },
    { ...message, ...tapped },
    ['inbox {"newMessageId":"7"}'],
  ],
  [
    'a callout',
    {},
    callout,
    ['ring', 'CALLOUT.NEW_CALLOUT_CAPITALISE: Help Room 4, sender Bo > CALLOUT.GO_TO_CALLOUTS'],
  ],
  [
    'a tapped callout, its school with a leading zero',
    {},
    { ...callout, ...tapped, establishment_id: '012' },
    ['go "employeecallout.list"'],
  ],
  [
    'a tapped callout over those sent',
    { page: 'employeecallout.list', tab: 'sent' },
    { ...callout, ...tapped },
    ['tab {"page":"received"}'],
  ],
  ['a tapped callout over those received', { page: 'employeecallout.list' }, { ...callout, ...tapped }, ['add 3']],
  [
    'a colleague on the way to whoever looks at the callouts',
    { page: 'employeecallout.list' },
    { ...own, ...tapped, notification_type: 'employeecallout.attending' },
    ['read sent', 'EVENT.EMPLOYEE_ATTENDING: Room 4 > ACTION_WORD.OK'],
  ],
  ['a sound', {}, { ...own, ...tapped, notification_type: 'employeecallout.sound' }, ['ring']],
  ['an unknown kind', {}, { ...own, notification_type: 'employeecallout.gone' }, ['CALLOUT.NO_HANDLER']],
  ['an unknown family', {}, { ...own, notification_type: 'constructor.new' }, []],
  ['no type', { isPhone: true }, { recipient_username: 'bo' }, []],
  ['broken specifics', {}, { ...callout, specifics: '{' }, []],
  ["another user's in a browser", {}, { ...callout, recipient_username: 'Ann' }, []],
  ["another school's in a browser", {}, { ...callout, establishment_id: 13 }, []],
  [
    "another server's on a phone",
    { isPhone: true },
    { ...callout, api_hostname: 'elm.example' },
    ['COMMUNICATOR.NEW_MESSAGE: Help Room 4 > LOGIN.TO_LOGOUT'],
  ],
  [
    "a saved account's, tapped",
    { isPhone: true },
    { ...callout, ...tapped, recipient_username: 'bo' },
    ['leave', 'select', 'go "login"'],
  ],
  [
    "anybody's before signing in",
    { isPhone: true, isNobody: true, page: 'login' },
    { ...callout, body: '' },
    ['COMMUNICATOR.NEW_MESSAGE:  > LOGIN.TO_LOGIN'],
  ],
])('a push: %s', async (_, scene, data, expected) => {
  const { service, log } = setUp(scene);
  service.handleAction(data);
  await new Promise((resolve) => setTimeout(resolve));
  expect(log).toEqual(expected);
});

it('a push that has opened a window waits until its user has signed in', async () => {
  const { service, log, users, route } = setUp({ isNobody: true, page: 'login' });
  service.handleAction({ ...callout, ...tapped });
  expect(log).toEqual([]);
  Object.assign(users, { user, isUserInitialized: true });
  route.rootStateName = 'home';
  TestBed.inject(AppEvents).emit('state.changeState', { state: 'home' });
  await vi.waitFor(() => expect(log).toEqual(['go "employeecallout.list"']));
});

it('a push that waits while somebody types is not shown once its user has signed out', async () => {
  const { service, log, users } = setUp({});
  vi.spyOn(TestBed.inject(TypingPause), 'wait').mockImplementation(async () => void (users.user = null));
  service.handleAction(message);
  await new Promise((resolve) => setTimeout(resolve));
  expect(log).toEqual([]);
});

it('a tapped push waits while its user signs in again over the page', async () => {
  const { service, log } = setUp({});
  const isOpen = vi.spyOn(TestBed.inject(SessionRenewal), 'isOpen', 'get').mockReturnValue(true);
  let end!: (isSame: boolean) => void;
  SessionRenewal.settled = new Promise((resolve) => (end = resolve));
  service.handleAction({ ...callout, ...tapped });
  await new Promise((resolve) => setTimeout(resolve));
  expect(log).toEqual([]);
  isOpen.mockReturnValue(false);
  end(true);
  await vi.waitFor(() => expect(log).toEqual(['go "employeecallout.list"']));
});
