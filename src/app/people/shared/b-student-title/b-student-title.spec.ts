import { TestBed } from '@angular/core/testing';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { LearnerRecord } from '../../services/learner-records';
import { BStudentTitle } from './b-student-title';

const child = { id: '3', forename: 'Amara', surname: 'Hill' };
const picked: LearnerRecord = { id: '9', forename: 'Ben', surname: 'Ash' };

it.each([
  ['medical', { activeChild: child }, 'Amara Hill'],
  ['medical', {}, ''],
  ['student.medical', { activeStudent: child }, 'Amara Hill'],
  ['account', {}, 'Helen Marsh'],
  ['clubs.register', {}, 'Ben Ash'],
  ['calendar', { activeChild: child }, ''],
])('on %s somebody with %o reads the name "%s"', (name, active, shown) => {
  const user = { shownPerson: { kind: 'employee', id: '1' }, forename: 'Helen', surname: 'Marsh', ...active };
  TestBed.overrideProvider(UserService, { useValue: { user } });
  const [firstPartOfCurrentState, secondPartOfCurrentState = name] = name.split('.');
  TestBed.overrideProvider(RouteClassService, {
    useValue: { fullStateName: name, firstPartOfCurrentState, secondPartOfCurrentState },
  });
  const fixture = TestBed.createComponent(BStudentTitle);
  fixture.componentRef.setInput('user', picked);
  fixture.detectChanges();
  const names = [...(fixture.nativeElement as HTMLElement).querySelectorAll('bdi')].map((part) => part.textContent);
  expect(names.join()).toBe(shown);
});
