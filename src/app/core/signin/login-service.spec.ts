/*
 * Tests signing in and the arrival at the login and linking pages, with the real router and
 * services over a fake server. The setup gives each test fresh replies and a fresh router. A test
 * then replaces the replies it cares about, calls a service or opens an address, and looks at what
 * is left: recorded calls, the address, storage and error messages.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { FakeServer, json } from '../../../testing/fake-server';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { useHashBang } from '../routing/hash-bang';
import { RequestService } from '../request/request-service';
import { AuthService } from '../session/auth-service';
import { ConfigService } from '../session/config-service';
import { DemoModeService } from '../session/demo-mode-service';
import { LogoutService } from '../session/logout-service';
import { UserService } from '../session/user-service';
import { appStore } from '../store/app-store';
import { EducationalRecord, EducationalsService } from './educationals-service';
import { LinkAccountService } from './link-account-service';
import { LoginService } from './login-service';
import { SchoolLinkService } from './school-link-service';
import { signinFeature } from './signin-feature';

@Component({ template: '' })
class Page {}

const api = 'https://larkfield.quorvel.example/api/';
const saved: EducationalRecord = {
  username: 'ben',
  serverUrl: 'https://other.quorvel.example/api/',
  name: 'Other School',
  user: { forename: 'Ben', surname: 'Okafor' },
};
/**
 * Shared by the whole file, so it is reset before each test; otherwise the checks for exactly one
 * message would count older ones.
 */
const toast = vi.fn();
let server: FakeServer;
let router: UIRouter;

beforeEach(() => {
  // The router reads the page address, so the hash that the last test has left must go first.
  history.replaceState(null, '', '/');
  toast.mockReset();
  server = new FakeServer()
    .on('Quorvel.SchoolDetails', { establishment: { id: 12, name: 'Larkfield' } })
    .on('Quorvel.Login', ({ username }) => ({ authtoken: `token of ${username}` }))
    .on('Quorvel.LoginFromIDP', { authtoken: 'token of ada' })
    .on('Quorvel.LoginContext', (_params, { headers }) => ({
      user: {
        id: headers['Authorization'].replace('Bearer ', ''),
        establishment_id: 12,
        forename: 'Ada',
        surname: 'Okafor',
        username: 'ada',
        types: ['learner'],
      },
      establishment: { name: 'Larkfield' },
    }));
  TestBed.configureTestingModule({
    providers: [
      provideUIRouter({
        states: [
          ...signinFeature.states!,
          { name: 'home', url: '/', component: Page },
          { name: 'homework', url: '/homework?page', component: Page },
        ],
        config: useHashBang,
      }),
      { provide: NotificationService, useValue: { showErrorNotification: toast } },
    ],
  });
  // Some tests refuse or replace a transition on purpose, and the router would otherwise report
  // those as errors.
  router = TestBed.inject(UIRouter);
  router.stateService.defaultErrorHandler(() => undefined);
  // leaveSession falls back to this address, so a test that ends on it has dropped the server a
  // link has named.
  vi.spyOn(TestBed.inject(ConfigService), 'getSchoolServerUrl').mockReturnValue(api);
  TestBed.inject(RequestService).setUrlForMainApi(api);
});

// The old router would go on listening to address changes and act on those of the next test.
afterEach(() => {
  router.dispose();
  vi.unstubAllGlobals();
});

/**
 * Shortens Quorvel.Login to Login. Calls that begin with School keep their full name.
 */
const methods = () => server.calls.map(({ method }) => method.replace('Quorvel.', ''));

