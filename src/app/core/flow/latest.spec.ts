import { markTold, onFault } from '../faults/faults';
import { Latest } from './latest';

function begin(latest: Latest, taken: string[]) {
  const call = {} as { answer: (reply: string) => void; fail: (failure: unknown) => void; isWanted: () => boolean };
  const run = latest.run(
    (isWanted) => new Promise<string>((answer, fail) => Object.assign(call, { answer, fail, isWanted })),
    (reply) => taken.push(reply),
  );
  return { ...call, run };
}

it('takes the last reply only, and runs until that one has come', async () => {
  const [latest, taken] = [new Latest(), [] as string[]];
  const [monday, tuesday, friday] = [begin(latest, taken), begin(latest, taken), begin(latest, taken)];
  monday.answer('Monday');
  expect([await monday.run, latest.isRunning, tuesday.isWanted()]).toEqual([false, true, false]);
  friday.answer('Friday');
  expect([await friday.run, latest.isRunning]).toEqual([true, false]);
  tuesday.answer('Tuesday');
  await tuesday.run;
  expect(taken).toEqual(['Friday']);
});

it('takes nothing after a drop', async () => {
  const [latest, taken] = [new Latest(), [] as string[]];
  const monday = begin(latest, taken);
  latest.drop();
  expect(latest.isRunning).toBe(false);
  monday.answer('Monday');
  expect([await monday.run, taken]).toEqual([false, []]);
});

it('rejects for the load that counts alone, but hides no fault of an earlier one', async () => {
  const faults = vi.fn();
  onFault(faults);
  const latest = new Latest();
  const [refused, broken, last] = [begin(latest, []), begin(latest, []), begin(latest, [])];
  const [refusal, fault] = [markTold({ message: 'No' }), new TypeError('ours')];
  refused.fail(refusal);
  broken.fail(fault);
  last.fail(refusal);
  await expect(last.run).rejects.toBe(refusal);
  expect([await refused.run, await broken.run, latest.isRunning]).toEqual([false, false, false]);
  expect(faults.mock.calls).toEqual([[fault]]);
});
