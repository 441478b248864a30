/*
 * Counts the homework due in a period and lets the caller drill down from years and subjects to
 * classes and then to single homeworks. periodOf checks the right to the report and picks the
 * homework; levelOf then chooses the level by which of year, subject and class were sent. The
 * export takes the same period but lists it flat, without levels. For the demo, names and teachers
 * are replaced by ones that suit any bar.
 */
import type { Account } from '../accounts.ts';
import { csvFile } from '../csv.ts';
import { addDays, dateText } from '../dates.ts';
import { homeworkOf, type SetHomework } from '../homework/set-homework.ts';
import { findById, fullName, type School } from '../school.ts';
import { textOf, type Area, type Params } from './answer.ts';
import { checkReport } from './report-rights.ts';

const METHOD = 'Quorvel.HomeworkOverview';
/**
 * Gathers homework whose class is not found. The id goes out with the year's bar and comes back as
 * year_id, so levelOf compares against it.
 */
const UNKNOWN_YEAR = { id: '-1', name: 'Year not known' };
/**
 * Days around today when no dates are sent. On the 15th the period runs from the 8th to the 28th,
 * 21 days with both ends.
 */
const FIRST_DAYS = { before: 7, after: 13 };

/** The demo shows the same groups and homework behind every bar, so their names must fit any. */
const ANY_TASKS = ['Practice questions', 'Revise for the quiz', 'Finish the classwork', 'Read and make notes'];
const isDemo = (school: School) => !school.address;

/** How much homework is due, by year, subject and class. */
export const homeworkOverview: Area = {
  answers: {
    [METHOD]: (params, school, { account }) => {
      const { from, until, due } = periodOf(params, school, account);
      return { from, until, data: levelOf(params, due, school) };
    },
    'Quorvel.HomeworkExport': (params, school, { account }) => {
      // Year, subject and class parameters play no part here: the rows are the whole period in
      // order of due date.
      const rows = periodOf(params, school, account).due.map((homework) => [
        homework.due_date,
        findById(school.subjects, homework.subject_id)?.name,
        findById(school.classes, homework.teaching_group_id)?.name,
        homework.activity,
        homework.duration,
      ]);
      return { download: csvFile('homework.csv', [['Due', 'Subject', 'Class', 'Homework', 'Minutes'], ...rows]) };
    },
  },
  // One sample call for each level, all built on the first class, so the school needs at least one
  // class. Each set of parameters adds to the one before, which is what moves levelOf one level
  // down.
  files: (school) => {
    const { id, yearId, subjectId } = school.classes[0];
    const subject = { year_id: yearId, subject_id: subjectId };
    return Object.entries({ first: {}, second: subject, third: { ...subject, teaching_group_id: id } }).map(
      ([level, params]) => ({
        method: METHOD,
        path: `Quorvel/HomeworkOverview/${level}-state/${METHOD}.json`,
        params,
        movesBy: 'school day',
      }),
    );
  },
};

function periodOf({ from_date, until_date }: Params, school: School, account: Account) {
  // Both answers pass through here, so the right is checked before any homework is read. The
  // result is not used; only a thrown error can stop the answer.
  checkReport(account, 'homeworkoverview');
  const from = textOf(from_date) || dateText(addDays(school.now(), -FIRST_DAYS.before));
  const until = textOf(until_date) || dateText(addDays(school.now(), FIRST_DAYS.after));
  // Dates are compared as text, which agrees with the calendar only while they are written year
  // first with padded months and days. Both end days count.
  const due = homeworkOf(school).filter(({ due_date }) => due_date >= from && due_date <= until);
  // filter has made a new array, so sorting in place does not reorder the school's homework.
  return { from, until, due: due.sort((one, other) => one.due_date.localeCompare(other.due_date)) };
}

function levelOf({ year_id, subject_id, teaching_group_id }: Params, due: SetHomework[], school: School): object[] {
  if (!year_id) return yearsOf(due, school);
  const set = ofYear(textOf(year_id), due, school).filter((homework) => homework.subject_id === textOf(subject_id));
  // Homework of the unknown year has no class to group by, so this bar leads straight to the
  // single homeworks.
  if (year_id === UNKNOWN_YEAR.id) return rowsOf(set, school);
  return teaching_group_id ? rowsOf(ofClass(textOf(teaching_group_id), set), school) : groupsOf(set, school);
}

/**
 * A homework holds no year of its own; it takes that of its class, or '-1' when the class is not
 * found.
 */
function ofYear(yearId: string, set: SetHomework[], { classes }: School): SetHomework[] {
  return set.filter((one) => (findById(classes, one.teaching_group_id)?.yearId ?? UNKNOWN_YEAR.id) === yearId);
}

function ofClass(classId: string, set: SetHomework[]): SetHomework[] {
  return set.filter(({ teaching_group_id }) => teaching_group_id === classId);
}

/** The demo has no unknown year: what it would answer behind that bar is of the wrong kind. */
function yearsOf(due: SetHomework[], school: School): object[] {
  // A year appears only if at least one subject has homework in it, and a subject only if its
  // count is above zero; the empty array makes flatMap drop the year.
  return [...school.years, ...(isDemo(school) ? [] : [UNKNOWN_YEAR])].flatMap((year) => {
    const set = ofYear(year.id, due, school);
    const subjects = school.subjects
      .map(({ id, name }) => ({ id, name, count: set.filter(({ subject_id }) => subject_id === id).length }))
      .filter(({ count }) => count);
    return subjects.length ? [{ id: year.id, name: year.name, subjects }] : [];
  });
}

function groupsOf(set: SetHomework[], school: School): object[] {
  const classes = school.classes.filter(({ id }) => ofClass(id, set).length);
  // In the demo the classes become 'Set 1', 'Set 2' and so on, all with the teacher of the first.
  // Otherwise each class's teacherId must name an employee, as the lookup is asserted to succeed.
  return classes.map(({ id, name, teacherId }, place) => ({
    id,
    name: isDemo(school) ? `Set ${place + 1}` : name,
    main_class_teacher_name: fullName(findById(school.employees, isDemo(school) ? classes[0].teacherId : teacherId)!),
    count: ofClass(id, set).length,
  }));
}

/**
 * The demo goes round its four task names: the sixth row has place 5, 5 % 4 is 1, so it reads
 * 'Revise for the quiz'.
 */
function rowsOf(set: SetHomework[], school: School): object[] {
  return set.map(({ activity, due_date, duration, owner }, place) => ({
    activity: isDemo(school) ? ANY_TASKS[place % ANY_TASKS.length] : activity,
    due_date,
    duration,
    owner_id: owner.id,
  }));
}
