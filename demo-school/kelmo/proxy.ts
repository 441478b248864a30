import type { ServedPage } from '../answers/answer.ts';
import { type Span, lowMoodHistoryOf, messageHistoryOf, schoolYears, seriesOf, terms } from './records.ts';

function spanOfTerms(isWanted: (term: (typeof terms)[number]) => boolean): Span | null {
  const wanted = terms.filter(isWanted);
  return wanted.length ? [wanted.at(-1)!.date_from, wanted[0].date_to] : null;
}

/** The days of a period; `id` is a term's or a school year's, and `week` the picked one. */
function spanOf(period: string | null, id: unknown, week: (string | null)[]): Span | null {
  if (period === 'week') return week.every(Boolean) ? (week as Span) : null;
  return spanOfTerms((term) => (period === 'school_year' ? term.term_period_id : term.id) === Number(id));
}

/** Plays the wellbeing service's proxy for the sample report page. */
export const kelmoProxy: ServedPage = ({ body }, school) => {
  const form = new URLSearchParams(body);
  const data = (name: string) => form.get(`data[${name}]`);
  const [path, period] = [form.get('url') ?? '', data('period')];
  const current = period === 'school_year' ? schoolYears.at(-1)!.id : (data('term_id') ?? terms[0].id);
  const span = spanOf(period, current, [data('start_date'), data('end_date')]);
  const previous = spanOf(period, data('previous_period_id'), [data('previous_start_date'), data('previous_end_date')]);

  if (!span) return { status: 'error' };
  if (path.startsWith('users/messagehistory/')) return messageHistoryOf(span, school);
  if (path.startsWith('users/lowmoodhistory/')) return lowMoodHistoryOf(span);
  if (!path.startsWith('reports/wellbeing/')) return { status: 'error' };
  return [
    seriesOf('selected', span),
    ...(previous ? [seriesOf('previous', previous)] : []),
    ...form.getAll('data[comparisons][]').map((code) => seriesOf(code, span)),
  ];
};
