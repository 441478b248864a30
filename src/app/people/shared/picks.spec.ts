import { areAllPicked, toggleAll, togglePick } from './picks';

const people = (ids: string) => [...ids].map((id) => ({ id }));
const ids = (list: { id: string }[]) => list.map(({ id }) => id).join('');

describe('picks', () => {
  it.each([
    ['ab', '', 'ab'],
    ['ab', 'xb', 'xba'],
    ['ab', 'bxa', 'x'],
    ['', 'x', 'x'],
  ])('of the listed %j with %j picked become %j', (listed, picked, result) => {
    expect(ids(toggleAll(people(listed), people(picked)))).toBe(result);
  });

  it.each([
    ['', '', true],
    ['ab', 'a', false],
    ['ab', 'bxa', true],
  ])('cover the listed %j with %j picked: %s', (listed, picked, isAll) => {
    expect(areAllPicked(people(listed), people(picked))).toBe(isAll);
  });

  it('take a person in, and out again though another copy of the record was picked', () => {
    expect(ids(togglePick({ id: 'b' }, people('a')))).toBe('ab');
    expect(ids(togglePick({ id: 'a' }, people('ab')))).toBe('b');
  });
});
