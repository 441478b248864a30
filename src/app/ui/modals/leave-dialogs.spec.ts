import { TestBed } from '@angular/core/testing';
import { StateService, provideUIRouter } from '@uirouter/angular';
import { leaveDialogsBehind } from './leave-dialogs';
import { ModalDefaultService } from './modal-default-service';

const NAMES = ['clubs', 'clubs.list', 'clubs.create', 'calendar', 'student', 'student.clubs', 'student.calendar'];

it.each([
  ['clubs.create', 'calendar', {}, true],
  ['student.clubs', 'student.calendar', {}, true],
  ['clubs.create', 'clubs.list', {}, false],
  ['clubs.create', 'calendar', { staysOpen: true }, false],
])('Back from %s to %s closes a dialog with %j: %s', async (from, to, params, isClosed) => {
  TestBed.configureTestingModule({ providers: [provideUIRouter({ states: NAMES.map((name) => ({ name })) })] });
  TestBed.runInInjectionContext(leaveDialogsBehind);
  const stateService = TestBed.inject(StateService);
  await stateService.go(from);
  const handle = TestBed.inject(ModalDefaultService).showModalWithTemplates('modal-debug', {} as never, {}, params);
  await new Promise((opened) => setTimeout(opened));
  await stateService.go(to, {}, { source: 'url' });
  expect(handle.isClosed).toBe(isClosed);
});
