import { sameId } from '../../core/utilities/same-id';
import { mapToIds } from '../../people/services/learner-records';
import { EmployeeRecord } from '../../people/services/teachers-service';
import { Id } from '../services/evening-records';
import { PreviewTeachingGroup } from '../services/event-creation';

/** A class, and which of its teachers take part. */
export interface GroupChoice {
  id: Id;
  name: string;
  teachers: EmployeeRecord[];
  selectedTeachers: EmployeeRecord[];
  /** The choice that the subject's switch has put aside. */
  removedTeachers: EmployeeRecord[];
}

export interface SubjectChoice {
  name: string;
  groups: GroupChoice[];
  isOpen?: boolean;
}

/** Each class starts with its main teacher, if that is one of its teachers. Nobody is offered who is not known. */
export function firstChoice(
  subjects: Map<string, PreviewTeachingGroup[]>,
  employees: EmployeeRecord[],
): SubjectChoice[] {
  const byId = new Map(employees.map((employee) => [String(employee.id), employee]));
  const choiceOf = ({ id, name, main_teacher_id, teacher_ids }: PreviewTeachingGroup): GroupChoice => {
    const teachers = (teacher_ids ?? []).flatMap((teacherId) => byId.get(String(teacherId)) ?? []);
    const selectedTeachers = teachers.filter((teacher) => sameId(teacher.id, main_teacher_id));
    return { id, name: name ?? '', teachers, selectedTeachers, removedTeachers: [] };
  };
  return [...subjects.values()].map((groups) => ({ name: groups[0].subject ?? '', groups: groups.map(choiceOf) }));
}

/** Each class flips by itself: its choice is put aside, or comes back. */
export function switchSubject({ groups }: SubjectChoice): void {
  for (const group of groups) {
    const { selectedTeachers, removedTeachers } = group;
    group.selectedTeachers = selectedTeachers.length ? [] : removedTeachers;
    group.removedTeachers = selectedTeachers;
  }
}

export function chosenTeacherIds(subjects: SubjectChoice[]): { id: Id; teacher_ids: string[] }[] {
  return subjects
    .flatMap(({ groups }) => groups)
    .map(({ id, selectedTeachers }) => ({ id, teacher_ids: mapToIds(selectedTeachers) }));
}

export function namesOf(teachers: EmployeeRecord[]): string {
  return teachers.map(({ fullName }) => fullName).join(', ');
}

export function checkingSheet(subjects: SubjectChoice[], translate: (key: string) => string): string[][] {
  const heads = [
    'TIMETABLE.SUBJECT',
    'GROUP.TEACHING_GROUP_CAPITALISE',
    'EVENT.SELECTED_TEACHERS',
    'EVENT.NOT_SELECTED',
  ];
  const rows = subjects.flatMap((subject) =>
    subject.groups.map(({ name, teachers, selectedTeachers }) => {
      const others = teachers.filter((teacher) => !selectedTeachers.includes(teacher));
      return [subject.name, name, namesOf(selectedTeachers), namesOf(others) || '-'];
    }),
  );
  return [[translate('GROUP.TEACHING_GROUPS')], heads.map((key) => translate(key)), ...rows];
}
