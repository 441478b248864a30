import { TestBed } from '@angular/core/testing';
import { StateService, provideUIRouter } from '@uirouter/angular';
import { RouteClassService } from '../../core/routing/route-class-service';
import { BlockedTransitionService } from '../../core/session/blocked-transition-service';
import { LoginContext, MenuItem, Role } from '../../core/session/login-context';
import { UserService } from '../../core/session/user-service';
import { MenuService } from './menu-service';

const item = (id: string, submenu = false): MenuItem => ({ id, name: id, submenu });
const ids = (items: MenuItem[] | null) => items?.map(({ id }) => id);

function signIn(types: Role[], personal_menu: MenuItem[] | null, learner_menu: MenuItem[] = []): void {
  TestBed.inject(UserService).setUser({
    user: { id: '7', establishment_id: '1', forename: 'Ama', surname: 'Osei', username: 'ama', types },
    establishment: { name: 'Larkhill' },
    personal_menu,
    learner_menu,
    children: [{ id: '21', forename: 'Isaac', surname: 'Osei' }],
    sub_menu: { label: 'More' },
  } satisfies LoginContext);
}

describe('MenuService', () => {
  let menuService: MenuService;

  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideUIRouter({ states: [{ name: 'home' }, { name: 'student' }, { name: 'calendar' }] })],
    });
    menuService = TestBed.inject(MenuService);
  });

  afterEach(() => vi.useRealTimers());

  it('splits the menu in halves with buttons between them, and lists it whole', () => {
    signIn(['employee'], [item('registers'), item('clubs', true), item('learners')]);
    menuService.handleMenu();

    expect(ids(menuService.menu)).toEqual(['submenu', 'registers', 'learners']);
    expect(menuService.menu![0].name).toBe('More');
    expect(ids(menuService.availableMenu!.personal_menu.subMenu)).toEqual(['back', 'clubs']);
    expect(ids(menuService.mobileMenu)).toEqual(['registers', 'clubs', 'learners']);
  });

  it('shows a parent the menu of the child where they have none of their own', () => {
    signIn(['parent'], null, [item('homework'), item('attendance_absencereporting')]);
    menuService.handleMenu();
    expect(ids(menuService.availableMenu!.learner_menu.fullMenu)).toEqual(['homework', 'attendance_absencereporting']);
  });

  it('offers no second half when nothing is in it', () => {
    signIn(['learner'], [item('homework')]);
    menuService.handleMenu();

    expect(ids(menuService.menu)).toEqual(['homework']);
  });

  it('shows the half that was open last after a reload, and the main half after a sign-in', () => {
    const menu = [item('registers'), item('clubs', true)];
    signIn(['employee'], menu);
    menuService.handleMenu();
    menuService.menu![0].onClick!();
    expect(ids(menuService.menu)).toEqual(['back', 'clubs']);

    menuService.initValues();
    menuService.handleMenu();
    expect(ids(menuService.menu)).toEqual(['back', 'clubs']);

    menuService.setActiveMenuToStorage('mainMenu');
    menuService.handleMenu();
    expect(ids(menuService.menu)).toEqual(['submenu', 'registers']);
  });

  it.each<[Role[], string[]]>([
    [['employee'], ['behaviour.search', 'forms.employee', 'clubs.employee', 'home']],
    [['parent'], ['behaviour.summary-behaviour-points', 'forms.list', 'clubs.list', 'home']],
    [
      ['parent', 'employee'],
      ['behaviour.summary-behaviour-points', 'forms.list', 'clubs.list', 'home'],
    ],
  ])('links the items for %s, looking at their child if they have one', (types, links) => {
    const items = [item('behaviour'), item('forms'), item('clubs'), item('not known')];
    signIn(types, items, items);
    const userService = TestBed.inject(UserService);
    userService.activeChild = userService.user!.children?.[0] ?? null;
    menuService.handleMenu();

    expect(menuService.menu!.map(({ sref }) => sref)).toEqual(links);
  });

  it("shows a learner's menu at every width for as long as the page is the learner's", () => {
    signIn(
      ['employee'],
      [item('contact')],
      ['contact', 'attendance_absencereporting', 'noticeboard'].map((id) => item(id)),
    );
    menuService.handleMenu();
    const linksOn = (stateName: string) => {
      TestBed.inject(RouteClassService).stateName = stateName;
      return [menuService.menu, menuService.mobileMenu].flatMap((items) => items!.map(({ sref }) => sref));
    };

    expect(linksOn('student.account')).toEqual(['student.contact', 'student.contact']);
    expect(linksOn('home')).toEqual(['contact', 'contact']);
  });

  it.each<[Role, string, string]>([
    ['employee', 'calendar', 'home'],
    ['employee', 'student.homework.list', 'student'],
    ['parent', 'student.wellbeing', 'home'],
  ])('leads an %s from %s to %s, once the page has had its time to leave', (role, from, target) => {
    signIn([role], []);
    const go = vi.spyOn(TestBed.inject(StateService), 'go').mockReturnValue(undefined as never);
    TestBed.inject(RouteClassService).stateName = from;

    menuService.goHome();
    expect(menuService.isCentred).toBe(true);
    vi.advanceTimersByTime(399);
    expect(go).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(go).toHaveBeenCalledWith(target);
  });

  it.each([
    ['url', 'calendar'],
    ['unknown', 'home'],
  ] as const)('ends, after a move from the source "%s" on the way home, on %s', async (source, page) => {
    const stateService = TestBed.inject(StateService);
    menuService.goHome();
    void stateService.go('calendar', {}, { source });
    await vi.runAllTimersAsync();
    expect(stateService.current.name).toBe(page);
  });

  it('neither goes home unasked nor takes a programme while unsaved changes hold the page', () => {
    const go = vi.spyOn(TestBed.inject(StateService), 'go');
    TestBed.inject(BlockedTransitionService).hold({ isChanged: () => true, isOfPage: true });

    menuService.goHome();
    menuService.setEvents(['menuHide']);
    vi.runAllTimers();

    expect(go).not.toHaveBeenCalled();
    expect(menuService.events).toBeNull();
  });

  it('opens the item that is chosen on the way home, and rests where the page has it when that is refused', async () => {
    const go = vi.spyOn(TestBed.inject(StateService), 'go').mockRejectedValue('refused');
    TestBed.inject(RouteClassService).stateName = 'home';

    menuService.goHome();
    menuService.openPage('calendar');
    expect(menuService.isCentred).toBe(false);
    await vi.runAllTimersAsync();

    expect(go.mock.calls).toEqual([['calendar']]);
    expect(menuService.isCentred).toBe(true);
  });
});
