/*
 * Makes up a learner's exam timetable, entries and results from the classes they take, for the
 * exam page and a small PDF. Nothing is random or stored: dates follow the school's clock, while
 * seats and grades follow the learner's id, so the same learner on the same day gets the same
 * papers. Each request first settles which learner the account is asking about.
 */
import { addDays, atTime, dateText, timeText } from '../dates.ts';
import { smallPdf } from '../pdf.ts';
import { findById, fullName, type Learner, type School } from '../school.ts';
import type { Area } from './answer.ts';
import { forSiblings } from './children.ts';
import { askedLearner } from './learners.ts';

const BOARDS = ['Northern Board', 'Midland Board'];
/**
 * Each text is a result and its equivalent, split at the space.
 */
const GRADES = ['7 A', '5 C', '8 A*', '6 B'];

/** A learner's papers in the coming weeks, and the results of last summer. */
export const exams: Area = {
  answers: {
    'Quorvel.Exams': ({ learner_id }, school, { account }) =>
      examsOf(askedLearner(learner_id, account, school), school),
    'Quorvel.ExamTimetablePDF': ({ learner_id }, school, { account }) => ({
      document: smallPdf(`Exam timetable of ${fullName(askedLearner(learner_id, account, school))}`),
    }),
  },
  files: (school) => [
    {
      method: 'Quorvel.Exams',
      movesBy: 'school day',
      params: { learner_id: school.learners[0].id },
      others: forSiblings(school),
    },
  ],
};

function examsOf(learner: Learner, school: School) {
  const now = school.now();
  // Six is also the number of seat letters further down; a seventh paper would have none.
  const papers = learner.classIds.slice(0, 6).map((id, index) => {
    const subject = findById(school.subjects, findById(school.classes, id)!.subjectId)!;
    return {
      board: BOARDS[index % 2],
      level: 'Level 2',
      code: `${subject.short.toUpperCase()}${101 + index}`,
      title: subject.name,
    };
  });
  // Paper 0 falls on the Monday of the week after next, counting weeks from Sunday. On a Wednesday
  // `getDay()` is 3, so 15 - 3 gives 12 days ahead, a Monday; each later paper is one day further
  // on.
  const startOf = (index: number) => atTime(addDays(now, 15 - now.getDay() + index), index % 2 ? '13:30' : '09:00');
  // The letter of the seat changes with the paper and the number stays with the learner: id 25
  // gives 1 + 25 % 20 = 6, so A6, then B6.
  const timetable = papers.map((paper, index) => ({
    ...paper,
    // The last paper has no time yet.
    datetime: index < 5 ? `${dateText(startOf(index))} ${timeText(startOf(index))}` : '',
    room: index % 3 ? 'Main hall' : 'Sports hall',
    seat: `${'ABCDEF'[index]}${1 + (Number(learner.id) % 20)}`,
    duration: index % 2 ? '1h 15m' : '1h 45m',
  }));
  return {
    show_timetable: true,
    show_entries: true,
    show_results: true,
    show_countdown: true,
    timetable,
    entries: papers.map((paper, index) => ({ ...paper, season: index < 5 ? 'Autumn' : 'Summer' })),
    results: papers.slice(0, GRADES.length).map((paper, index) => {
      // The id shifts the start of the list, so neighbouring learners differ: id 5 begins at 5 % 4
      // = 1, which is '5 C', giving result 5 and equivalent C.
      const [result, equivalent] = GRADES[(index + Number(learner.id)) % GRADES.length].split(' ');
      return { ...paper, level: 'Level 1', date: dateText(addDays(now, -80 - 7 * (index % 2))), result, equivalent };
    }),
    countdown: { exam: papers[0]?.title, minutes_to_go: Math.round((startOf(0).getTime() - now.getTime()) / 60_000) },
  };
}
