import { ErrorHandler } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { MenuItem } from '../../../core/session/login-context';
import { UserService } from '../../../core/session/user-service';
import { MODAL_CATALOGUE } from '../../../ui/modals/modal-catalogue';
import { MenuEvent } from '../../services/menu-config';
import { MenuService } from '../../services/menu-service';
import { MSite } from './m-site';

const items: MenuItem[] = ['homework', 'calendar', 'timetable'].map((id) => ({ id, name: id }));
const page = (name: string) => ({ name, data: {} });

describe('MSite', () => {
  let fixture: ComponentFixture<MSite>;
  let menuService: MenuService;
  let told: ReturnType<typeof vi.fn>;

  const show = () => {
    fixture.componentRef.changeDetectorRef.markForCheck();
    fixture.componentRef.setInput('bindedEvents', menuService.events);
    fixture.detectChanges();
  };
  /** Lets timers run, and the menu see what they have published. */
  const pass = async () => {
    for (let time = 0; time < 20; time++) {
      show();
      await vi.advanceTimersByTimeAsync(1);
    }
  };
  const publish = (event: Partial<MenuEvent>) => {
    menuService.setEvents(event.promises ?? [null], event.params, event.actions);
    return pass();
  };
  const current = () => fixture.nativeElement.querySelector('._current')?.dataset['state'];

  beforeEach(async () => {
    vi.useFakeTimers();
    told = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideUIRouter({ states: [page('home'), page('calendar'), page('homework'), page('homework.list')] }),
        { provide: ErrorHandler, useValue: { handleError: told } },
        { provide: MODAL_CATALOGUE, useValue: {} },
      ],
    });
    menuService = TestBed.inject(MenuService);
    TestBed.inject(UserService).setUser({
      user: { id: '7', establishment_id: '1', forename: 'Ama', surname: 'Osei', username: 'ama', types: ['learner'] },
      establishment: { name: 'Larkhill' },
      personal_menu: items,
    });
    menuService.handleMenu();
    TestBed.inject(RouteClassService).stateName = 'home';
    fixture = TestBed.createComponent(MSite);
    await pass();
  });

  afterEach(() => {
    vi.useRealTimers();
    Reflect.deleteProperty(Element.prototype, 'animate');
  });

  it('runs the steps of all programmes one after another, each once', async () => {
    const steps: string[] = [];
    const step = (name: string) => () => steps.push(name);
    const first = { promises: ['menuHide', 'menuInit', null], actions: [step('a'), step('b'), step('c')] };
    void publish(first as Partial<MenuEvent>);
    await vi.advanceTimersByTimeAsync(1);
    await publish({ promises: [null], actions: [step('d')] });
    expect(steps).toEqual(['a', 'b', 'c', 'd']);
    expect(menuService.events).toBeNull();
  });

  it('goes on after a step that fails, and tells of it', async () => {
    const next = vi.fn();
    await publish({
      promises: [null, null],
      actions: [
        () => {
          throw new Error('no');
        },
        next,
      ],
    });
    expect(told).toHaveBeenCalledOnce();
    expect(next).toHaveBeenCalledOnce();
  });

  it('does not wait for an animation that never ends', async () => {
    Object.assign(Element.prototype, { animate: () => ({ cancel: () => undefined }) });
    const next = vi.fn();
    const leave = () => (TestBed.inject(RouteClassService).stateName = 'homework.list');
    await publish({ promises: ['menuOut', null], actions: [leave, next] });
    expect(document.documentElement.classList).toContain('_pointerEvents');
    await vi.advanceTimersByTimeAsync(2_600);
    expect(next).toHaveBeenCalledOnce();
    expect(document.documentElement.classList).not.toContain('_pointerEvents');
  });

  it('parks at the item of a page that was reached without it, and comes back', async () => {
    const routeClassService = TestBed.inject(RouteClassService);
    const announce = async (stateName: string) => {
      routeClassService.stateName = stateName;
      await pass();
    };
    await announce('calendar');
    expect(current()).toBe('calendar');
    await announce('home');
    expect(current()).toBeUndefined();
  });

  it('comes back from a parking that was late for its page', async () => {
    const leave = () => (TestBed.inject(RouteClassService).isMenuIn = false);
    await publish({ promises: ['menuOut'], actions: [leave] });
    expect(current()).toBeUndefined();
  });
});
