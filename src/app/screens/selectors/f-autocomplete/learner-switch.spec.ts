import { TestBed } from '@angular/core/testing';
import { StateService, UIRouterGlobals, provideUIRouter } from '@uirouter/angular';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { MenuService } from '../../services/menu-service';
import { LearnerSwitch } from './learner-switch';

const amara = { id: '21', forename: 'Amara', surname: 'Osei', photo: 'data:image/png;base64,AA' };
const kofi = { id: '22', forename: 'Kofi', surname: 'Osei' };

describe('LearnerSwitch', () => {
  /** Whom the pages that open find as the learner. */
  let opened: [state: string, learner: string | undefined][];

  function openPageOf(studentId: string, stateName: string): LearnerSwitch {
    TestBed.configureTestingModule({ providers: [provideUIRouter({ states: [] })] });
    const userService = TestBed.inject(UserService);
    userService.setUser({
      user: { id: '7', establishment_id: '1', forename: 'Helen', surname: 'Marsh', username: 'h', types: ['employee'] },
      establishment: { name: 'Larkhill' },
    });
    TestBed.inject(UIRouterGlobals).params['studentId'] = studentId;
    TestBed.inject(RouteClassService).stateName = stateName;
    opened = [];
    vi.spyOn(TestBed.inject(StateService), 'go').mockImplementation(((name: string) => {
      opened.push([name, userService.user!.activeStudent?.forename]);
    }) as never);
    return TestBed.inject(LearnerSwitch);
  }

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('opens the page for the learner chosen last, who is known before the page loads', () => {
    const learnerSwitch = openPageOf('20', 'student.homework.list');
    learnerSwitch.changeUser(amara);
    vi.advanceTimersByTime(300);
    learnerSwitch.changeUser(kofi);
    vi.runAllTimers();
    expect(opened).toEqual([['student.homework.list', 'Kofi']]);
  });

  it('does nothing for the learner who is open, and takes back a choice that was still under way', () => {
    const learnerSwitch = openPageOf('21', 'student.homework.list');
    learnerSwitch.changeUser(kofi);
    learnerSwitch.changeUser(amara);
    vi.runAllTimers();
    expect(opened).toEqual([]);
  });

  it('does not lead back to a page that was left meanwhile', () => {
    const learnerSwitch = openPageOf('20', 'student.homework.list');
    learnerSwitch.changeUser(amara);
    TestBed.inject(RouteClassService).stateName = 'home';
    vi.runAllTimers();
    expect(opened).toEqual([]);
  });

  it('changes the menu of the start page while it is out of sight', () => {
    openPageOf('20', 'student').changeUser(amara);
    const { promises, actions } = TestBed.inject(MenuService).events!;
    expect(promises).toEqual(['menuHide', 'menuInit', 'emptyMenuAction']);
    (actions![1] as () => void)();
    expect(opened).toEqual([['student', 'Amara']]);
    expect(TestBed.inject(MenuService).logo).toEqual({ path: amara.photo });
  });
});
