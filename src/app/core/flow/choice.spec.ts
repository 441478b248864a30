import { markTold } from '../faults/faults';
import { Choice } from './choice';

it.each([
  ['the last choice is sent after the first', ['late', 'absent', 'here'], [], ['late', 'here'], 'here'],
  ['the first one is sent alone when it is chosen again', ['late', 'absent', 'late'], [], ['late'], 'late'],
  ['a refusal brings back what the school has', ['late'], ['late'], ['late'], 'here before'],
  ['a refusal of the last choice brings back the first', ['late', 'absent'], ['absent'], ['late', 'absent'], 'late'],
  ['a refusal of the first does not touch the last', ['late', 'absent'], ['late'], ['late', 'absent'], 'absent'],
])('%s', async (_claim, choices, refused, expected, end) => {
  const choice = new Choice<string>();
  const sent: string[] = [];
  let shown = 'here before';
  const save = async (value: string) => {
    sent.push(value);
    if (refused.includes(value)) throw markTold({ message: 'No' });
  };
  const show = (value: string) => (shown = value);
  await Promise.all(choices.map((value) => choice.choose(value, { stored: 'here before', show, save })));
  expect([sent, shown, choice.isRunning]).toEqual([expected, end, false]);
});
