/*
 * Finds the term running on a day and the term before another, comparing start dates as YYYY-MM-DD
 * text, whose alphabetical order is the order of time.
 */
import { dateText } from '../shared/dates.ts';
import type { Term } from '../shared/replies.ts';

type Dated = Pick<Term, 'id' | 'date_from'>;

/**
 * `toSorted` works on a copy, so the caller's list keeps its order; an empty list gives undefined.
 */
const latest = (terms: Dated[]): Dated | undefined =>
  terms.toSorted((one, other) => other.date_from.localeCompare(one.date_from))[0];

/**
 * End dates play no part: a term counts as running until a later one has started.
 */
export const runningTerm = (terms: Dated[], now: Date) =>
  latest(terms.filter(({ date_from }) => date_from <= dateText(now)));

export const termBefore = (terms: Dated[], reference: Dated | undefined) =>
  reference && latest(terms.filter(({ date_from }) => date_from < reference.date_from));
