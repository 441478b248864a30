import type { Report } from '../../static/render/report.ts';
import { findById, fullName, type School } from '../school.ts';
import { type Span, daysAgo, lowMoodHistoryOf, messageHistoryOf, schoolYears, seriesOf, terms } from './records.ts';

const average = (values: unknown[]) => values.reduce<number>((sum, value) => sum + Number(value), 0) / values.length;

const pastoralReport = (name: string) =>
  `${name} has settled well this term and checks in on most school days. Wellbeing scores have stayed high, and ` +
  `friendships and family are a clear source of strength. Mood has dipped twice: in October, after a falling-out with ` +
  `a friend that was soon mended, and this week, with worry about a maths test and too little sleep. Both times ${name} ` +
  `asked for help straight away, which is a real credit. We have made a revision plan together and will meet again on ` +
  `Wednesday. A calm, regular bedtime would be the best support from home.`;

/** What the sample report page shows: the report of the demo's own learner. */
export function sampleReport(school: School): Report {
  const learner = findById(school.learners, school.accounts.find(({ username }) => username === 'learner')!.personId)!;
  const [term, lastTerm] = terms.map(({ date_from, date_to }): Span => [date_from, date_to]);
  const selected = seriesOf('selected', term);
  return {
    id: Number(learner.id),
    name: fullName(learner),
    form: findById(school.forms, learner.formId)!.name,
    yearGroup: findById(school.years, learner.yearId)!.name,
    avatar: {
      background: 'circle',
      skincolor: 'ae5d29',
      hairstyle: 'shorthaircurly',
      haircolor: '3b2a24_281b17_1c1310',
      fabriccolor: '6689ff',
      backgroundcolor: 'ffd6a6',
      mouth: 'default',
      eyes: 'default',
      eyebrows: 'default',
      facialhair: 'none',
      glasses: 'none',
      glassopacity: '0',
      accessories: 'none',
      clothes: 'hoodie',
    },
    gauges: { mood: 20, wellbeing: 100 },
    emotion: 'Anxious',
    tarvid: 45,
    lastLogin: daysAgo(0),
    lastWeeks: {
      logins: 24,
      mood: average(selected.moods!.slice(-6).map(({ avg_mood }) => avg_mood)),
      wellbeing: average(selected.wellbeing!.slice(-6).map(({ percent }) => percent)),
      checkIns: 2,
      checkInRequests: 1,
    },
    pastoralReport: pastoralReport(learner.forename),
    values: ['Courage', 'Family', 'Kindness', 'Music'],
    goals: [
      {
        title: 'Health & Wellbeing',
        goals: [
          {
            name: 'Phone off by nine on school nights',
            from: daysAgo(35),
            to: daysAgo(-39),
            status: 1,
            progress: 42.5,
          },
          { name: 'Run five kilometres', from: daysAgo(63), to: daysAgo(16), status: 2 },
        ],
      },
      {
        title: 'Ambition',
        goals: [
          { name: 'Move up a grade in maths', from: daysAgo(56), to: daysAgo(-95), status: 1, progress: 66.67 },
          { name: 'Audition for the spring concert', from: daysAgo(-7), to: daysAgo(-67), status: 0 },
        ],
      },
      {
        title: 'Connection',
        goals: [{ name: 'Help a new pupil settle in', from: daysAgo(63), to: daysAgo(24), status: 2 }],
      },
    ],
    schoolYears,
    terms,
    series: [selected, seriesOf('previous', lastTerm)],
    messageHistory: messageHistoryOf(term, school),
    lowMoodHistory: lowMoodHistoryOf(term),
  };
}