describe('signing in', () => {
  it('keeps the token and the address, then fetches the account', async () => {
    // The school id is given as text here and expected as the number 12 in the call below.
    const user = await TestBed.inject(LoginService).signIn('ada', 'secret', '12', api);
    // The fake account takes its id from the Authorization header, so this shows that the second
    // call carried the new token.
    expect(user.id).toBe('token of ada');
    expect(methods()).toEqual(['Login', 'LoginContext']);
    expect(server.calls[0].params).toMatchObject({
      username: 'ada',
      password: 'secret',
      establishment_id: 12,
      from_app: false,
      fcm_token_old: 'none',
      ui_info: { version: '6.2.41', format: 2 },
      format: 2,
    });
    expect(server.calls[0].params).not.toHaveProperty('device_passcode_enabled');
    // Storage holds JSON, so the address is kept with quotes around it.
    expect(sessionStorage.getItem('schoolUrl')).toBe(JSON.stringify(api));
  });

  it('gives the new user, not the one who was signed in before', async () => {
    const loginService = TestBed.inject(LoginService);
    await loginService.signIn('ada', 'secret', 12, api);
    const second = await loginService.signIn('ben', 'secret', 12, api);
    expect(second.id).toBe('token of ben');
    // The first user's token is forgotten before the second sign-in is sent, and so does not
    // travel with it.
    expect(server.callsOf('Quorvel.Login')[1].params).not.toHaveProperty('authtoken');
    expect(appStore.getState().user).toMatchObject({ id: 'token of ben' });
  });

  it('leaves nothing behind when it is refused', async () => {
    server.refuse('Quorvel.Login', 'Wrong password');
    await expect(TestBed.inject(LoginService).signIn('ada', 'wrong', 12, api)).rejects.toMatchObject({
      message: 'Wrong password',
    });
    expect(toast).toHaveBeenCalledOnce();
    expect(TestBed.inject(AuthService).isAuthenticated).toBe(false);
    // The school address is saved after a token has come, so a refusal gets nowhere near it.
    expect(sessionStorage.getItem('schoolUrl')).toBeNull();
  });

  it('leaves no session behind when the account data fail, though the school does not answer the sign-out', async () => {
    let kept: string | null = null;
    // The token is gone again by the end of the test, so it is read from storage while the account
    // call is being answered.
    server.on('Quorvel.LoginContext', () => {
      kept = sessionStorage.getItem('aToken');
      return json({ result: { success: false, error: 'Later' } });
    });
    server.refuse('Quorvel.Logout', 'Later');
    await expect(TestBed.inject(LoginService).signIn('ada', 'secret', 12, api)).rejects.toBeDefined();
    expect(kept).toContain('token of ada');
    expect(JSON.stringify({ ...sessionStorage })).toBe('{}');
    expect(TestBed.inject(RequestService).authtoken).toBeNull();
    // The sign-out is sent without being waited for, so it may come after the sign-in has failed.
    // It still carries the token that the request service has dropped by then.
    await vi.waitFor(() => expect(server.callsOf('Quorvel.Logout')).toHaveLength(1));
    expect(server.callsOf('Quorvel.Logout')[0].headers['Authorization']).toBe('Bearer token of ada');
    expect(toast).toHaveBeenCalledOnce();
  });

  it('says so when the server gives no token', async () => {
    // An empty reply holds no token, so the sign-in stops with one message before the account is
    // asked for.
    server.on('Quorvel.Login', {});
    await expect(TestBed.inject(LoginService).signIn('ada', 'secret', 12, api)).rejects.toThrow();
    expect(toast).toHaveBeenCalledOnce();
    expect(methods()).toEqual(['Login']);
  });

  it.each<[string, (loginService: LoginService) => unknown]>([
    ['the way back to the login page', (loginService) => loginService.goToLogin()],
    ['the way back to the school code', (loginService) => loginService.goToSchoolCodeStep()],
    ['a message for another account', (loginService) => loginService.switchToSelectedEducationalState(saved)],
  ])('ends with %s, however late the answer', async (_name, leave) => {
    // Holds back the login reply. The function exists as soon as the fake server has got the call,
    // which is what the wait below looks for.
    let answer!: (reply: object) => void;
    server.on('Quorvel.Login', () => new Promise((resolve) => (answer = resolve)));
    const loginService = TestBed.inject(LoginService);
    const late = loginService.signIn('ada', 'secret', 12, api);
    await vi.waitUntil(() => answer);
    // Leaving comes before the answer, so the late token must be turned away rather than open a
    // session.
    void leave(loginService);
    answer({ authtoken: 'late' });
    await expect(late).rejects.toBeDefined();
    expect(TestBed.inject(AuthService).isAuthenticated).toBe(false);
    expect(TestBed.inject(UserService).user).toBeNull();
    expect(methods()).not.toContain('LoginContext');
  });
});

