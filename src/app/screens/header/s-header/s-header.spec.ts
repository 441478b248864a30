import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { StateService, provideUIRouter } from '@uirouter/angular';
import { AppEvents } from '../../../core/events/app-events';
import { PageState } from '../../../core/routing/page-state';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { Role } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { StatusService } from '../../../core/session/status-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { PrSwitch } from '../pr-switch/pr-switch';
import { SHeader } from './s-header';

const data = (from: string) => ({ headerGradientColors: { from, to: from } });
const onPick = vi.fn();
const states: PageState[] = [
  { name: 'home', url: '/', data: data('blue') },
  { name: 'clubs', url: '/clubs', data: data('red') },
  { name: 'clubs.list', url: '/list', data: data('green') },
  { name: 'student', url: '/student' },
  { name: 'communicator', url: '/communicator' },
  { name: 'communicator.mailbox', url: '/mailbox' },
  { name: 'forms', url: '/forms' },
  { name: 'forms.employee', url: '/employee', header: { teacherSwitch: { capability: 'forms.switchteacher' } } },
  { name: 'timetable', url: '/timetable', header: { teacherSwitch: { isWithoutUser: true } } },
  {
    name: 'post',
    url: '/post',
    header: {
      userSwitch: () => ({ current: { id: '7', forename: 'Helen', surname: 'Marsh' }, people: [], onPick }),
      button: () => ({ icon: 'message', label: 'WRITE', run: onPick }),
    },
  },
];

describe('SHeader', () => {
  async function open(stateName: string, { width = 1280, types = ['employee'] as Role[], capabilities = {} } = {}) {
    TestBed.configureTestingModule({
      providers: [provideUIRouter({ states, config: ({ urlService }) => urlService.deferIntercept() })],
    });
    TestBed.inject(WindowWidthService).windowWidth = width;
    TestBed.inject(StatusService).status = { new_messages: 3 };
    TestBed.inject(UserService).setUser({
      user: { id: '7', establishment_id: '1', forename: 'Helen', surname: 'Marsh', username: 'h', types },
      establishment: { name: 'Larkhill' },
      capabilities: { 'communicator.enabled': true, ...capabilities },
      children: [{ id: '21', forename: 'Amara', surname: 'Osei' }],
    });
    const fixture = TestBed.createComponent(SHeader);
    const goTo = async (name: string) => {
      await TestBed.inject(StateService).go(name);
      TestBed.inject(RouteClassService).stateName = name;
      TestBed.inject(AppEvents).emit('state.changeState', { state: name });
      fixture.detectChanges();
    };
    await goTo(stateName);
    const page: HTMLElement = fixture.nativeElement;
    return { fixture, page, goTo, has: (selector: string) => page.querySelector(selector) !== null };
  }

  it.each([
    [739, 'clubs', ['close', 'messages', 'user']],
    [740, 'clubs', ['close', 'messages', 'user']],
    [741, 'clubs', ['children', 'user']],
    [739, 'student', ['messages']],
    [740, 'student', ['messages', 'user']],
    [741, 'student', ['user']],
    [390, 'home', ['messages', 'user']],
    [390, 'communicator.mailbox', ['close', 'user']],
  ])('shows at %d pixels on "%s": %s', async (width, stateName, expected) => {
    const { has } = await open(stateName, { width, types: ['employee', 'parent'] });
    const parts = { close: '.s-header__close', messages: '.badge', children: 'l-children', user: 'pr-user' };
    const shown = Object.entries(parts).filter(([, selector]) => has(selector));
    expect(shown.map(([name]) => name)).toEqual(expected);
  });

  it('fades to the colours of another feature, and keeps them among its pages', async () => {
    const { page, goTo } = await open('home');
    const shownColor = () => {
      const [lower, upper] = page.querySelectorAll<HTMLElement>('.s-header__gradient');
      return (upper.classList.contains('_active') ? upper : lower).style.getPropertyValue('--from');
    };
    expect(shownColor()).toBe('blue');
    await goTo('clubs');
    expect(shownColor()).toBe('red');
    await goTo('clubs.list');
    expect(shownColor()).toBe('red');
    await goTo('home');
    expect(shownColor()).toBe('blue');
  });

  it.each([
    ['forms.employee', { 'forms.switchteacher': true }, 1280, true],
    ['forms.employee', {}, 1280, false],
    ['forms.employee', { 'forms.switchteacher': true }, 740, false],
    ['clubs', { 'forms.switchteacher': true }, 1280, false],
  ])("offers a colleague's data on %s with %o at %d pixels: %s", async (stateName, capabilities, width, isOffered) => {
    const { fixture, has } = await open(stateName, { capabilities, width });
    expect(has('pr-switch')).toBe(false);
    TestBed.inject(TeachersService).filteredTeachers = [{ id: '8', forename: 'Sami', surname: 'Mansour' }];
    fixture.changeDetectorRef.markForCheck();
    fixture.detectChanges();
    expect(has('pr-switch')).toBe(isOffered);
  });

  it('leaves the user out of the colleagues where the page says so', async () => {
    const { fixture, goTo } = await open('home');
    TestBed.inject(TeachersService).filteredTeachers = ['7', '8'].map((id) => ({ id, forename: '', surname: '' }));
    fixture.changeDetectorRef.markForCheck();
    await goTo('timetable');
    const offered = fixture.debugElement.query(By.directive(PrSwitch)).componentInstance.array();
    expect(offered).toMatchObject([{ id: '8' }]);
  });

  it("has a page's own switch in a wide window, and its button in a narrow one", async () => {
    const wide = await open('post');
    expect(wide.has('[aria-label=WRITE]')).toBe(false);
    wide.fixture.debugElement.query(By.directive(PrSwitch)).triggerEventHandler('picked', { id: '8' });
    TestBed.resetTestingModule();
    const narrow = await open('post', { width: 390 });
    expect(narrow.has('pr-switch')).toBe(false);
    narrow.page.querySelector<HTMLElement>('[aria-label=WRITE]')!.click();
    expect(onPick.mock.calls).toEqual([[{ id: '8' }], []]);
  });
});
