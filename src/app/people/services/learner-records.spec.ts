import {
  LearnerRecord,
  addUsersToMap,
  decorateLearnerRecord,
  insertMissingUsers,
  missingIds,
  pickUsersInOrder,
} from './learner-records';

const learner = (id: string, forename = 'Amara'): LearnerRecord => ({
  id,
  forename,
  surname: 'Osei',
  gender: 'Female',
});

describe('learner records', () => {
  it('get the fields of every list of people, and 0 points where the server names none', () => {
    const record = { ...learner('7'), behaviour_points: 3 };
    decorateLearnerRecord(record);
    expect(record).toMatchObject({
      ids: ['7'],
      fullName: 'Amara Osei',
      resultRow: 'Amara Osei',
      genders: ['Female'],
      roles: ['learner'],
      behaviour_points: 3,
      achievement_points: 0,
    });
  });

  it('replace the record that has their id, and keep its place', () => {
    const map = new Map([
      ['1', learner('1')],
      ['2', learner('2')],
    ]);
    addUsersToMap(map, [learner('3'), learner('1', 'Ben'), learner('1', 'Chidi')]);
    addUsersToMap(map, learner('4'));
    addUsersToMap(map, null);
    expect([...map].map(([id, { forename }]) => id + forename)).toEqual(['1Chidi', '2Amara', '3Amara', '4Amara']);
  });

  it('are not replaced when only the missing ones are wanted', () => {
    const known = learner('1');
    const map = new Map([['1', known]]);
    insertMissingUsers(map, [learner('1', 'Ben'), learner('2')]);
    expect(map.get('1')).toBe(known);
    expect(map.size).toBe(2);
  });

  it.each([
    [
      ['1', '2'],
      ['2', '3', '3'],
      ['3', '3'],
    ],
    [['1'], undefined, []],
  ])('of %j the ids %j lack %j', (known, asked, missing) => {
    expect(missingIds(known, asked)).toEqual(missing);
  });

  it.each([
    [['7', '4'], ['4']],
    [
      ['9', '4'],
      ['9', '4'],
    ],
    [[], []],
  ])('asked for as %j come as %j', (asked, found) => {
    const map = new Map([
      ['4', learner('4')],
      ['9', learner('9')],
    ]);
    expect(pickUsersInOrder(map, asked).map(({ id }) => id)).toEqual(found);
  });
});
