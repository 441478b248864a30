import { TestBed } from '@angular/core/testing';
import { StateService, provideUIRouter } from '@uirouter/angular';
import { AppEvents } from '../../core/events/app-events';
import { RouteClassService } from '../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../core/session/blocked-transition-service';
import { LoginContext, MenuItem, Role } from '../../core/session/login-context';
import { UserService } from '../../core/session/user-service';
import { MenuService } from './menu-service';

const item = (id: string, submenu = false): MenuItem => ({ id, name: id, submenu });
const ids = (items: MenuItem[] | null) => items?.map(({ id }) => id);

function signIn(types: Role[], personal_menu: MenuItem[] | null): void {
  TestBed.inject(UserService).setUser({
    user: { id: '7', establishment_id: '1', forename: 'Ama', surname: 'Osei', username: 'ama', types },
    establishment: { name: 'Larkhill' },
    personal_menu,
    learner_menu: [item('homework'), item('attendance_absencereporting')],
    sub_menu: { label: 'More' },
  } satisfies LoginContext);
}

describe('MenuService', () => {
  let menuService: MenuService;

  beforeEach(() => {
    vi.useFakeTimers();
    sessionStorage.clear();
    TestBed.configureTestingModule({
      providers: [provideUIRouter({ states: [{ name: 'home' }, { name: 'student' }, { name: 'calendar' }] })],
    });
    menuService = TestBed.inject(MenuService);
  });

  afterEach(() => vi.useRealTimers());

  /** Runs a programme as the phone's list does. */
  function runActions(): void {
    for (const action of (menuService.events?.actions ?? []).flat()) {
      if (typeof action === 'function') action();
    }
  }

  it('splits the menu in halves with buttons between them, and lists it whole', () => {
    signIn(['employee'], [item('registers'), item('clubs', true), item('learners')]);
    menuService.handleMenu();
    vi.runAllTimers();

    expect(ids(menuService.menu)).toEqual(['submenu', 'registers', 'learners']);
    expect(menuService.menu![0].name).toBe('More');
    expect(ids(menuService.availableMenu!.personal_menu.subMenu)).toEqual(['back', 'clubs']);
    expect(ids(menuService.mobileMenu)).toEqual(['registers', 'clubs', 'learners']);
  });

  it('shows a parent the menu of the child where they have none of their own', () => {
    signIn(['parent'], null);
    menuService.handleMenu();
    expect(ids(menuService.availableMenu!.learner_menu.fullMenu)).toEqual(['homework', 'attendance_absencereporting']);
  });

  it('offers no second half when nothing is in it', () => {
    signIn(['learner'], [item('homework')]);
    menuService.handleMenu();
    vi.runAllTimers();

    expect(ids(menuService.menu)).toEqual(['homework']);
  });

  it('shows the half that was open last after a reload, and the main half after a sign-in', () => {
    const menu = [item('registers'), item('clubs', true)];
    signIn(['employee'], menu);
    menuService.handleMenu();
    vi.runAllTimers();
    menuService.menu![0].onClick!('personal_menu');
    runActions();
    expect(ids(menuService.menu)).toEqual(['back', 'clubs']);

    menuService.initValues();
    menuService.handleMenu();
    vi.runAllTimers();
    expect(ids(menuService.menu)).toEqual(['back', 'clubs']);

    menuService.setActiveMenuToStorage('mainMenu');
    menuService.handleMenu();
    vi.runAllTimers();
    expect(ids(menuService.menu)).toEqual(['submenu', 'registers']);
  });

  it.each<[Role[], Role[] | undefined, string[]]>([
    [['employee'], undefined, ['behaviour.search', 'forms.employee', 'clubs.employee', 'home']],
    [['parent'], undefined, ['behaviour.summary-behaviour-points', 'forms.list', 'clubs.list', 'home']],
    [['parent', 'employee'], ['parent'], ['behaviour.summary-behaviour-points', 'forms.list', 'clubs.list', 'home']],
  ])('links the items for %s, looking as %s', (types, roles, links) => {
    signIn(types, []);
    menuService.initLinks();
    const items = [item('behaviour'), item('forms'), item('clubs'), item('not known')];

    expect(menuService.updateMenuHrefs(items, 'home', roles)!.map(({ sref }) => sref)).toEqual(links);
  });

  it.each([
    ['calendar', 'home'],
    ['student.homework.list', 'student'],
  ])('goes from %s to %s, once the page has had its time to leave', (from, target) => {
    const go = vi.spyOn(TestBed.inject(StateService), 'go').mockReturnValue(undefined as never);
    const announced = vi.fn();
    TestBed.inject(AppEvents).on('closeMenu', announced);
    TestBed.inject(RouteClassService).stateName = from;

    menuService.goHome();
    expect(announced).toHaveBeenCalled();
    vi.advanceTimersByTime(399);
    expect(go).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(go).toHaveBeenCalledWith(target);
  });

  it('neither goes home nor takes a programme while unsaved changes hold the page', async () => {
    await Promise.resolve();
    menuService.clearEvents();
    const go = vi.spyOn(TestBed.inject(StateService), 'go');
    TestBed.inject(BlockedTransitionService).disableTransition('home');

    menuService.goHome();
    menuService.setEvents(['menuHide']);
    vi.runAllTimers();

    expect(go).not.toHaveBeenCalled();
    expect(menuService.events).toBeNull();
  });

  it('takes an emptied menu away, once for each change', async () => {
    await Promise.resolve();
    expect(menuService.events).toMatchObject({ id: 2, promises: ['rotateMenu', 'menuDeinit'] });
    menuService.menu = [item('homework')];
    await Promise.resolve();
    expect(menuService.eventsId).toBe(2);
    menuService.menu = null;
    menuService.menu = null;
    await Promise.resolve();
    expect(menuService.eventsId).toBe(3);
  });
});
