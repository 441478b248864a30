/*
 * Runs the real router with the transition hooks against a fake server and checks on which page a
 * move ends. The states' `data` holds the conditions for entering, and goTo reports the page that
 * is current once a move has settled, whether it arrived, was redirected or was refused. The first
 * tests cover sign-in, roles, capabilities, titles and the menu. The later group puts a hold on
 * the 'writing' page and follows what happens to unsaved work when moves, saves and sign-outs
 * meet.
 */
import { Component, provideAppInitializer } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { FakeServer } from '../../../testing/fake-server';
import { MenuService } from '../../screens/services/menu-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { markTold } from '../faults/faults';
import { Action } from '../flow/action';
import { PageState } from '../routing/page-state';
import { PageTitle } from '../routing/page-title';
import { AuthTokenService } from '../session/auth-token-service';
import { BlockedTransitionService } from '../session/blocked-transition-service';
import { SessionRenewal } from '../session/session-renewal';
import { UserService } from '../session/user-service';
import { installTransitionHooks } from './transition-hooks';

/**
 * One empty component serves every state, as only the routing is under test.
 */
@Component({ template: '' })
class Page {}

// None has the address "/", so that the router opens none by itself.
const states: PageState[] = [
  { name: 'login', url: '/login', component: Page, data: { isPublic: true, title: 'LOGIN' } },
  { name: 'home', url: '/home', component: Page, data: { requiresAuth: true, pageClass: 'p-home', title: 'HOME' } },
  { name: 'links', url: '/links', component: Page, data: { requiresAuth: true, pageClass: 'p-links', title: 'LINKS' } },
  { name: 'links.list', url: '/list?page', component: Page },
  {
    name: 'writing',
    url: '/writing?page&kept',
    params: { page: { dynamic: true } },
    component: Page,
    data: { requiresAuth: true },
  },
  { name: 'staff', url: '/staff', component: Page, data: { requiresRoles: ['employee'] } },
  { name: 'right', url: '/right', component: Page, data: { requiresAuth: true, requiresCapability: 'club.create' } },
  {
    name: 'record',
    url: '/record',
    component: Page,
    data: { requiresAuth: true, isAboutLearner: true },
    resolve: [{ token: 'load', resolveFn: () => asked() }],
  },
  { name: 'communicator', url: '/communicator', component: Page, data: { requiresRoles: [] } },
];

const toast = vi.fn();
/**
 * Stands for the load of the 'record' page: its calls show whether that load was begun, and a
 * pending promise from it keeps the move under way.
 */
const asked = vi.fn();
let server: FakeServer;
let router: UIRouter;

// The body and the two mocks outlive a test, so they are cleared by hand. The reset also drops a
// pending promise that an earlier test gave to `asked`.
beforeEach(() => {
  document.body.className = '';
  toast.mockReset();
  asked.mockReset();
  server = new FakeServer().on('Quorvel.LoginContext', {
    user: { id: '9', forename: 'Ada', surname: 'Okafor', types: ['learner'] },
    establishment: { name: 'School' },
  });
  TestBed.configureTestingModule({
    providers: [
      provideAppInitializer(() => installTransitionHooks()),
      provideUIRouter({ states }),
      { provide: NotificationService, useValue: { showErrorNotification: toast } },
    ],
  });
  // The first inject builds the test module and runs its initializer, so the hooks are in place
  // before any move.
  router = TestBed.inject(UIRouter);
  // Refused moves are expected here; without this handler the router would log them as errors.
  router.stateService.defaultErrorHandler(() => undefined);
  vi.spyOn(TestBed.inject(MenuService), 'handleMenu');
});

afterEach(() => vi.unstubAllGlobals());

/**
 * Sets the token only. The account is fetched by the first move that needs it.
 */
const signIn = () => TestBed.inject(AuthTokenService).setToken('token');

/**
 * A refused or overtaken move rejects, which is swallowed so that tests can compare page names.
 * After a redirect, the promise settles with the redirected move.
 */
async function goTo(name: string, params?: object): Promise<string | undefined> {
  await router.stateService.go(name, params).catch(() => undefined);
  return router.globals.current.name;
}

