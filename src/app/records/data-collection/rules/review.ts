/*
 * Prepares submitted fields for comparison by marking gained and lost choices, and settles which
 * days the log covers. Marks are written on copies, so the fields passed in stay as they were.
 */
import { markTold } from '../../../core/faults/faults';
import { sameId } from '../../../core/utilities/same-id';
import { formats } from '../../../ui/dates/date-formats';
import { dayjs, readDate } from '../../../ui/dates/dates';
import { ReviewedItem, Submission, SubmissionField } from '../../services/data-collection-records';

const USUAL_DAYS = 30;

/** Marks what a multiple choice has gained and lost. */
export function processSubmissionFields(fields: Submission['fields']): Submission['fields'] {
  // A null field becomes an empty object, so later code can read its members.
  return Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [
      name,
      field?.type === 'id-lookup-array' ? withMarks(field) : (field ?? {}),
    ]),
  );
}

function withMarks(field: SubmissionField): SubmissionField {
  const [before, after] = [itemsOf(field.original), itemsOf(field.new)];
  // The page leads home without a word.
  if (before.some(({ id }) => id == null)) throw markTold(new Error('Expected id attribute on field'));
  const lacks = (items: ReviewedItem[], { id }: ReviewedItem) => !items.some((item) => sameId(item['id'], id));
  // With ids 2 and 1 before and 3 and 2 after, 1 is marked removed and 3 added.
  return {
    ...field,
    original: before.map((item) => ({ ...item, removed: lacks(after, item) })),
    new: after.map((item) => ({ ...item, added: lacks(before, item) })),
  };
}

export function itemsOf(value: unknown): ReviewedItem[] {
  // Null entries must go, since withMarks destructures `id` from each item.
  return Array.isArray(value) ? value.filter(Boolean) : [];
}

/** The log's days from those of the address: the last thirty where they make no sense. */
export function getDateParams(
  { dateFrom, dateTo }: { dateFrom?: string; dateTo?: string },
  now = dayjs(),
): { dateFrom: string; dateTo: string } {
  // Gives no day for a text that cannot be read or lies after `now`, so the callers' defaults
  // apply.
  const past = (text?: string) => {
    const day = readDate(text, formats.apiDate);
    return day && !day.isAfter(now) ? day : null;
  };
  const from = past(dateFrom) ?? now.subtract(USUAL_DAYS, 'day');
  const to = past(dateTo);
  // Compared by day, because a default start carries the time of `now` and would seem later than
  // an end on the same date.
  return {
    dateFrom: from.format(formats.apiDate),
    dateTo: (to && !to.isBefore(from, 'day') ? to : now).format(formats.apiDate),
  };
}
