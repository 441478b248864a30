import { OVERTAKEN, SESSION_ENDED, markTold } from '../faults/faults';
import { SessionRenewal } from '../session/session-renewal';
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

it('sends again what was there before when the school may have kept another choice', async () => {
  const choice = new Choice<string>();
  const save = vi.fn().mockRejectedValueOnce(markTold({ message: 'No answer', status: -1 }));
  const done = vi.fn();
  const steps = { stored: 'here', show: () => undefined, save, done };
  await Promise.all(['late', 'here'].map((value) => choice.choose(value, steps)));
  expect(save.mock.calls).toEqual([['late'], ['here']]);
  expect(done).toHaveBeenCalledOnce();
});

it.each([
  ['is sent again once its user has signed in again', true, 2, 'late'],
  ['falls back when its user has left', false, 1, 'here'],
])('a choice under which the session ends %s', async (_claim, isSignedIn, calls, end) => {
  SessionRenewal.settled = Promise.resolve(isSignedIn);
  const save = vi.fn().mockRejectedValueOnce(SESSION_ENDED);
  let shown = 'here';
  await new Choice<string>().choose('late', { stored: 'here', show: (value) => (shown = value), save });
  expect(save).toHaveBeenCalledTimes(calls);
  expect(shown).toBe(end);
});

it('sends nothing more in the next user’s name', async () => {
  const choice = new Choice<string>();
  const save = vi.fn().mockRejectedValue(OVERTAKEN);
  const steps = { stored: 'here', show: () => undefined, save };
  await Promise.all(['late', 'absent'].map((value) => choice.choose(value, steps)));
  expect(save).toHaveBeenCalledExactlyOnceWith('late');
});
