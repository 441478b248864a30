import { RpcReply } from './request-error';

const DATE = /^\d{4}-\d{2}-\d{2}(?=$|[ T])/;

/** Dates of a person's life do not move with the school's calendar. */
const LASTING = /birth|dob|admission|joined/i;

const DAY = 86_400_000;

/** Moves the dates of a demo answer to the present, so that the demo school is always in the middle of its year. */
export function shiftDemoDates(reply: RpcReply, now = new Date()): RpcReply {
  if (!reply.written) return reply;
  const today = Date.UTC(now.getFullYear(), now.getMonth(), now.getDate());
  // The timetable runs over two weeks, so that an odd shift would swap them.
  const step = reply.movesDaily ? DAY : 14 * DAY;
  return shifted(reply, Math.floor((today - Date.parse(reply.written)) / step) * step) as RpcReply;
}

function shifted(value: unknown, by: number, name = ''): unknown {
  if (typeof value === 'string') return DATE.test(value) && !LASTING.test(name) ? value.replace(DATE, move(by)) : value;
  if (Array.isArray(value)) return value.map((member) => shifted(member, by, name));
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, shifted(member, by, key)]));
}

function move(by: number): (date: string) => string {
  return (date) => new Date(Date.parse(date) + by).toISOString().slice(0, 10);
}
