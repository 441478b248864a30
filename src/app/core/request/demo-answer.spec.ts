/*
 * Checks which answer `demoAnswer` takes from a file that holds a general one and two others, the
 * first bound to a parameter and the second to a role.
 */
import { demoAnswer } from './demo-answer';

const file = {
  result: { whose: 'anybody' },
  others: [
    { when: { learner_id: '22' }, result: { whose: 'Amara' } },
    { as: 'parent', result: { whose: 'the parent' } },
  ],
};

// The number 22 fits the written '22', as both are compared as strings, and `format` is ignored
// because no `when` names it. A parent who asks for learner 22 fits both further answers and gets
// the earlier one, so their order in the file matters.
it.each([
  ['employee', {}, 'anybody'],
  ['employee', { learner_id: '21' }, 'anybody'],
  ['employee', { learner_id: 22, format: 2 }, 'Amara'],
  ['parent', { learner_id: '22' }, 'Amara'],
  ['parent', { learner_id: '21' }, 'the parent'],
])('the %s who asks with %o gets the answer for %s', (role, params, whose) => {
  // The whole reply is compared, so `others` must not be left in it.
  expect(demoAnswer(file, role, params)).toEqual({ result: { whose } });
});
