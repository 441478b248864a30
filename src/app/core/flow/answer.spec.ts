import { markTold } from '../faults/faults';
import { Answer } from './answer';

interface Question {
  name?: string;
  year?: string;
}

/** An answer whose replies the test gives, one for each question in the order in which they were sent. */
function begin(afterRefusal?: (refused: Question, shown: Question) => Question) {
  const sent: { question: Question; reply: (value: string) => void; refuse: (failure: unknown) => void }[] = [];
  const load = (question: Question) => new Promise<string>((reply, refuse) => sent.push({ question, reply, refuse }));
  const answer = new Answer(load, afterRefusal);
  const state = () => [answer.asked, answer.shown?.question, answer.value, answer.isRunning];
  return { answer, sent, state };
}

const refusal = markTold({ message: 'No' });
const [seven, eight, nine] = [{ year: '7' }, { year: '8' }, { year: '9' }];

it('keeps the question of what is shown, until the answer to the last one has come', async () => {
  const { answer, sent, state } = begin();
  const first = answer.ask(seven);
  expect(state()).toEqual([seven, undefined, null, true]);
  sent[0].reply('form 7A');
  expect(await first).toBe(true);
  expect(state()).toEqual([seven, seven, 'form 7A', false]);

  const [second, third] = [answer.ask(eight), answer.ask(nine)];
  sent[1].reply('form 8A');
  expect(await second).toBe(false);
  expect(state()).toEqual([nine, seven, null, true]);
  sent[2].reply('form 9A');
  await third;
  expect(state()).toEqual([nine, nine, 'form 9A', false]);
});

it('reads the same again without letting go of it, and keeps it when that is refused', async () => {
  const { answer, sent, state } = begin();
  const first = answer.ask(seven);
  sent[0].reply('old');
  await first;
  const again = answer.ask({ year: '7' });
  expect(state()).toEqual([seven, seven, 'old', true]);
  sent[1].refuse(refusal);
  await expect(again).rejects.toBe(refusal);
  expect(state()).toEqual([seven, seven, 'old', false]);
  const last = answer.ask(seven);
  sent[2].reply('new');
  await last;
  expect(answer.value).toBe('new');
});

it.each<[string, ((refused: Question, shown: Question) => Question) | undefined, Question, string | null]>([
  ['takes a refused choice back', undefined, { year: '7' }, 'form 7A'],
  ['keeps refused words', ({ name }, shown) => ({ ...shown, name }), { year: '7', name: 'Ann' }, null],
])('%s', async (_name, afterRefusal, asked, value) => {
  const { answer, sent, state } = begin(afterRefusal);
  const first = answer.ask(seven);
  sent[0].reply('form 7A');
  await first;
  const second = answer.ask({ year: '8', name: 'Ann' });
  sent[1].refuse(refusal);
  await expect(second).rejects.toBe(refusal);
  expect(state()).toEqual([asked, seven, value, false]);
});

it('lets a first question stand that was refused, so that it can be sent again', async () => {
  const { answer, sent, state } = begin();
  const first = answer.ask(seven);
  sent[0].refuse(refusal);
  await expect(first).rejects.toBe(refusal);
  expect(state()).toEqual([seven, undefined, null, false]);
});

it('waits for somebody who is typing, and is no longer current meanwhile', async () => {
  vi.useFakeTimers();
  const { answer, sent } = begin();
  void answer.ask({ name: 'A' }, 400);
  await vi.advanceTimersByTimeAsync(300);
  void answer.ask({ name: 'An' }, 400);
  await vi.advanceTimersByTimeAsync(399);
  expect([sent.length, answer.isRunning, answer.isCurrent]).toEqual([0, true, false]);
  await vi.advanceTimersByTimeAsync(1);
  expect(sent.map(({ question }) => question)).toEqual([{ name: 'An' }]);
  vi.useRealTimers();
});

it('forgets all on a reset, and takes no late answer', async () => {
  const { answer, sent, state } = begin();
  const first = answer.ask(seven);
  answer.reset();
  sent[0].reply('late');
  expect([await first, ...state()]).toEqual([false, null, undefined, null, false]);
});
