/*
 * Checks how `RepeatChoice` picks its first option, which entered texts it accepts, and what it
 * forgets when the option changes. The options below are shared by the tests, and each test makes
 * its own choice from them.
 */
import { RepeatOption, RepeatParameter } from '../services/booking-records';
import { RepeatChoice } from './repeat-choice';

const count: RepeatParameter = { label: 'Weeks', type: 'integer', parameter: 'count', maximum: '12' };
const until: RepeatParameter = { label: 'Until', type: 'date', parameter: 'until' };
const weekly: RepeatOption = { type: 'Weekly', label: 'Weekly', options: [count, until] };
/**
 * The capitals show that the type is compared without regard to case. It has a parameter so that a
 * valid count can be entered for it and still give no repeat.
 */
const once: RepeatOption = { type: 'NONE', label: 'Once', options: [count] };

describe('RepeatChoice', () => {
  it('starts on no repeat, else on the first option', () => {
    expect(new RepeatChoice([weekly, once]).option).toBe(once);
    expect(new RepeatChoice([weekly]).option).toBe(weekly);
    expect(new RepeatChoice([]).repeat).toBeUndefined();
  });

  // The count must be a whole number from 1 to the maximum of 12, so 13, 0 and 2.5 are wrong,
  // while an empty text is merely not filled in.
  it.each([
    ['', undefined, false],
    ['1', 1, false],
    ['12', 12, false],
    ['13', undefined, true],
    ['0', undefined, true],
    ['2.5', undefined, true],
    ['NaN', undefined, true],
  ])('takes "%s" as %s', (text, sent, isWrong) => {
    const choice = new RepeatChoice([weekly]);
    choice.entered['count'] = text;
    expect(choice.repeat).toEqual(sent && { type: 'Weekly', count: sent });
    expect(choice.isWrong(count)).toBe(isWrong);
    // A wrong count does not bar the other parameter: with "13" the date can still be entered.
    expect(choice.isBarred(until)).toBe(!!sent);
  });

  it('forgets what was entered for another option, and never repeats "none"', () => {
    const choice = new RepeatChoice([weekly]);
    choice.entered['until'] = '2027-03-01';
    expect(choice.repeat).toEqual({ type: 'Weekly', until: '2027-03-01' });
    choice.choose(once);
    expect(choice.isBarred(count)).toBe(false);
    choice.entered['count'] = '3';
    expect(choice.repeat).toBeUndefined();
  });
});
