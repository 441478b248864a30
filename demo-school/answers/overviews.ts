/*
 * Answers overviews of behaviour, achievement and attendance, as grouped figures, as a CSV file or
 * both. answerOf turns an Overview into an answer: it checks the caller's right to the report,
 * picks the learners, collects their entries and keeps those within the dates. The Overview then
 * says how to read a learner's entries, how to present the groups and which value the file adds
 * up. Both outputs come from the same entries, so they cover the same learners and days.
 */
import { csvFile } from '../csv.ts';
import { addDays, dateText } from '../dates.ts';
import { fullName, type Learner, type School } from '../school.ts';
import { idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';
import { statutoryDaysOf } from './attendance.ts';
import { recordsOf, type Kind } from './behaviour-records.ts';
import { gather, groupsOf, learnersFor, type Dated } from './overview-groups.ts';
import { checkReport } from './report-rights.ts';

/**
 * What sets one kind of overview apart from another. The type T ties the three together: grouped
 * and column get just the entries that entriesOf made.
 */
interface Overview<T extends Dated> {
  entriesOf(learner: Learner, filter: Params, school: School): T[];
  grouped(entries: T[], by: string[], params: Params, school: School): object;
  /** The exported file's last column. */
  column: [title: string, valueOf: (entry: T) => number];
}

const sum = <T>(entries: T[], valueOf: (entry: T) => number) => entries.reduce((all, one) => all + valueOf(one), 0);

function pointsOverview(kind: Kind): Overview<Dated & { points: number }> {
  return {
    entriesOf: (learner, filter, school) => {
      // Passes a record if one of its ids is among those asked for, and lets an id pass when the
      // filter does not name the key. Ids are numbers here but text in the filter, hence String.
      const lets = (key: string, ids: number[]) => ids.some((id) => idsOf(filter[key])?.includes(String(id)) ?? true);
      return recordsOf(kind, learner.id, school)
        .filter(({ type_ids }) => lets('type_ids', type_ids))
        .filter(({ recorded }) => lets('recorded_by_employee_ids', [recorded.employee_id]))
        .filter(({ recorded }) => lets('involved_employee_ids', [recorded.employee_id]))
        .map(({ date, points }) => ({ learner, date, points }));
    },
    // Time and something else make lines; anything else makes bars.
    grouped: (entries, by, { points }, school) => {
      // The points parameter decides between adding up points and counting records: two records of
      // 3 and 1 points give 4 or 2.
      const countOf = (members: typeof entries) => (points ? sum(members, (one) => one.points) : members.length);
      const time: string[] = by.filter((name) => name === 'week' || name === 'month');
      const others = by.filter((name) => !time.includes(name));
      // With time and something else, each group becomes a line, so time is left out of the
      // grouping here and comes back as the axis below.
      const groups = groupsOf(entries, others.length && time.length ? others : by, school);
      if (!others.length || !time.length) {
        return { grouped: groups.map(({ label, members }) => ({ label, count: countOf(members) })) };
      }
      // Taken from all entries, so that every line has the same axis, in order of time.
      const labels = groupsOf(entries, time, school).map(({ label }) => label);
      const datasets = groups.map(({ label, members }) => {
        const periods = groupsOf(members, time, school);
        // A period in which the group has no entry counts as 0, which keeps the values in step
        // with the labels. If a group has 2 records in the first week and 1 in the third, its line
        // is 2, 0, 1.
        return { label, data: labels.map((at) => countOf(periods.find((one) => one.label === at)?.members ?? [])) };
      });
      return { line_graph: { labels, datasets } };
    },
    column: ['Points', ({ points }) => points],
  };
}

const statutoryOverview: Overview<Dated & { absent: number }> = {
  entriesOf: (learner, _, school) => statutoryDaysOf(learner, school).map((day) => ({ learner, ...day })),
  grouped: (entries, by, _, school) => ({
    grouped: groupsOf(entries, by, school).map(({ label, members }) => {
      // Each day has two sessions. Ten days with 3 sessions missed give 20 possible, 17 present
      // and '85.0' percent. A group has at least one member, so the division is never by zero.
      const total_possible = 2 * members.length;
      const absent = sum(members, (day) => day.absent);
      const present = total_possible - absent;
      const present_percent = ((100 * present) / total_possible).toFixed(1);
      return { label, present, absent, missing: 0, total_possible, present_percent };
    }),
  }),
  column: ['Sessions missed', ({ absent }) => absent],
};

function answerOf<T extends Dated>(id: string, filename: string, { entriesOf, grouped, column }: Overview<T>): Answer {
  return (params, school, { account }) => {
    const by = idsOf(params['group_by']) ?? [];
    // Comes before any records are read, and throws to stop the answer if the account may not see
    // the report grouped this way.
    checkReport(account, id, by);
    const filter = (params['filter'] ?? {}) as Params;
    // Both end dates are included. They are compared as text, which works as long as year, month
    // and day stand in that order with leading zeros.
    const entries = learnersFor(filter, school)
      .flatMap((learner) => entriesOf(learner, filter, school))
      .filter(({ date }) => date >= textOf(filter['from_date']) && date <= textOf(filter['until_date']));
    // Spreading false adds nothing, so a call without group_by gets no figures, and the file is
    // made only when csv is exactly true.
    return {
      ...(by.length > 0 && grouped(entries, by, params, school)),
      ...(params['csv'] === true && { download: fileOf(filename, entries, column) }),
    };
  };
}

/** A line for each learner. */
function fileOf<T extends Dated>(filename: string, entries: T[], [title, valueOf]: Overview<T>['column']) {
  // Groups by the learner object itself, so two learners of the same name keep separate rows. A
  // learner without entries in the period gets no row.
  const rows = [...gather(entries, ({ learner }) => learner)].map(([learner, own]) => [
    fullName(learner),
    sum(own, valueOf),
  ]);
  return csvFile(filename, [['Learner', title], ...rows]);
}

/** Behaviour, achievement and attendance, counted by groups from the learners' own records. */
export const overviews: Area = {
  answers: {
    'Quorvel.BehaviourIncidentOverview': answerOf('behaviouroverview', 'behaviour.csv', pointsOverview('behaviour')),
    'Quorvel.BehaviourAchievementOverview': answerOf(
      'achievementoverview',
      'achievement.csv',
      pointsOverview('achievement'),
    ),
    'Quorvel.AttendanceStatutoryOverview': answerOf('attendancestatutoryoverview', 'attendance.csv', statutoryOverview),
  },
  // One file serves both Update and the export.
  files: (school) => {
    // Covers the last 30 days up to today, so the examples move along with the school's clock.
    const filter = { from_date: dateText(addDays(school.now(), -30)), until_date: dateText(school.now()) };
    const by = (...group_by: string[]) => ({ filter, group_by, csv: true, points: true });
    return [
      { method: 'Quorvel.BehaviourIncidentOverview', params: by('week', 'year_group') },
      { method: 'Quorvel.BehaviourAchievementOverview', params: by('year_group') },
      { method: 'Quorvel.AttendanceStatutoryOverview', params: by('form_group') },
    ];
  },
};
