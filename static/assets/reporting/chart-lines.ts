import { niceDate } from '../shared/dates.ts';
import { type Series, listOf } from '../shared/replies.ts';

export interface Line {
  className: string;
  /** On the mood scale, 1 to 5; null is a gap. */
  data: (number | null)[];
}

const PERIODS = ['selected', 'previous'];

/** The chart's labels and lines: the chosen period, the previous one, then the comparisons. Null for half a reply. */
export function linesOf(reply: Series[] | null): { labels: string[]; series: Line[] } | null {
  const records = listOf(reply).filter(({ key }) => typeof key === 'string');
  const weeks = records[0]?.moods;
  if (!Array.isArray(weeks)) return null;

  const linesFor = ({ key, moods, wellbeing }: Series): Line[] =>
    Object.entries({
      mood: (week: number) => Number(moods?.[week]?.avg_mood) || null,
      wellbeing: (week: number) => {
        const percent = Number(wellbeing?.[week]?.percent);
        return percent ? 1 + (4 * percent) / 100 : null;
      },
    })
      .filter(([kind]) => PERIODS.includes(key) || key.includes(kind))
      .map(([kind, valueAt]) => ({
        className: key.includes(kind) ? `series-${key}` : `series-${key}-${kind}`,
        data: weeks.map((_, week) => valueAt(week)),
      }));

  const periods = PERIODS.flatMap((period) => records.filter(({ key }) => key === period));
  return {
    labels: weeks.map((week) => niceDate(week?.start_date).slice(0, 5)),
    series: [...periods, ...records.filter((record) => !periods.includes(record))].flatMap(linesFor),
  };
}