describe('the address of the login page', () => {
  // Changes the hash without loading a page, makes the router read it, and waits until a state is
  // current and no transition runs, redirects included. The result joins both, such as: login
  // #!/login?id=12
  const open = async (address: string) => {
    history.replaceState(null, '', `#!${address}`);
    router.urlService.sync();
    await vi.waitUntil(() => router.globals.current.name && !router.globals.transition);
    return `${router.globals.current.name} ${location.hash}`;
  };

  it('brings back from a single sign-on to the page that was asked for', async () => {
    // Encoded twice, as the value is itself encoded text within an address. The expected page=2
    // shows that both layers are undone.
    const params = encodeURIComponent(encodeURIComponent('{"page":"2"}'));
    const address = `/login?idp_token=once&server=school.quorvel.example&route_to=homework&route_to_params=${params}`;
    expect(await open(`${address}&establishment_id=12`)).toBe('homework #!/homework?page=2');
    const [signOn] = server.callsOf('Quorvel.LoginFromIDP');
    expect(signOn.url).toContain('https://school.quorvel.example/api/');
    expect(signOn.params).toMatchObject({ token: 'once', establishment_id: 12, fcm_token: '' });
    // A single sign-on does not add the school to the saved ones.
    expect(localStorage.getItem('educationals')).toBeNull();
  });

  it.each([
    ['a refused sign-on', 'server=school.quorvel.example', () => server.refuse('Quorvel.LoginFromIDP', 'Too late')],
    ['an unsafe server', 'server_url=http%3A%2F%2Fschool.quorvel.example%2Fapi%2F', () => undefined],
  ])('opens the plain login page after %s', async (_name, where, prepare) => {
    prepare();
    // The id is not among the one-time parameters and stays, while the token and the server leave
    // the address.
    expect(await open(`/login?id=12&idp_token=once&${where}`)).toBe('login #!/login?id=12');
    expect(toast).toHaveBeenCalledOnce();
    expect(TestBed.inject(RequestService).APIUrl).toBe(api);
    expect(JSON.stringify(router.globals.params)).not.toContain('once');
  });

  it('finds the school by its code, and opens without a code that nobody knows', async () => {
    server.on('School.FromCode', { school: { server: api, school_id: 12 } });
    // The encoded ampersand is part of the code. Taken as a separator, it would cut the code down
    // to A.
    expect(await open('/login?code=A%26B')).toBe('login #!/login?code=A%26B');
    expect(server.callsOf('School.FromCode')[0].params).toEqual({ code: 'A&B' });

    server.refuse('School.FromCode', 'Unknown code');
    // A refusal is a definite answer, so the code is dropped from the address, unlike below, where
    // no answer comes.
    expect(await open('/login?code=NOPE')).toBe('login #!/login');
    expect(toast).toHaveBeenCalledOnce();
    expect(TestBed.inject(ConfigService).educationalCodeStateParam).toBeNull();
  });

  it.each([
    ['whose code', 'School.FromCode'],
    ['whose details', 'Quorvel.SchoolDetails'],
  ])('keeps a code %s got no answer, and finds the school with another try', async (_what, method) => {
    server.on('School.FromCode', { school: { server: api, school_id: 12 } });
    // The server has several schools.
    server.on('Quorvel.SchoolDetails', {});
    // Set last, so it replaces one of the two working replies above. The rejection is what fetch
    // gives when the network fails.
    server.on(method, () => Promise.reject(new TypeError('Failed to fetch')));
    expect(await open('/login?code=ABC')).toBe('login #!/login?code=ABC');
    const educationalsService = TestBed.inject(EducationalsService);
    expect([TestBed.inject(LoginService).isSchoolCodeNeeded, educationalsService.isSilent]).toEqual([true, true]);

    // Either call may be the failing one, so both get a working reply again.
    server.on('School.FromCode', { school: { server: api, school_id: 12 } });
    server.on('Quorvel.SchoolDetails', { establishment: { id: 12, name: 'Larkfield' } });
    await TestBed.inject(SchoolLinkService).findAgain();
    expect([TestBed.inject(LoginService).isSchoolCodeNeeded, educationalsService.isSilent]).toEqual([false, false]);
  });

  it('asks for no code where the server has one school, though the code in the address got no answer', async () => {
    server.on('School.FromCode', () => Promise.reject(new TypeError('Failed to fetch')));
    // Details that name a school without its id being asked for mean that the server has just this
    // one, and a code would tell nothing more.
    server.on('Quorvel.SchoolDetails', { establishment: { id: 12, name: 'Larkfield' } });
    await open('/login?code=ABC');
    expect(TestBed.inject(LoginService).isSchoolCodeNeeded).toBe(false);
  });

  it('ends the demo before the school is looked up', async () => {
    TestBed.inject(DemoModeService).enableDemoMode();
    await open('/login?id=12');
    expect(TestBed.inject(DemoModeService).isDemoMode).toBe(false);
    // The demo has to end first, or the lookup would not reach the real server.
    expect(server.callsOf('Quorvel.SchoolDetails')[0].url).toContain(api);
  });

  it('tells of an id that is no number, and looks up the server own school', async () => {
    // The id is left out as a whole and not cut down to 12, which could be another school.
    await open('/login?id=12a');
    expect(toast).toHaveBeenCalledWith({ text: 'ERROR_NOTIFICATION.INVALID_ESTABLISHMENT_ID' });
    expect(server.callsOf('Quorvel.SchoolDetails')[0].params).not.toHaveProperty('establishment_id');
  });

  it('hands on the linking reference without leaving it in the address', async () => {
    server.on('School.FromThirdPartyIdentifier', { school: { server: api, school_id: 12 } });
    // The token moves into session storage and a redirect drops it. The issuer stays, because the
    // second pass needs it to find the reference.
    expect(await open('/link_account?issuer=SQ&token=once')).toBe('link-account #!/link_account?issuer=SQ');
    expect(server.callsOf('School.FromThirdPartyIdentifier')[0].params).toEqual({
      identifier: 'SQ',
      provider: 'squid',
    });
    server.refuse('School.FromThirdPartyIdentifier', 'Unknown');
    expect(await open('/link_account?issuer=XX&token=once')).toBe('login #!/login');
  });

  it('forgets the server that only a link has named, and names it in a question first', async () => {
    const elsewhere = 'https://elsewhere.test/api/';
    const confirm = vi.spyOn(TestBed.inject(ModalDefaultService), 'confirm').mockResolvedValue(true);
    const requestService = TestBed.inject(RequestService);
    server.on('School.FromThirdPartyIdentifier', { school: { server: elsewhere, school_id: 12 } });
    expect(await open('/link_account?issuer=SQ&token=once')).toBe('link-account #!/link_account?issuer=SQ');
    // The question names the origin alone, without the path of the API.
    expect(confirm.mock.lastCall![0].params).toEqual({ ORIGIN: 'https://elsewhere.test' });
    expect(requestService.APIUrl).toBe(elsewhere);

    expect(await open('/login')).toBe('login #!/login');
    expect(requestService.APIUrl).toBe(api);
    expect(server.callsOf('Quorvel.SchoolDetails').at(-1)!.url).toContain(api);

    confirm.mockResolvedValue(false);
    // No token is needed this time: the visit to the login page has kept the reference. The
    // refused question then forgets it, as the storage check below shows.
    expect(await open('/link_account?issuer=SQ')).toBe('login #!/login');
    expect(requestService.APIUrl).toBe(api);
    expect(JSON.stringify(sessionStorage)).not.toContain('once');
  });
});