// 'links.list' has no data of its own; it inherits `requiresAuth` from 'links'. Without a token
// the account isn't requested at all.
it('asks a stranger to sign in, and nobody else for the account', async () => {
  expect(await goTo('links.list')).toBe('login');
  expect(server.calls).toEqual([]);
});

// The first refusal has no page to stay on, hence 'home'; the second leaves the learner on
// 'links.list'. One account request serves all the moves.
it('sends a person without the role home at first, and later leaves them where they are', async () => {
  signIn();
  expect(await goTo('staff')).toBe('home');
  expect(await goTo('links.list')).toBe('links.list');
  expect(await goTo('staff')).toBe('links.list');
  expect(toast).not.toHaveBeenCalled();
  expect(server.callsOf('Quorvel.LoginContext')).toHaveLength(1);
});

it('opens a page with a right of its own only to whoever has it', async () => {
  signIn();
  expect(await goTo('right')).toBe('home');
  // Changes the account that is already loaded, so the second attempt passes without a new
  // request. The path 'club.create' is looked up as nested keys.
  Object.assign(TestBed.inject(UserService).user!.data, { capabilities: { club: { create: true } } });
  expect(await goTo('right')).toBe('right');
});

// With no child chosen, the move turns home before the page's load begins. After the visit to
// 'staff' the earlier choice no longer counts, so the load has still run just once.
it('asks for no record while staff look at no learner', async () => {
  server.on('Quorvel.LoginContext', {
    user: { id: '9', forename: 'Ada', surname: 'Okafor', types: ['employee', 'parent'] },
    establishment: { name: 'School' },
    children: [{ id: '31', forename: 'Ben', surname: 'Okafor' }],
  });
  signIn();
  expect(await goTo('record')).toBe('home');
  const userService = TestBed.inject(UserService);
  userService.activeChild = userService.user!.children![0];
  expect(await goTo('record')).toBe('record');
  expect(asked).toHaveBeenCalledOnce();
  await goTo('staff');
  expect(await goTo('record')).toBe('home');
  expect(asked).toHaveBeenCalledOnce();
});

// A token alone isn't enough: when the account request is refused, the move ends at the login page
// with a message.
it('goes back to the login page when the account cannot be had', async () => {
  signIn();
  server.refuse('Quorvel.LoginContext', 'No such user');
  expect(await goTo('home')).toBe('login');
  expect(toast).toHaveBeenLastCalledWith({ text: 'ERROR_NOTIFICATION.FETCHING_USER_DATA' });
});

// The classes come in order from the account's type, the inherited `pageClass` and the last part
// of the state's name. Moving on must remove those of the previous page.
it('gives a page the title and class of its nearest ancestor', async () => {
  signIn();
  await goTo('links.list');
  expect(TestBed.inject(PageTitle).title).toBe('LINKS');
  expect([...document.body.classList]).toEqual(['_learner', 'p-links', '_list']);
  await goTo('home');
  expect([...document.body.classList]).toEqual(['_learner', 'p-home', '_home']);
});

// 'communicator' opens for the signed-in user but builds no menu. Two further pages then build it
// once between them.
it('builds the menu with the first page that shows one', async () => {
  const menuService = TestBed.inject(MenuService);
  signIn();
  expect(await goTo('communicator')).toBe('communicator');
  expect(menuService.handleMenu).not.toHaveBeenCalled();
  await goTo('home');
  await goTo('links.list');
  await vi.waitFor(() => expect(menuService.handleMenu).toHaveBeenCalledOnce());
});

