/*
 * Counts how often each chosen learner came to each club within a period, as a report or as a CSV
 * table. The clubs are first cut down to their sessions of the period, and both forms then count
 * from those same copies, so their figures agree.
 */
import { csvFile } from '../csv.ts';
import { addDays, dateText } from '../dates.ts';
import { fullName, type Learner, type School } from '../school.ts';
import { idsOf, textOf, type Area, type Params } from './answer.ts';
import { attendanceOf, clubTagsOf, clubsOf, type Club } from './club-records.ts';
import { checkReport } from './report-rights.ts';

const METHOD = 'Quorvel.ClubAttendanceOverview';

const yesOrNo = (holds: boolean) => (holds ? 'Yes' : 'No');

/** How often learners came to each club. */
export const clubOverview: Area = {
  answers: {
    [METHOD]: (params, school, { account }) => {
      // Comes first, so that an account without the right to this report is stopped before any
      // record is read.
      checkReport(account, 'clubattendanceoverview');
      const ids = new Set(idsOf(params['learner_ids']));
      // Rows follow the order of the school's list, not of the call, and ids that match nobody are
      // passed over.
      const learners = school.learners.filter(({ id }) => ids.has(id));
      const clubs = clubsWithin(params, school);
      const report = {
        clubs: clubs.map(({ id, name }) => ({ club_id: Number(id), club_name: name })),
        learners: learners.map((learner) => rowOf(learner, clubs)),
      };
      // The demo has one file for both formats.
      if (!school.address) return { ...report, ...fileOf(learners, clubs) };
      return params['report_format'] === 'csv' ? fileOf(learners, clubs) : report;
    },
  },
  files: (school) => {
    const learner_ids = school.learners.map(({ id }) => id);
    return [{ method: METHOD, params: { learner_ids, date_from: dateText(addDays(school.now(), -30)) } }];
  },
};

/** The clubs, with only their sessions of the period. */
function clubsWithin({ date_from, date_until }: Params, school: School): Club[] {
  // Dates written year first sort correctly as text. Without an end date the day is compared with
  // itself, which always holds, so the period stays open.
  const isWithin = (day: string) => day >= textOf(date_from) && day <= (textOf(date_until) || day);
  return clubsOf(school).map((club) => ({
    ...club,
    sessions: club.sessions.filter(({ start }) => isWithin(start.slice(0, 10))),
  }));
}

/** Null where no register of the period names the learner. */
function timesAt({ sessions }: Club, learnerId: string): number | null {
  // Zero differs from null: the learner was on a register but never came.
  const { possible, attended } = attendanceOf(learnerId, sessions);
  return possible.length ? attended.length : null;
}

function rowOf(learner: Learner, clubs: Club[]) {
  const { eal, pupil_premium, sen } = clubTagsOf(learner);
  // `place` matches `clubs` only because the filter directly follows the map. A club stays if a
  // register names the learner or the learner is a member now, so somebody who has left still
  // shows past visits. Counts of 3, null and 2 give a total of 5; without any club the total is
  // null.
  const club_attendance = clubs
    .map((club) => ({ club_id: Number(club.id), attended: timesAt(club, learner.id) }))
    .filter(({ attended }, place) => attended !== null || clubs[place].memberIds.includes(learner.id));
  return {
    student_id: Number(learner.id),
    eal: yesOrNo(eal),
    pupil_premium: yesOrNo(pupil_premium),
    sen,
    club_attendance,
    total: club_attendance.length ? club_attendance.reduce((sum, { attended }) => sum + (attended ?? 0), 0) : null,
  };
}

function fileOf(learners: Learner[], clubs: Club[]): object {
  // Unlike the report, the table has a column for every club, in the order of the heading, and
  // leaves null where there is no count.
  const lines = learners.map((learner) => {
    const { eal, pupil_premium, sen, total } = rowOf(learner, clubs);
    return [fullName(learner), eal, pupil_premium, sen, ...clubs.map((club) => timesAt(club, learner.id)), total];
  });
  const head = ['Learner', 'EAL', 'PP', 'SEN', ...clubs.map(({ name }) => name), 'Total'];
  return csvFile('club-attendance.csv', [head, ...lines]);
}
