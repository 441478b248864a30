/*
 * Answers for a learner's attendance in three parts: by subject, by month and for today. The
 * figures are made up from seeded random numbers, and marks that were really given in registers
 * are laid over them by month and for today. `marksOf` settles one month and feeds both the
 * monthly part and `statutoryDaysOf`, so the two agree on which sessions were missed.
 */
import { addDays, atTime, dateText, dayNumber } from '../dates.ts';
import { Random } from '../random.ts';
import { findById, type Learner, type School } from '../school.ts';
import { lessonsOn, timetableDay } from '../timetable.ts';
import type { Area } from './answer.ts';
import { forSiblings } from './children.ts';
import { askedLearner } from './learners.ts';
import { givenMark, givenSessionMarks } from './registers.ts';
import { staffingOf } from './timetables.ts';

const REASONS = [
  { description: 'Ill', type: 'Authorised' },
  { description: 'At a medical appointment', type: 'Authorised' },
  { description: 'Arrived after the bell', type: 'Late' },
  { description: 'No reason given yet', type: 'Unauthorised' },
] as const;

/**
 * In the order of the marks from `givenSessionMarks`, whose index picks the period in `marksOf`.
 */
const PERIODS = ['AM', 'PM'];

type Mark = ReturnType<typeof givenMark>;

/** A learner's attendance since September; with a `limit`, only that part of it. */
export const attendance: Area = {
  answers: {
    'Quorvel.Attendance': ({ learner_id, limit }, school, { account }) => {
      const learner = askedLearner(learner_id, account, school);
      // The keys are both the values that `limit` may have and the names in the reply. A limit
      // that fits none of them leaves just the three `show_` members.
      const parts = Object.entries({ lesson: bySubject, statutory: byMonth, today });
      const asked = parts.filter(([name]) => !limit || name === limit);
      return {
        show_lesson: true,
        show_statutory: true,
        show_today: true,
        ...Object.fromEntries(asked.map(([name, part]) => [name, part(learner, school)])),
      };
    },
  },
  files: (school) => [
    { method: 'Quorvel.Attendance', params: { learner_id: school.learners[0].id }, others: forSiblings(school) },
  ],
};

function bySubject(learner: Learner, school: School) {
  // Seeded by the learner alone, so the figures stay the same from call to call and do not grow
  // with the year.
  const random = new Random(Number(learner.id));
  return learner.classIds.map((id) => ({
    subject: findById(school.subjects, findById(school.classes, id)!.subjectId)!.name,
    values: {
      Present: random.between(24, 38),
      Unauthorised: Number(random.chance(0.2)),
      Late: random.between(0, 2),
      Authorised: random.between(0, 3),
    },
  }));
}

/** The newest month first. */
function firstDays(school: School): Date[] {
  const now = school.now();
  // September gives 1, January 5 and August 12, so the count starts afresh each September. In
  // January, going back one month asks for month -1, which `Date` turns into December of the year
  // before.
  const count = ((now.getMonth() + 4) % 12) + 1;
  return Array.from({ length: count }, (_, back) => new Date(now.getFullYear(), now.getMonth() - back, 1));
}

/** Each school day since September, with the number of its two sessions that the learner missed. */
export function statutoryDaysOf(learner: Learner, school: School): { date: string; absent: number }[] {
  return firstDays(school).flatMap((first) => {
    const { days, exceptions } = marksOf(first, learner, school);
    // Being late is not missing a session, so a day with one late mark and one absence counts 1.
    return days.map(dateText).map((date) => ({
      date,
      absent: exceptions.filter((mark) => mark.date === date && mark.type !== 'Late').length,
    }));
  });
}