it('names no school of a linking that was left while its details were on the way', async () => {
  let answer!: (reply: Response) => void;
  server.on('School.FromThirdPartyIdentifier', {
    school: { server: 'https://other.quorvel.example/api/', school_id: 99 },
  });
  // Holds back the details of school 99 alone, so that the login page can find school 12 in the
  // meantime.
  server.on('Quorvel.SchoolDetails', ({ establishment_id: id }) =>
    id === 99 ? new Promise((resolve) => (answer = resolve)) : { establishment: { id: 12, name: 'Larkfield' } },
  );
  // Without a kept reference, and with no token in the address, the linking page would send the
  // user away before any lookup.
  TestBed.inject(LinkAccountService).keepReference('SQ', 'once');
  const linking = router.stateService.go('link-account', { issuer: 'SQ' });
  await vi.waitUntil(() => answer);
  await router.stateService.go('login');
  answer(json({ result: { success: false, error: 'Closed' } }));
  await expect(linking).rejects.toBeDefined();
  // Lets what follows the late answer run first. Without the check for an active transition,
  // school 99 would then replace school 12.
  await new Promise((resolve) => setTimeout(resolve));
  expect(TestBed.inject(ConfigService).schoolEnv?.id).toBe(12);
});

describe('a linking that was given up', () => {
  let links: LinkAccountService;

  beforeEach(async () => {
    server.on('Quorvel.Logout', {});
    await TestBed.inject(LoginService).signIn('ada', 'secret', 12, api);
    links = TestBed.inject(LinkAccountService);
    // Kept after the sign-in, since a successful sign-in forgets the reference.
    links.keepReference('SQ', 'once');
  });

  it.each([
    ['another sign-in', () => TestBed.inject(LoginService).signIn('ben', 'secret', 12, api)],
    ['a sign-out', () => TestBed.inject(LogoutService).logout()],
  ])('ends with %s', async (_name, next) => {
    await next();
    expect(links.referenceFor('SQ')).toBeUndefined();
  });

  it('outlives the sign-out on its way, and a refused sign-in', async () => {
    // Passing true is how the arrival at the linking page signs out a former user, and the
    // reference is still needed after that. The refused sign-in fails before the line that forgets
    // it.
    await TestBed.inject(LogoutService).logout(true);
    server.refuse('Quorvel.Login', 'Wrong password');
    await expect(TestBed.inject(LoginService).signIn('ben', 'wrong', 12, api)).rejects.toBeDefined();
    expect(links.referenceFor('SQ')).toBe('once');
  });
});