describe('a page with unsaved work', () => {
  let modals: ModalDefaultService;
  let blocked: BlockedTransitionService;
  // The hold reads this through a closure, so a test can change it in the middle of a move.
  let isChanged: boolean;
  // Waits for the question, writes the reply into the dialog's scope and then closes it. The timer
  // at the end lets what follows from the reply run before the test continues.
  const answer = async (isYes: boolean) => {
    await vi.waitFor(() => expect(modals.id).toBe('modal-changes-detected'));
    modals.scope.isYes = isYes;
    modals.handleOf(modals.top!).close();
    await new Promise((end) => setTimeout(end));
  };
  let open: () => void;
  /** Something is entered while the next page still loads. */
  const enterMeanwhile = async () => {
    // Nothing is changed at first, or the move would be held before its load began.
    isChanged = false;
    asked.mockReset().mockReturnValue(new Promise<void>((resolve) => (open = resolve)));
    const move = goTo('record');
    await vi.waitFor(() => expect(asked).toHaveBeenCalled());
    isChanged = true;
    // The promise is wrapped in an object because an async function would otherwise wait for it,
    // and the move can't end until the test calls `open`.
    return { move };
  };
  const isAt = (page: string) => vi.waitFor(() => expect(router.globals.current.name).toBe(page));

  beforeEach(async () => {
    signIn();
    await goTo('writing', { page: '1' });
    modals = TestBed.inject(ModalDefaultService);
    blocked = TestBed.inject(BlockedTransitionService);
    isChanged = true;
    // A move that changes `kept` leaves the work in place; one that changes only `page` doesn't.
    blocked.hold({ isChanged: () => isChanged, isOfPage: true, isKeptBy: (move) => 'kept' in move.paramsChanged() });
  });

  // The second move replaces the first as the destination but adds no second dialog, so one yes
  // leads to 'links.list'.
  it('is held whichever way somebody leaves it, with one question, and goes where was chosen last', async () => {
    expect(await goTo('home')).toBe('writing');
    expect(await goTo('links.list')).toBe('writing');
    await answer(true);
    expect(modals.data).toEqual([]);
    await isAt('links.list');
  });

  // First the answer is no, and the page that was loading must not arrive either. Then the load
  // ends before the answer is yes, and the move completes only after it.
  it('is asked about what was entered while another page loads, which waits for the answer', async () => {
    const overtaken = await enterMeanwhile();
    expect(await goTo('home')).toBe('writing');
    open();
    expect(await overtaken.move).toBe('writing');
    await answer(false);

    const { move } = await enterMeanwhile();
    open();
    await answer(true);
    expect(await move).toBe('record');
  });

  // Both presses wait on the same pending load, so a single `open` releases them. The yes must
  // cover the second press without another question.
  it('opens the page that is pressed twice, though something is entered between the presses', async () => {
    await enterMeanwhile();
    void goTo('record');
    await answer(true);
    open();
    await isAt('record');
    expect(modals.data).toEqual([]);
  });

  // The page finishes loading while the question is open, yet the move ends on 'writing';
  // otherwise it would take the work away before the sign-out was confirmed.
  it('keeps a sign-out that is asked about from the page that arrives meanwhile', async () => {
    const { move } = await enterMeanwhile();
    const logout = vi.fn();
    blocked.leave(logout, 'session');
    open();
    expect(await move).toBe('writing');
    await answer(true);
    expect(logout).toHaveBeenCalledOnce();
  });

  // The yes holds for the move to 'home', though the first way out is still pending. Nothing
  // releases the hold in this test, so the following move is stopped again.
  it('does not stay given up when its way out never ends and another is taken', async () => {
    blocked.leave(() => new Promise(() => undefined));
    await answer(true);
    expect(await goTo('home')).toBe('home');
    expect(await goTo('links.list')).toBe('home');
  });

  it.each([
    ['leaves when it has worked, and not for where the save leads', () => (isChanged = false), 'home'],
    ['is asked when more was typed since', () => undefined, 'writing'],
    ['is asked when it was refused', () => Promise.reject(markTold(new Error('refused'))), 'writing'],
  ])('whoever leaves while it is saved %s', async (_what, save, page) => {
    // Hides the outer helper of the same name: here it ends the pending save, not the dialog. The
    // table's `save` step runs only after that.
    let answer!: () => void;
    const saving = new Action();
    void saving.run(() => new Promise<void>((resolve) => (answer = resolve)).then(save), {
      done: () => goTo('links.list'),
    });
    // While the save runs, a move is held without a question. 'home' is chosen after 'right', so
    // it is where a successful save leads, ahead of the save's own 'links.list'.
    expect(await goTo('right')).toBe('writing');
    expect(modals.data).toEqual([]);
    expect(await goTo('home')).toBe('writing');
    answer();
    // Either outcome ends the wait: a question has appeared or the page has been left.
    await vi.waitFor(() => expect(modals.data.length || router.globals.current.name !== 'writing').toBeTruthy());
    expect(router.globals.current.name).toBe(page);
    expect(modals.isOpen('modal-changes-detected')).toBe(page === 'writing');
  });

  it.each([true, false])('is not asked beneath the sheet to sign in again on, but then: %s', async (isSignedIn) => {
    let end!: () => void;
    let settle!: (isSignedIn: boolean) => void;
    const renewal = TestBed.inject(SessionRenewal);
    // Replaced so that the test decides when, and with what result, the renewal ends.
    renewal.renew = () => new Promise((resolve) => (settle = resolve));
    void new Action().run(() => new Promise<void>((_take, refuse) => (end = () => refuse(markTold({})))));
    expect(await goTo('home')).toBe('writing');
    renewal.keepPage();
    end();
    // That no dialog appears can't be waited for, so the test allows a short real delay before
    // looking.
    await new Promise((later) => setTimeout(later, 20));
    expect(modals.data).toEqual([]);
    // When sign-in is given up, the token goes before the renewal settles, and no question may
    // follow.
    if (!isSignedIn) TestBed.inject(AuthTokenService).clearToken();
    settle(isSignedIn);
    await new Promise((later) => setTimeout(later, 20));
    expect(modals.isOpen('modal-changes-detected')).toBe(isSignedIn);
  });

  // The first move changes only `kept` and passes. In the second, `kept` is already 'b' and just
  // `page` differs, so the move is held and `page` stays '1'.
  it('loses it to another record or tab, but not to a move that keeps it', async () => {
    await goTo('writing', { page: '1', kept: 'b' });
    expect(router.globals.params['kept']).toBe('b');
    await goTo('writing', { page: '2', kept: 'b' });
    expect(router.globals.params['page']).toBe('1');
  });

  // The hold is still there on 'home'; with changes again, a move elsewhere would be asked about,
  // but the one to 'login' isn't.
  it('asks nothing once it is saved, and nothing on the way to the login page when the session has ended', async () => {
    isChanged = false;
    expect(await goTo('home')).toBe('home');
    isChanged = true;
    expect(await goTo('login')).toBe('login');
    expect(modals.data).toEqual([]);
  });

  // The question lies on top of a dialog that is already open. When the sign-out is refused, that
  // dialog must still be there and the work must count as held again.
  it('holds it again after a sign-out that has failed, with the words of an open dialog', async () => {
    void modals.confirm({ message: 'Any dialog' });
    blocked.leave(() => Promise.reject(markTold(new Error('refused'))), 'session');
    await answer(true);
    await vi.waitFor(() => expect(blocked.holdsWork).toBe(true));
    expect(modals.isOpen('modal-confirm')).toBe(true);
  });

  // The way out itself calls `leave`, and its move starts only after a timer. The one yes must
  // last until that move has ended, and no longer.
  it('asks once for a way out that only calls for the move', async () => {
    const goLater = () => new Promise((done) => setTimeout(done)).then(() => goTo('home'));
    blocked.leave(() => blocked.leave(goLater));
    await answer(true);
    await isAt('home');
    expect(blocked.holdsWork).toBe(true);
  });

  it('lets the browser ask only while something is held', () => {
    // dispatchEvent gives false when a listener has prevented the default, so true here means that
    // the browser would ask.
    const reload = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
    expect(reload()).toBe(true);
    // A call opens elsewhere. The link keeps the focus, and whoever reloads the page later is asked.
    document.body.innerHTML = '<a href="tel:0123">0123</a>';
    // A scripted click doesn't move the focus, so it is set by hand.
    document.querySelector('a')!.focus();
    document.querySelector('a')!.click();
    expect(reload()).toBe(false);
    // Puts the clock 1.5 seconds ahead: by then the exemption that the link's click gave has run
    // out, though the link still has the focus.
    const now = vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 1_500);
    expect(reload()).toBe(true);
    now.mockRestore();
    isChanged = false;
    expect(reload()).toBe(false);
  });

  // The page's own hold is quiet, which leaves only the one with `isOfPage: false`. It lets the
  // move to 'home' pass and raises the question at the sign-out.
  it('keeps what a service holds from one page to the next, and asks at the end of the session', async () => {
    isChanged = false;
    blocked.hold({ isChanged: () => true, isOfPage: false });
    expect(await goTo('home')).toBe('home');
    const logout = vi.fn();
    blocked.leave(logout, 'session');
    await answer(true);
    await vi.waitFor(() => expect(logout).toHaveBeenCalledOnce());
  });
});
