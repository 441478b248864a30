import { formats } from '../date-formats';
import { readDate } from '../dates';

export interface RangeBounds {
  minFrom: string | null;
  maxFrom: string;
  minTo: string | null;
  maxTo: string;
}

/** What each end of a range may be, given the other: none after today, and at most `maxDays` with both ends counted. */
export function rangeBounds(
  from: string | null,
  to: string | null,
  maxDays: number | null | undefined,
  today: string,
): RangeBounds {
  const limit = from && maxDays ? moved(from, maxDays - 1) : today;
  return {
    minFrom: to && maxDays ? moved(to, 1 - maxDays) : null,
    maxFrom: to ?? today,
    minTo: from,
    maxTo: limit < today ? limit : today,
  };
}

function moved(date: string, days: number): string {
  return readDate(date, formats.apiDate)!.add(days, 'day').format(formats.apiDate);
}
