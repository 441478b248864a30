import { EmployeeRecord } from '../../people/services/teachers-service';
import { parsePreview } from '../services/event-creation';
import { checkingSheet, chosenTeacherIds, firstChoice, switchSubject } from './teacher-choice';

const employees = ['Ada', 'Ben', 'Cy'].map((fullName, index) => ({ id: `${index + 1}`, fullName }) as EmployeeRecord);

function subjects() {
  const { teaching_groups } = parsePreview({
    teaching_groups: [
      { id: 'a', name: '7A', subject: 'Maths', main_teacher_id: 2, teacher_ids: [1, '2', 99] },
      { id: 'b', name: '7B', subject: 'Art', main_teacher_id: '3', teacher_ids: [3] },
      { id: 'c', name: '7C', subject: 'Maths', main_teacher_id: '3', teacher_ids: [1] },
      { id: 'd', name: '7D', subject: 'Art', main_teacher_id: 99, teacher_ids: null },
    ],
  });
  return firstChoice(teaching_groups, employees);
}

describe("the choice of a new event's teachers", () => {
  it('starts with each main teacher who is known and teaches the class', () => {
    expect(chosenTeacherIds(subjects())).toEqual([
      { id: 'a', teacher_ids: ['2'] },
      { id: 'c', teacher_ids: [] },
      { id: 'b', teacher_ids: ['3'] },
      { id: 'd', teacher_ids: [] },
    ]);
  });

  it("is put aside by a subject's switch, and comes back class by class", () => {
    const [maths] = subjects();
    const chosen = () => chosenTeacherIds([maths]).map(({ teacher_ids }) => teacher_ids);
    switchSubject(maths);
    expect(chosen()).toEqual([[], []]);
    maths.groups[1].selectedTeachers.push(employees[0]);
    switchSubject(maths);
    expect(chosen()).toEqual([['2'], []]);
    switchSubject(maths);
    expect(chosen()).toEqual([[], ['1']]);
  });

  it('is written out with those who are left out', () => {
    expect(checkingSheet(subjects(), (key) => key).slice(2)).toEqual([
      ['Maths', '7A', 'Ben', 'Ada'],
      ['Maths', '7C', '', 'Ada'],
      ['Art', '7B', 'Cy', '-'],
      ['Art', '7D', '', '-'],
    ]);
  });
});
