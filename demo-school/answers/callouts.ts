/*
 * Lets staff call for a colleague, answer such a call, and look back over past ones. A callout
 * starts with attendingId null, and the first colleague to attend fills it in; pushes tell those
 * on call about the new callout and its sender about the answer. The lists and the badge read the
 * last six hours through recentOf, while the export and the overview read a range of days through
 * within. All of them share the list from calloutsOf, which is kept oldest first by adding at the
 * end.
 */
import type { Account } from '../accounts.ts';
import { csvFile } from '../csv.ts';
import { addDays, atTime, dateFromText, dateText, dayNumber, timeText } from '../dates.ts';
import { sendPush } from '../push.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, fullName, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type Params } from './answer.ts';
import { checkReport } from './report-rights.ts';

/**
 * attendingId is null for as long as nobody has said that they are coming.
 */
interface Callout {
  id: string;
  created: Date;
  fromId: string;
  attendingId: string | null;
  /** Somebody has seen it, though perhaps nobody comes. */
  acknowledged?: boolean;
  message: string;
}

const REASONS = [
  'A learner refuses to leave the room.',
  'First aid is needed: a nosebleed that does not stop.',
  'Two learners are arguing in the corridor.',
  'A learner is upset and needs somebody to talk to.',
  'A learner has walked out of the lesson.',
];
/**
 * Today is one of these days, so the usual range starts 13 days ago.
 */
const OVERVIEW_DAYS = 14;

/** Four weeks of callouts, the oldest first; the last of this morning still waits for somebody. */
const calloutsOf = ownRecords('callouts', (school, random) => {
  // The first employee stands apart, the next four answer calls, and the rest of the fourteen send
  // them.
  const [teacher, ...others] = school.employees.slice(0, 14);
  const onCall = others.slice(0, 4);
  const callers = others.slice(4);
  const made: Callout[] = [];
  // Passing undefined draws somebody at random, while null is kept and means that nobody came.
  const add = (created: Date, from = random.pick(callers), attendingId: string | null = random.pick(onCall).id) => {
    const message = `${helpIn(from.id, school)}\n${REASONS[made.length % REASONS.length]}`;
    made.push({ id: nextId(made), created, fromId: from.id, attendingId, message });
  };
  // Counts down to yesterday, which keeps the list oldest first; today's callouts are added after
  // it.
  for (let age = 28; age > 0; age--) {
    const day = addDays(school.now(), -age);
    // Sunday is 0 and Saturday 6, so both leave 0 here and get no callouts.
    const times = day.getDay() % 6 ? ['09:20', '10:05', '11:40', '12:25', '14:10'] : [];
    // Each time is used with a chance of 0.55, and about one callout in five stays unanswered.
    for (const time of times.filter(() => random.chance(0.55)))
      add(atTime(day, time), undefined, random.chance(0.2) ? null : undefined);
  }
  // Today's callouts are placed by minutes before now, from 128 down to 3, so they stay recent at
  // any hour. The last must remain unanswered, because the request for EmployeeCalloutAttending in
  // files uses it.
  const ago = (minutes: number) => new Date(school.now().getTime() - minutes * 60_000);
  add(ago(128), teacher);
  add(ago(97));
  add(ago(75), callers[0], null);
  made.at(-1)!.acknowledged = true;
  add(ago(54), undefined, teacher.id);
  add(ago(31), teacher);
  add(ago(3), undefined, null);
  return made;
});

