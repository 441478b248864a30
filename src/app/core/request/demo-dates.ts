import { RpcReply } from './request-error';

const DATE = /^\d{4}-\d{2}-\d{2}(?=$|[ T])/;

/** Dates of a person's life do not move with the school's calendar. */
const LASTING = /birth|dob|admission|joined/i;

const DAY = 86_400_000;

/** A Monday, from which the days are counted. */
const FIRST_DAY = Date.UTC(1970, 0, 5);

/** Moves the dates of a demo answer to the present, so that the demo school is always in the middle of its year. */
export function shiftDemoDates(reply: RpcReply, now = new Date()): RpcReply {
  if (!reply.written) return reply;
  const today = dayOf(Date.UTC(now.getFullYear(), now.getMonth(), now.getDate()));
  const written = dayOf(Date.parse(reply.written));
  // The timetable runs over two weeks, so that an odd shift would swap them.
  const step = reply.movesBy === 'day' ? 1 : 14;
  const shift = Math.floor((today - written) / step) * step;
  const move = (day: number) =>
    reply.movesBy === 'school day' ? addSchoolDays(today, schoolDays(day) - schoolDays(written)) : day + shift;
  return shifted(reply, (date) => textOf(move(dayOf(Date.parse(date))))) as RpcReply;
}

function shifted(value: unknown, move: (date: string) => string, name = ''): unknown {
  if (typeof value === 'string') return DATE.test(value) && !LASTING.test(name) ? value.replace(DATE, move) : value;
  if (Array.isArray(value)) return value.map((member) => shifted(member, move, name));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, shifted(member, move, key)]));
}

const dayOf = (time: number) => (time - FIRST_DAY) / DAY;

const textOf = (day: number) => new Date(FIRST_DAY + day * DAY).toISOString().slice(0, 10);

/** Mondays to Fridays up to a day; a weekend counts as the Friday before it. */
function schoolDays(day: number): number {
  const week = Math.floor(day / 7);
  return week * 5 + Math.min(day - week * 7, 4);
}

/** The demo's "today" is a school day at the weekend too. */
function addSchoolDays(today: number, days: number): number {
  if (!days) return today;
  const count = schoolDays(today) + days;
  return count + Math.floor(count / 5) * 2;
}
