import { TestBed } from '@angular/core/testing';
import { Action } from '../../../core/flow/action';
import { PermissionService } from '../../../core/session/permission-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { RegisterLearner, RegisterRecord } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterAdditions, RegisterButton, RegisterContext } from '../../shared/register-additions';
import { RegisterDialogs } from '../register-dialogs';
import { RegisterSelection } from '../register-selection';
import { RegisterButtons } from './register-buttons';

const learner = { id: 1 } as RegisterLearner;
const register = { id: 7, learners: [learner] } as RegisterRecord;

async function show(...buttons: Partial<RegisterButton>[]) {
  vi.spyOn(TestBed.inject(PermissionService), 'hasCapability').mockImplementation((name) => name === 'held');
  TestBed.inject(RegistersService).register = register;
  const additions = TestBed.inject(RegisterAdditions);
  for (const button of buttons) {
    additions.register(async () => ({ buttons: [{ label: '', icon: 'plus', order: 0, run: vi.fn(), ...button }] }));
  }
  await additions.prepare();
  const fixture = TestBed.createComponent(RegisterButtons);
  fixture.componentRef.setInput('register', register);
  fixture.componentRef.setInput('action', new Action());
  return () => {
    fixture.detectChanges();
    return [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  };
}

it('shows in their order the buttons that the user may press, and runs one and the urgent ones for the picked learners', async () => {
  const run = vi.fn(() => new Promise(() => undefined));
  const call = vi.fn();
  const buttons = await show(
    { label: 'B', order: 2, capability: 'held', needsPick: true, run },
    { label: 'C', order: 3, capability: 'not held' },
    { label: 'A', order: 1, run },
    { label: 'D', order: 4, isUrgent: true, run: call },
  );
  expect(buttons().map(({ title, disabled }) => [title, disabled])).toEqual([
    ['A', false],
    ['B', true],
    ['D', false],
  ]);
  TestBed.inject(RegisterSelection).toggle(learner);
  buttons()[1].click();
  buttons()[0].click();
  buttons()[2].click();
  for (const pressed of [run, call]) {
    expect(pressed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ register, selected: [learner] }));
  }
});

it('takes a feature’s dialog away with the register, also one that opens after it was left', async () => {
  let context!: RegisterContext;
  const buttons = await show({ run: (given) => (context = given) });
  buttons()[0].click();
  const [early, late] = [new ModalHandle(vi.fn()), new ModalHandle(vi.fn())];
  context.keep(early);
  expect(early.isClosed).toBe(false);
  TestBed.inject(RegisterDialogs).closeAll();
  TestBed.inject(RegistersService).closeRegister();
  context.keep(late);
  expect([early.isClosed, late.isClosed]).toEqual([true, true]);
});
