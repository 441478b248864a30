/*
 * Pins how the lookup pipes treat loose ids, missing entries, missing lists and gaps in names.
 */
import { BehaviourAction, BehaviourTeacher, LocationFilter } from './lookup-pipes';

it('ids are shown as the last entry with the same whole number', () => {
  const { transform } = new LocationFilter();
  const places = [
    { id: 3, name: 'Hall' },
    { id: '3', name: 'Gym' },
  ];
  // '3a' is read as 3, which both places match, so the later one wins; null is read as NaN, which
  // equals nothing.
  expect([transform('3a', places), transform(4, places), transform(null, places), transform(3, null)]).toEqual([
    'Gym',
    '-',
    '-',
    '',
  ]);
  expect(new BehaviourAction().transform(1, [{ id: 1, description: '', name: 'Talk' }])).toBe('Talk');
  expect(new BehaviourTeacher().transform(1, [{ id: 1, title: 'Ms', surname: 'Rossi' }])).toBe('Ms  Rossi');
  expect(new BehaviourTeacher().transform(1, [{ id: 1, title: null, forename: 'Ann', surname: 'Lee' }])).toBe(
    ' Ann Lee',
  );
});
