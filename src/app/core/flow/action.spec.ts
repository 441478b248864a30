import { markTold, noteMessage, onFault } from '../faults/faults';
import { Action, Actions } from './action';

const faults = vi.fn();
const never = () => new Promise(() => undefined);

beforeEach(() => onFault(faults.mockClear()));

it('sends once, and is done without waiting for the reload', async () => {
  const action = new Action();
  const steps = { done: vi.fn(), reload: vi.fn(never), undo: vi.fn() };
  const save = vi.fn(async () => 'reply');
  expect(await Promise.all([action.run(save, steps), action.run(save, steps)])).toEqual([true, false]);
  expect(save).toHaveBeenCalledOnce();
  expect(steps.done.mock.calls).toEqual([['reply']]);
  expect(steps.reload).toHaveBeenCalledOnce();
  expect(steps.undo).not.toHaveBeenCalled();
  expect(action.isRunning).toBe(false);
});

it.each([
  ['a refusal', markTold({ message: 'No' }), 0],
  ['a fault of our own', new TypeError('ours'), 1],
])('undoes after %s, and can be tried again, which closes the message', async (_name, failure, reports) => {
  const action = new Action();
  const close = vi.fn();
  noteMessage(failure, close);
  const steps = { done: vi.fn(), reload: vi.fn(), undo: vi.fn() };
  expect(await action.run(() => Promise.reject(failure), steps)).toBe(false);
  expect([steps.done, steps.reload, steps.undo].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
  expect(faults).toHaveBeenCalledTimes(reports);
  expect(close).not.toHaveBeenCalled();
  expect(await action.run(() => 'reply')).toBe(true);
  expect(close).toHaveBeenCalledOnce();
});

it.each(['done', 'reload'])('lets a save stand when %s breaks, and reports that', async (step) => {
  const undo = vi.fn();
  expect(await new Action().run(() => 'reply', { undo, [step]: () => Promise.reject(new TypeError('ours')) })).toBe(
    true,
  );
  await vi.waitFor(() => expect(faults).toHaveBeenCalledOnce());
  expect(undo).not.toHaveBeenCalled();
});

it('rests each row by itself', () => {
  const [removals, first, second] = [new Actions(), {}, {}];
  void removals.of(first).run(never);
  expect([removals.of(first).isRunning, removals.of(second).isRunning]).toEqual([true, false]);
});