function byMonth(learner: Learner, school: School) {
  return firstDays(school).map((first) => {
    const { days, exceptions } = marksOf(first, learner, school);
    // Each school day has two sessions: 20 days with 3 exceptions leave 37 present. This relies on
    // `marksOf` naming no session twice. Late marks are counted on their own, not as present.
    const values = { Present: 2 * days.length - exceptions.length, Unauthorised: 0, Late: 0, Authorised: 0 };
    for (const { type } of exceptions) values[type]++;
    return { month: dateText(first), values, exceptions };
  });
}

function marksOf(first: Date, learner: Learner, school: School) {
  // The seed joins learner and month, so each month has its own exceptions, and they stay put once
  // its first four school days have passed.
  const random = new Random(Number(learner.id) + dayNumber(first));
  // Starts from 31 days and drops those that run into the next month, lie after now or have no
  // timetable.
  const days = Array.from({ length: 31 }, (_, index) => addDays(first, index)).filter(
    (day) => day.getMonth() === first.getMonth() && day <= school.now() && timetableDay(day) !== null,
  );
  // The demo moves its dates by weeks: those that lie close to the month's own date stay in its month.
  const madeUp = random
    .shuffled(days.slice(0, 4))
    .slice(0, random.between(1, 3))
    .map((day) => ({ ...random.pick(REASONS), date: dateText(day), period: random.pick(PERIODS) }));
  const given = days.flatMap((day) =>
    givenSessionMarks(day, learner, school).flatMap((mark, index) =>
      mark ? [{ description: mark.name, type: exceptionOf(mark), date: dateText(day), period: PERIODS[index] }] : [],
    ),
  );
  // A given mark replaces the made-up one for the same date and period, even when it says that the
  // learner was there: the made-up absence goes, and the given mark, having no exception type, is
  // not listed either.
  const exceptions = [
    ...madeUp.filter(({ date, period }) => !given.some((mark) => mark.date === date && mark.period === period)),
    ...given.flatMap(({ type, ...mark }) => (type ? [{ ...mark, type }] : [])),
  ];
  return { days, exceptions };
}

/**
 * Null means that the mark is no exception. Of the absent marks, code "N" alone counts as
 * unauthorised.
 */
function exceptionOf({ code, type }: NonNullable<Mark>): (typeof REASONS)[number]['type'] | null {
  if (type === 'Absent') return code === 'N' ? 'Unauthorised' : 'Authorised';
  return type === 'Late' ? type : null;
}

function today(learner: Learner, school: School) {
  const now = school.now();
  if (timetableDay(now) === null) return { sessions: [], lessons: [], clubs: [] };
  // A given mark goes before the clock. Without one, whatever has begun counts as attended: at
  // 10:00 the morning is present and the afternoon, from 12:50, still has `present: null`.
  const markAt = (start: Date, given?: Mark) => {
    if (given) return { code: given.code, name: given.name, present: given.type !== 'Absent' };
    return start <= now
      ? { code: '/', name: 'Present', present: true }
      : { code: '-', name: 'No mark yet', present: null };
  };
  const [morning, afternoon] = givenSessionMarks(now, learner, school);
  return {
    sessions: [
      { session: 'Morning', mark: markAt(atTime(now, '08:40'), morning) },
      { session: 'Afternoon', mark: markAt(atTime(now, '12:50'), afternoon) },
    ],
    lessons: lessonsOn(now, learner.classIds, school).map((lesson) => {
      const { name, start, end } = findById(school.periods, lesson.periodId)!;
      const { teaching_group, teacher } = staffingOf(lesson, school);
      return {
        period: { description: name, start_time: start, end_time: end },
        teaching_group,
        teachers: [{ title: teacher.title, forename: teacher.forename, surname: teacher.surname }],
        mark: markAt(lesson.start, givenMark(lesson.registerId, learner, school)),
      };
    }),
    clubs: [
      {
        club_name: 'Chess club',
        club_location: 'Library',
        start_time: `${dateText(now)} 15:15:00`,
        end_time: `${dateText(now)} 16:15:00`,
        present: markAt(atTime(now, '15:15')).present,
      },
    ],
  };
}
