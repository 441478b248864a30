import type { LowMoodHistory, MessageHistory, Series, Term } from '../../static/assets/shared/replies.ts';
import { WRITTEN, addDays, dateFromText, dateText, dayNumber } from '../dates.ts';
import { Random } from '../random.ts';
import { fullName, type School } from '../school.ts';

/** First and last day, as "YYYY-MM-DD". */
export type Span = [from: string, to: string];

export const schoolYears = [
  { id: 1, name: '2024/25' },
  { id: 2, name: '2025/26' },
  { id: 3, name: '2026/27' },
];

const TERM_DAYS: [year: number, ...Span][] = [
  [1, '2024-09-02', '2024-12-20'],
  [1, '2025-01-06', '2025-04-04'],
  [1, '2025-04-21', '2025-07-18'],
  [2, '2025-09-01', '2025-12-19'],
  [2, '2026-01-05', '2026-03-27'],
  [2, '2026-04-13', '2026-07-17'],
  [3, '2026-09-07', '2026-12-18'],
];

/** The newest first. */
export const terms: Term[] = TERM_DAYS.map(([term_period_id, date_from, date_to], index) => {
  const stamp = `${date_from}T08:00:00.000000Z`;
  return { id: 11 + index, term_period_id, date_from, date_to, created_at: stamp, updated_at: stamp };
}).reverse();

export const daysAgo = (days: number) => dateText(addDays(dateFromText(WRITTEN), -days));

/** The weeks of a span up to the demo's day. A week has the same figures in whichever span it is asked for. */
export function seriesOf(key: string, [from, to]: Span): Series {
  const isGroup = key.includes('-');
  const series = { key, moods: [], wellbeing: [] } as Required<Series>;
  for (let day = dateFromText(from); dateText(day) <= to && dateText(day) <= WRITTEN; day = addDays(day, 7)) {
    const random = new Random(dayNumber(day) * (isGroup ? key.length : 1));
    const isHoliday = !terms.some((term) => term.date_from <= dateText(day) && dateText(day) <= term.date_to);
    const isLow = !isGroup && dateText(day) === WRITTEN;
    const mood = isLow ? 1 : random.between(isGroup ? 33 : 26, isGroup ? 39 : 42) / 10;
    const percent = isLow ? 100 : random.between(isGroup ? 62 : 68, isGroup ? 74 : 96);
    series.moods.push({ start_date: dateText(day), avg_mood: isHoliday ? 0 : mood });
    series.wellbeing.push({ percent: isHoliday ? 0 : percent });
  }
  return series;
}

const within = ([from, to]: Span, stamp: string) => from <= stamp.slice(0, 10) && stamp.slice(0, 10) <= to;

export function messageHistoryOf(span: Span, { employees }: School): Required<MessageHistory> {
  const teacher_name = fullName(employees[0]);
  const messages = [
    {
      created_at: `${daysAgo(0)} 08:31:00`,
      notes: 'I am worried about the maths test on Thursday. Can I talk to someone?',
    },
    {
      created_at: `${daysAgo(26)} 15:42:00`,
      notes: 'I fell out with a friend at lunch and I do not know how to fix it.',
    },
    { created_at: `${daysAgo(158)} 12:50:00`, notes: 'Is there somewhere quiet to revise at lunchtime?' },
  ];
  const checkIns = [
    {
      created_at: `${daysAgo(0)} 10:55:00`,
      teacher_name,
      notes: 'Made a revision plan together. Will meet again on Wednesday.',
    },
    { created_at: `${daysAgo(0)} 08:32:00` },
    { created_at: `${daysAgo(25)} 08:50:00`, teacher_name, notes: 'Talked it through. The two have made up.' },
  ];
  return {
    status: 'success',
    messages: messages.filter(({ created_at }) => within(span, created_at)),
    check_ins: checkIns.filter(({ created_at }) => within(span, created_at)),
  };
}

export function lowMoodHistoryOf(span: Span): LowMoodHistory {
  const moods = [
    {
      log_date: `${daysAgo(0)} 08:25:00`,
      emotion: 'Anxious',
      emotion_context: 'Overwhelmed',
      attributors: ['Schoolwork', 'Sleep'],
    },
    { log_date: `${daysAgo(26)} 13:20:00`, emotion: 'Sad', attributors: ['Friends'] },
    { log_date: `${daysAgo(161)} 08:40:00` },
  ];
  return { status: 'success', moods: moods.filter(({ log_date }) => within(span, log_date)) };
}
