import { EmployeeRecord } from '../../../people/services/teachers-service';
import { Choices, GROUP, SUBJECT, YEARS, above, groupLevel, levelOf, subjectLevel } from './overview-levels';

const year = { id: '7' };
const subject = { id: '2', count: 8 };
const group = { id: '31', count: 4 };

describe('the levels of the homework overview', () => {
  it.each<[Choices, number, Choices]>([
    [{}, YEARS, {}],
    [{ year, subject }, SUBJECT, {}],
    [{ year, subject, group }, GROUP, { year, subject }],
    [{ year: { id: '-1' }, subject }, GROUP, {}],
    [{ year: { id: -1 }, subject }, GROUP, {}],
  ])('follow from the choices %j', (choices, level, left) => {
    expect(levelOf(choices)).toBe(level);
    expect(above(levelOf(choices), choices)).toEqual(left);
  });

  it('labels a group with its teacher on a second line, where it has one', () => {
    const groups = [
      { ...group, name: '7A', main_class_teacher_name: 'Ms Marsh' },
      { ...group, name: '7B', main_class_teacher_name: '' },
    ];
    expect(subjectLevel(groups)).toMatchObject({ chartData: { labels: [['7A', 'Ms Marsh'], ['7B']] } });
  });

  it('names the owners who are known', () => {
    const employees = [{ id: '5', title: 'Ms', forename: 'Helen', surname: 'Marsh' }] as EmployeeRecord[];
    expect(groupLevel([{ owner_id: 5 }, { owner_id: 6 }], employees)).toEqual({
      level: GROUP,
      rows: [{ owner_id: 5, ownerName: 'Ms Helen Marsh' }, { owner_id: 6 }],
    });
  });
});
