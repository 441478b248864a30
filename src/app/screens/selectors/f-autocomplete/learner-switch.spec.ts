import { TestBed } from '@angular/core/testing';
import { StateService, UIRouterGlobals, provideUIRouter } from '@uirouter/angular';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { LearnerSwitch } from './learner-switch';

const amara = { id: '21', forename: 'Amara', surname: 'Osei' };
const kofi = { id: '22', forename: 'Kofi', surname: 'Osei' };

describe('LearnerSwitch', () => {
  let opened: [state: string, studentId: string][];

  function openPageOf(studentId: string, stateName: string): LearnerSwitch {
    TestBed.configureTestingModule({ providers: [provideUIRouter({ states: [] })] });
    TestBed.inject(UIRouterGlobals).params['studentId'] = studentId;
    TestBed.inject(RouteClassService).stateName = stateName;
    opened = [];
    vi.spyOn(TestBed.inject(StateService), 'go').mockImplementation(((name: string, params: { studentId: string }) => {
      opened.push([name, params.studentId]);
    }) as never);
    return TestBed.inject(LearnerSwitch);
  }

  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it('opens the page for the learner chosen last', () => {
    const learnerSwitch = openPageOf('20', 'student.homework.list');
    learnerSwitch.changeUser(amara);
    vi.advanceTimersByTime(300);
    learnerSwitch.changeUser(kofi);
    vi.runAllTimers();
    expect(opened).toEqual([['student.homework.list', kofi.id]]);
  });

  it('stays with the learner who is open, and takes back a choice that was still under way', () => {
    const learnerSwitch = openPageOf('21', 'student.homework.list');
    learnerSwitch.changeUser(kofi);
    learnerSwitch.changeUser(amara);
    vi.runAllTimers();
    expect(opened).toEqual([['student.homework.list', amara.id]]);
    expect(TestBed.inject(RouteClassService).isMenuIn).toBe(false);
  });

  it('does not lead back to a page that was left meanwhile', () => {
    const learnerSwitch = openPageOf('20', 'student.homework.list');
    learnerSwitch.changeUser(amara);
    TestBed.inject(RouteClassService).stateName = 'home';
    vi.runAllTimers();
    expect(opened).toEqual([]);
  });

  it('turns the start page at once', () => {
    openPageOf('20', 'student').changeUser(amara);
    expect(opened).toEqual([['student', amara.id]]);
  });
});
