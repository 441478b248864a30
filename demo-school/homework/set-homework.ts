import { personOf } from '../accounts.ts';
import { Attachments, pdfFile } from '../attachments.ts';
import { addDays, dateText } from '../dates.ts';
import { ownRecords } from '../records.ts';
import { findById, type Person } from '../school.ts';
import { tasks } from './tasks.ts';

/** How one learner stands with one homework. */
export interface Progress {
  id: string;
  completed: boolean;
  employee_received: boolean | null;
  has_issue: boolean;
}

export interface SetHomework {
  id: string;
  /** A teacher, or a learner who has set it for themselves. */
  owner: Person;
  source: string;
  activity: string;
  description: string;
  subject_id: string | null;
  teaching_group_id: string | null;
  due_date: string;
  /** Null until it is released. */
  available_date: string | null;
  duration: number | null;
  due_reminder: string | null;
  learners: Progress[];
}

export const homeworkFiles = new Attachments('homework_id');

export const notStarted = (id: string): Progress => ({
  id,
  completed: false,
  employee_received: null,
  has_issue: false,
});

/** Days from today to the next homework of a class; another follows, and two lie behind. */
const NEXT_DUE = [1, 0, 3, 2, 4];

/** Some subjects set theirs in another system. */
const SOURCES: Record<string, string> = { 4: 'MicrosoftTeams', 5: 'Moodle', 6: 'SIMS' };

export const homeworkOf = ownRecords('homework', (school, random) => {
  const all: SetHomework[] = [];
  for (const [place, { id: classId, subjectId, teacherId, learnerIds }] of school.classes.entries()) {
    const set = tasks[subjectId] ?? [];
    const nextDue = NEXT_DUE[(place + Number(subjectId) - 1) % NEXT_DUE.length];
    for (const [turn, weeks] of [0, -1, 1, -2].slice(0, set.length).entries()) {
      const [activity, text] = set[(place + turn) % set.length];
      const due = addDays(school.now(), nextDue + 7 * weeks);
      const id = String(all.length + 1);
      all.push({
        id,
        owner: findById(school.employees, teacherId)!,
        source: SOURCES[subjectId] ?? 'Quorvel',
        activity,
        description: `<p>${text}</p>`,
        subject_id: subjectId,
        teaching_group_id: classId,
        due_date: dateText(due),
        available_date: `${dateText(addDays(due, weeks > 0 ? -14 : -7))} 15:30:00`,
        duration: random.pick([20, 30, 45]),
        due_reminder: null,
        learners: learnerIds.map((learnerId) => {
          const completed = random.chance(weeks < 0 ? 0.88 : weeks ? 0.1 : 0.35);
          return { ...notStarted(learnerId), completed, employee_received: weeks < 0 ? completed : null };
        }),
      });
      if (turn === 0 && !SOURCES[subjectId]) homeworkFiles.add(id, pdfFile('Worksheet'), school);
    }
  }
  // One is for single learners, so it has neither class nor year.
  const tutor = school.employees.findLast(
    (one) => !school.accounts.some((account) => personOf(account, school) === one),
  )!;
  all.push({
    ...all[0],
    id: String(all.length + 1),
    owner: tutor,
    activity: 'Catch-up reading',
    description: '<p>Read the pages that you missed, and bring your questions.</p>',
    teaching_group_id: null,
    learners: school.learners.slice(-2).map(({ id }) => notStarted(id)),
  });
  return all;
});
