import { personOf, type Account } from '../accounts.ts';
import { dateFromText, dayNumber } from '../dates.ts';
import { classIdsOf, findById, fullName, type School } from '../school.ts';
import { homeworkFiles, type Progress, type SetHomework } from './set-homework.ts';

/** A homework as a list has it. Its description is there only where there are no details to ask for. */
export function listed(homework: SetHomework, school: School, account: Account): object {
  const { owner, learners: _learners, description, ...fields } = homework;
  const { id, source, due_date, available_date, subject_id } = homework;
  return {
    ...fields,
    subject: findById(school.subjects, subject_id)?.name ?? (subject_id ? 'Other' : ''),
    due_text: fromToday(due_date, school),
    $due_text: daysFromToday(due_date, school),
    available_text: available_date ? fromToday(available_date, school) : '',
    ...(available_date && { $available_text: daysFromToday(available_date, school) }),
    set_by: fullName(owner),
    attachments: homeworkFiles.of(id, school).map((file) => ({ id: file.id, filename: file.filename })),
    deletable: source === 'Quorvel' && owner === personOf(account, school),
    cloneable: account.types.includes('employee'),
    ...(!['Quorvel', 'MicrosoftTeams'].includes(source) && { description }),
    ...(source === 'Moodle' && { link: `course/${id}`, grade: 'B', feedback: 'Clear and well set out.' }),
    ...(source === 'MicrosoftTeams' && { web_url: `${school.address}/course?id=${id}` }),
  };
}

/** What a learner's list adds. */
export function standing({ completed, employee_received }: Progress): object {
  return { completed, employee_received, status: completed ? 'Handed in' : 'Not yet' };
}

/** What a teacher's list adds. */
export function withNames(learners: Progress[], names: Map<string, { forename: string; surname: string }>): object {
  return {
    learners: learners.map((entry) => {
      const { forename, surname } = names.get(entry.id) ?? {};
      return { ...entry, forename, surname };
    }),
  };
}

/** A teacher's classes, with what each learner has done of the released homework. */
export function reportOf(teacher: ReturnType<typeof personOf>, set: SetHomework[], school: School): object[] {
  const classes = classIdsOf(teacher, school).map((id) => findById(school.classes, id)!);
  return classes.map(({ id: classId, name, learnerIds }) => {
    const ofClass = set
      .filter((homework) => homework.teaching_group_id === classId && homework.available_date)
      .sort((one, other) => other.due_date.localeCompare(one.due_date));
    return { name, learners: learnerIds.map((id) => reportLine(id, ofClass)) };
  });
}

function reportLine(learner_id: string, set: SetHomework[]): object {
  const homeworks = set.flatMap(({ activity, due_date, learners }) => {
    const own = findById(learners, learner_id);
    return own ? [{ activity, due_date, completed: own.completed, employee_received: own.employee_received }] : [];
  });
  const complete = homeworks.filter(({ completed }) => completed).length;
  return {
    learner_id,
    homeworks_count: homeworks.length,
    homeworks_complete: complete,
    homeworks_received: homeworks.filter(({ employee_received }) => employee_received).length,
    completion_percent: Math.round((100 * complete) / (homeworks.length || 1)),
    homeworks,
  };
}

const daysFromToday = (date: string, school: School): number =>
  dayNumber(dateFromText(date.slice(0, 10))) - dayNumber(school.now());

function fromToday(date: string, school: School): string {
  const days = daysFromToday(date, school);
  return ['yesterday', 'today', 'tomorrow'][days + 1] ?? (days > 0 ? `in ${days} days` : `${-days} days ago`);
}
