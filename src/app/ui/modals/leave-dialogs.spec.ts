import { TestBed } from '@angular/core/testing';
import { StateService, provideUIRouter } from '@uirouter/angular';
import { leaveDialogsBehind } from './leave-dialogs';
import { ModalParams } from './modal-catalogue';
import { ModalDefaultService } from './modal-default-service';

const NAMES = ['clubs', 'clubs.list', 'clubs.create', 'calendar', 'student.clubs', 'student.calendar'];
const states = [
  { name: 'student', url: '/student/{studentId}' },
  { name: 'comment', url: '/comment/{learnerId}' },
  ...NAMES.map((name) => ({ name })),
];

const forAnyLearner: ModalParams = { staysOver: 'any learner' };
const forAnyPage: ModalParams = { staysOver: 'any page' };

it.each<[string, number | null, string, number | null, ModalParams, boolean]>([
  ['clubs.create', null, 'calendar', null, {}, true],
  ['clubs.create', null, 'clubs.list', null, {}, false],
  ['student.clubs', 1, 'student.calendar', 1, {}, true],
  ['student.clubs', 1, 'student.clubs', 2, {}, true],
  ['student.clubs', 1, 'clubs.list', null, {}, true],
  ['comment', 1, 'comment', 2, {}, true],
  ['clubs.list', null, 'student.clubs', 1, forAnyLearner, false],
  ['student.clubs', 1, 'student.calendar', 1, forAnyLearner, true],
  ['student.clubs', 1, 'calendar', null, forAnyPage, false],
  ['clubs.list', null, 'calendar', null, { staysOnArrival: true }, false],
  ['student.clubs', 1, 'student.clubs', 2, forAnyPage, false],
])('Back from %s of %s to %s of %s closes a dialog with %j: %s', async (from, left, to, shown, params, isClosed) => {
  TestBed.configureTestingModule({ providers: [provideUIRouter({ states })] });
  TestBed.runInInjectionContext(leaveDialogsBehind);
  const stateService = TestBed.inject(StateService);
  await stateService.go(from, { studentId: left, learnerId: left });
  const handle = TestBed.inject(ModalDefaultService).showModalWithTemplates('modal-debug', {} as never, {}, params);
  await new Promise((opened) => setTimeout(opened));
  await stateService.go(to, { studentId: shown, learnerId: shown }, { source: 'url' });
  // What was picked in it and not confirmed does not count.
  expect(await Promise.race([handle.closed, 'open'])).toEqual(isClosed ? { isCancel: true } : 'open');
});
