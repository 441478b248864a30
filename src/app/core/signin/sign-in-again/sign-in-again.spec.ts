/*
 * Takes the dialog for signing in again through its real DOM, against a fake server. The setup
 * signs in, holds a page with changes and lets a 401 end the session, so each test starts with the
 * dialog open. The tests then fill in its fields and follow the outcome in the renewal promise,
 * the request service's token, the kept user and the server's calls.
 */
import { TestBed } from '@angular/core/testing';
import { StateService, UIRouter, UIRouterGlobals } from '@uirouter/core';
import { FakeServer, json } from '../../../../testing/fake-server';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { RequestService } from '../../request/request-service';
import { BlockedTransitionService } from '../../session/blocked-transition-service';
import { LogoutService } from '../../session/logout-service';
import { SessionRenewal } from '../../session/session-renewal';
import { UserService } from '../../session/user-service';
import { LoginService } from '../login-service';
import { prepareRenewal } from './sign-in-again';

const api = 'https://larkfield.quorvel.example/api/';
const go = vi.fn();
let server: FakeServer;

/** Ada has written something when the school ends her session. */
beforeEach(async () => {
  go.mockReset();
  // Numbers the tokens: the setup's sign-in gets 'session 1', so 'session 2' later proves that a
  // renewal took place.
  let sessions = 0;
  server = new FakeServer()
    .on('Quorvel.Login', () => ({ authtoken: `session ${++sessions}` }))
    .on('Quorvel.LoginContext', {
      user: { id: 9, establishment_id: null, forename: 'Ada', surname: 'Okafor', username: 4711, types: ['learner'] },
      establishment: { name: 'Larkfield' },
    })
    .on('Quorvel.Status', () => json('', 401));
  const globals = { current: { name: 'register' } };
  TestBed.configureTestingModule({
    providers: [
      { provide: NotificationService, useValue: { showErrorNotification: () => undefined } },
      { provide: StateService, useValue: { go } },
      { provide: UIRouter, useValue: { stateService: { go }, globals } },
      { provide: UIRouterGlobals, useValue: globals },
    ],
  });
  // Has to be in place before the 401 below. The injection context lets prepareRenewal obtain
  // services outside a constructor.
  TestBed.inject(SessionRenewal).renew = TestBed.runInInjectionContext(prepareRenewal);
  TestBed.inject(RequestService).setUrlForMainApi(api);
  await TestBed.inject(LoginService).signIn('ada', 'secret', null, api);
  TestBed.inject(BlockedTransitionService).hold({ isChanged: () => true, isOfPage: true });
  // The request that met the 401 fails for its caller; the dialog appears separately, hence the
  // wait for its form.
  await expect(TestBed.inject(RequestService).getData('other', 'status')).rejects.toBeDefined();
  await vi.waitFor(() => expect(document.querySelector('sign-in-again form')).not.toBeNull());
});

afterEach(() => vi.unstubAllGlobals());

/**
 * Without a username the name field keeps what the dialog put there. Setting value from code fires
 * no event, so input events are dispatched by hand for the form to notice.
 */
async function signInAgain(username?: string): Promise<void> {
  const [name, password] = document.querySelectorAll<HTMLInputElement>('sign-in-again input');
  if (username) name.value = username;
  password.value = 'secret';
  for (const field of username ? [name, password] : [password]) field.dispatchEvent(new Event('input'));
  password.form!.dispatchEvent(new Event('submit', { cancelable: true }));
}

it('knows its user again at a server that does not name its only school', async () => {
  const { user } = TestBed.inject(UserService);
  await signInAgain();
  expect(await SessionRenewal.settled).toBe(true);
  expect(TestBed.inject(RequestService).authtoken).toBe('session 2');
  // Compared by identity: the user object from before the renewal stays in use.
  expect(TestBed.inject(UserService).user).toBe(user);
  // The account data give the user name as the number 4711, although 'ada' was typed at first; it
  // is sent as text.
  expect(server.callsOf('Quorvel.Login').at(-1)!.params['username']).toBe('4711');
  expect(document.querySelector('dialog')).toBeNull();
});

it('gives way to the sign-out of a phone that is put away, and takes no late session up', async () => {
  // Holds the login answer back until the test calls answer, so that the sign-out can overtake the
  // renewal.
  let answer!: (reply: object) => void;
  server.on('Quorvel.Login', () => new Promise((resolve) => (answer = resolve))).on('Quorvel.Logout', {});
  await signInAgain('ada ');
  await vi.waitUntil(() => answer);
  // The trailing space typed in 'ada ' has been trimmed.
  expect(server.callsOf('Quorvel.Login').at(-1)!.params['username']).toBe('ada');
  await TestBed.inject(LogoutService).logout();
  expect(TestBed.inject(UserService).user).toBeNull();
  expect(go).toHaveBeenLastCalledWith('login', expect.anything());
  expect(server.callsOf('Quorvel.Logout')).toEqual([]);
  // The address changes before the late answer arrives, so the check on urls below shows that the
  // late session is signed out at the server that opened it.
  TestBed.inject(RequestService).setUrlForMainApi('https://elsewhere.test/api/');
  answer({ authtoken: 'late' });
  await vi.waitFor(() => expect(server.callsOf('Quorvel.Logout')).toHaveLength(1));
  expect(server.calls.filter(({ url }) => !url.startsWith(api))).toEqual([]);
  // The spread copies the stored keys into a plain object, where a missing token can be checked as
  // a missing property.
  expect({ ...sessionStorage }).not.toHaveProperty('aToken');
  expect(document.querySelector('dialog')).toBeNull();
});
