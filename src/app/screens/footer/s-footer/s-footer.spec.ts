import { TestBed } from '@angular/core/testing';
import { provideUIRouter } from '@uirouter/angular';
import { Role } from '../../../core/session/login-context';
import { StatusLesson, StatusService } from '../../../core/session/status-service';
import { UserService } from '../../../core/session/user-service';
import { SFooter } from './s-footer';

const lesson: StatusLesson = { teaching_group: { subject: 'Science', name: '8B' }, room: { name: 'Lab 2' } };

function show(
  role: Role,
  lessons?: { current?: StatusLesson | null; next?: StatusLesson | null },
  children = 0,
): HTMLElement {
  TestBed.configureTestingModule({ providers: [provideUIRouter()] });
  TestBed.inject(UserService).setUser({
    user: { id: '1', establishment_id: 1, forename: 'Helen', surname: 'Marsh', username: 'helen', types: [role] },
    establishment: { name: 'Larkfield' },
    capabilities: { 'communicator.enabled': true },
    children: Array.from({ length: children }, (_, id) => ({ id: `${id}`, forename: 'Kofi', surname: 'Osei' })),
  });
  if (lessons) TestBed.inject(StatusService).status = { lessons, new_messages: 2 };
  const fixture = TestBed.createComponent(SFooter);
  fixture.detectChanges();
  return fixture.nativeElement;
}

const cards = (element: HTMLElement) =>
  [...element.querySelectorAll('footer > :not(._hidden)')].map((card) => card.querySelector('small')!.textContent);

const register = 'REGISTER.CURRENT_REGISTER';
const current = 'TIMETABLE.CURRENT_LESSON';
const next = 'TIMETABLE.NEXT_LESSON';
const messages = 'COMMUNICATOR.MESSAGES';

it.each([
  ['staff in a lesson', 'employee', { current: { ...lesson, register_id: '5' }, next: lesson }, [register, next]],
  ['staff in a lesson without a register', 'employee', { current: lesson, next: null }, [current]],
  ['staff between lessons', 'employee', { next: lesson }, [next]],
  ['a learner', 'learner', { current: { ...lesson, register_id: '5' }, next: lesson }, [current, next]],
  ['anybody before the first report', 'employee', undefined, []],
  ['a parent of one child', 'parent', { current: lesson, next: lesson }, [current, next], 1],
  ['a parent of several, whose lessons may be of another child', 'parent', { current: lesson, next: lesson }, [], 2],
] as const)('%s sees the cards that say something', (_who, role, lessons, shown, children?: number) => {
  expect(cards(show(role, lessons, children))).toEqual([...shown, messages]);
});