/** Calls for a colleague to come. The lists hold those of the last six hours. */
export const callouts: Area = {
  answers: {
    'Quorvel.EmployeeCallouts': (_, school, { account }) => {
      const id = staffId(account);
      // recentOf gives a new list, so turning it round leaves the held one in its order.
      const recent = recentOf(school).reverse();
      return {
        sent: recent.filter(({ fromId }) => fromId === id).map(recordOf),
        ...(isOnCall(account) && { received: recent.filter(({ fromId }) => fromId !== id).map(recordOf) }),
      };
    },
    'Quorvel.EmployeeCalloutCreate': ({ message, learner_ids }, school, { account }) => {
      const fromId = staffId(account);
      // Without a message nothing is sent or stored: the reply is a text to start from, with the
      // sender's room and, on a second line, the names of the learners. Unknown learners are
      // skipped.
      if (message === undefined) {
        const learners = (idsOf(learner_ids) ?? []).flatMap((id) => findById(school.learners, id) ?? []);
        return { message: [helpIn(fromId, school), learners.map(fullName).join(', ')].filter(Boolean).join('\n') };
      }
      if (!textOf(message).trim()) throw new Refusal('Please say where help is needed.');
      const all = calloutsOf(school);
      const id = nextId(all);
      all.push({ id, created: school.now(), fromId, attendingId: null, message: textOf(message) });
      // The push goes to the accounts on call, except the one that sent the callout.
      const specifics = { callout_id: id, sender_name: nameOf(fromId, school), sound: true };
      const push = { type: 'employeecallout.new', title: 'Help is needed.', body: textOf(message), specifics };
      sendPush(push, (other) => other !== account && isOnCall(other), school);
      return {};
    },
    'Quorvel.EmployeeCalloutAttending': ({ id }, school, { account }) => {
      const callout = findById(calloutsOf(school), id);
      if (!callout) throw new Refusal('This callout is no longer there.');
      // The first to answer keeps the callout; a second answer is refused, even from the same
      // person.
      if (callout.attendingId) throw new Refusal('A colleague is on the way already.');
      callout.attendingId = staffId(account);
      const push = {
        type: 'employeecallout.attending',
        title: 'Callout',
        body: `${nameOf(account.personId, school)} is coming.`,
      };
      sendPush(push, (other) => other.types.includes('employee') && other.personId === callout.fromId, school);
      return {};
    },
    'Quorvel.EmployeeCalloutsExport': (params, school, { account }) => {
      // Called for its refusal alone; the id is not needed.
      staffId(account);
      const rows = within(rangeOf(params, school), school).map((callout) => [
        recordOf(callout).created,
        nameOf(callout.fromId, school),
        nameOf(callout.attendingId, school),
        callout.message,
      ]);
      return { result: csvFile('callouts.csv', [['Time', 'Sent by', 'Attended by', 'Message'], ...rows]) };
    },
    'Quorvel.EmployeeCalloutOverview': (params, school, { account }) => {
      checkReport(account, 'employeecalloutoverview');
      return overviewOf(rangeOf(params, school), school);
    },
  },
  badges: (school, account) => {
    if (!account.types.includes('employee')) return {};
    // Leaves out callouts that are answered, acknowledged or the person's own. Of those made for
    // this morning, the one from 75 minutes ago is acknowledged and does not count, while the one
    // from 3 minutes ago does. Staff who are not on call get 0.
    const waiting = recentOf(school).filter(
      ({ fromId, attendingId, acknowledged }) => !attendingId && !acknowledged && fromId !== account.personId,
    );
    return { employeecallout: { new: isOnCall(account) ? waiting.length : 0 } };
  },
  files: (school) => [
    { method: 'Quorvel.EmployeeCallouts' },
    { method: 'Quorvel.EmployeeCalloutsExport' },
    { method: 'Quorvel.EmployeeCalloutOverview' },
    { method: 'Quorvel.EmployeeCalloutCreate' },
    { method: 'Quorvel.EmployeeCalloutAttending', params: { id: calloutsOf(school).at(-1)!.id } },
  ],
};

/**
 * Checks and fetches in one step: whoever needs the id has thereby been found to be staff.
 */
function staffId({ types, personId }: Account): string {
  if (!types.includes('employee')) throw new Refusal('Callouts are for staff.');
  return personId;
}

/** The parent who works at the school can call for help, and is not called. */
function isOnCall({ types }: Account): boolean {
  return types.includes('employee') && !types.includes('parent');
}

function helpIn(employeeId: string, school: School): string {
  return `Please come to ${findById(school.rooms, findById(school.employees, employeeId)!.roomId)!.name}.`;
}

function nameOf(employeeId: string | null, school: School): string {
  const employee = findById(school.employees, employeeId);
  return employee ? fullName(employee) : '';
}

/**
 * A callout exactly six hours old is already out.
 */
function recentOf(school: School): Callout[] {
  const since = school.now().getTime() - 6 * 60 * 60_000;
  return calloutsOf(school).filter(({ created }) => created.getTime() > since);
}

/**
 * Somebody coming implies that the callout was seen, so attendingId alone is enough for
 * acknowledged to be true.
 */
function recordOf({ id, created, fromId, attendingId, acknowledged, message }: Callout) {
  return {
    id,
    created: `${dateText(created)} ${timeText(created)}:00`,
    from_employee_id: fromId,
    attending_employee_id: attendingId,
    acknowledged: acknowledged || !!attendingId,
    message,
  };
}

function rangeOf({ from_date, until_date }: Params, school: School): [string, string] {
  return [
    textOf(from_date) || dateText(addDays(school.now(), 1 - OVERVIEW_DAYS)),
    textOf(until_date) || dateText(school.now()),
  ];
}

/**
 * Both ends count. The dates are compared as text, which holds as long as dateText writes year,
 * month and day in that order and at a fixed width.
 */
function within([from, until]: [string, string], school: School): Callout[] {
  return calloutsOf(school).filter(({ created }) => dateText(created) >= from && dateText(created) <= until);
}

function overviewOf([from, until]: [string, string], school: School): object {
  const all = within([from, until], school);
  const count = (some: Callout[]) => ({
    callouts: some.length,
    responses: some.filter((one) => one.attendingId).length,
  });
  // Both ends count, so a range of a single day has length 1. If until lies before from, the
  // length is 0 or less and the list of days is empty.
  const length = dayNumber(dateFromText(until)) - dayNumber(dateFromText(from)) + 1;
  const dates = Array.from({ length }, (_, day) => dateText(addDays(dateFromText(from), day)));
  // Staff without a callout are left out and the busiest come first; equal ones keep the school's
  // order. Unanswered callouts match no employee, so they add to no responder.
  const ranked = (key: 'fromId' | 'attendingId') =>
    school.employees
      .map(({ id }) => ({ id, own: all.filter((callout) => callout[key] === id) }))
      .filter(({ own }) => own.length)
      .sort((one, other) => other.own.length - one.own.length);
  // A day without callouts still gets its line, with zeros.
  return {
    from,
    until,
    days: dates.map((date) => ({ date, ...count(all.filter(({ created }) => dateText(created) === date)) })),
    callers: ranked('fromId').map(({ id, own }) => ({ employee_id: Number(id), ...count(own) })),
    responders: ranked('attendingId').map(({ id, own }) => ({ employee_id: Number(id), responded: own.length })),
  };
}
