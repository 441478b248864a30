/*
 * Shows a person the school's calendar together with their own entries, and lets them add and
 * delete entries of their own. calendarOf lays out PLANS around today when the list is built, and
 * the answers then work on that one list. An entry's owner decides everything: without one it is
 * shown to everybody and cannot be deleted here, with one it is shown to that person alone.
 */
import { personOf } from '../accounts.ts';
import { addDays, dateText } from '../dates.ts';
import { ownRecords } from '../records.ts';
import type { Person } from '../school.ts';
import { Refusal, textOf, type Area } from './answer.ts';
import { learnersFor } from './learners.ts';
import { namedPerson } from './named-person.ts';

interface Entry {
  event_id: number;
  description: string;
  start_date: string;
  end_date: string;
  all_day_event: boolean;
  notes?: string;
  source: string;
  /** Whose own it is; the others are the whole school's. */
  owner?: Person;
}

/** Days count from today; an entry without times lasts for whole days. */
const PLANS: [description: string, source: string, day: number, lasts: number | [string, string], notes?: string][] = [
  ['Book fair', 'SIMS', -1, 3, 'In the library at every break.\nCards and cash are taken.'],
  ['Whole-school assembly', 'SIMS', 0, ['08:50', '09:20']],
  ['Netball against Hill Park', 'Fixtures', 0, ['15:45', '17:00'], 'At home, on the top courts.'],
  ['Town library: author visit', 'Other', 2, ['16:30', '17:30']],
  ['School photographs', 'SIMS', 7, 1, 'Full uniform, please.'],
  ['Geography field trip', 'SIMS', 14, 4, 'The coach leaves at 8:00.\nBring boots and a packed lunch.'],
  ['County cross-country', 'Other', 22, ['10:00', '14:00']],
  ['Concert', 'SIMS', 31, ['18:30', '20:30']],
  ['Open evening', 'SIMS', -12, ['17:00', '20:00']],
  ['Return library books', 'Quorvel', 0, ['12:30', '12:45']],
  ['Dentist', 'Quorvel', 3, ['16:00', '16:30']],
];

/**
 * Plans from Quorvel are personal and are made once for each of the two owners, so the 11 plans
 * give 13 entries. Ids are given after that doubling, as otherwise both copies would share one.
 */
export const calendarOf = ownRecords('calendar', (school): Entry[] => {
  const dayOf = (days: number) => dateText(addDays(school.now(), days));
  const owners = [school.employees[0], school.learners[0]];
  return PLANS.flatMap(([description, source, day, lasts, notes]) => {
    // The first day counts, hence the - 1: the book fair starts yesterday, lasts 3 days and ends
    // tomorrow (-1 + 3 - 1 = 1) at 23:59. Its start has no time, while entries with times carry
    // one at both ends.
    const span =
      typeof lasts === 'number'
        ? { all_day_event: true, start_date: dayOf(day), end_date: `${dayOf(day + lasts - 1)} 23:59:00` }
        : {
            all_day_event: false,
            start_date: `${dayOf(day)} ${lasts[0]}:00`,
            end_date: `${dayOf(day)} ${lasts[1]}:00`,
          };
    const entry = { description, source, notes, ...span };
    return source === 'Quorvel' ? owners.map((owner) => ({ ...entry, owner })) : [entry];
  }).map((entry, index) => ({ ...entry, event_id: index + 1 }));
});

/** The school's calendar, and what each person has added to it. */
export const calendar: Area = {
  answers: {
    'Quorvel.Calendar': (params, school, { account }) => {
      const person = namedPerson(params, school, account);
      const own = calendarOf(school).filter(({ owner }) => !owner || owner === person);
      // Blanks the owner, so that the whole person is not handed out with the entry.
      return { calendar: own.map((entry) => ({ ...entry, owner: undefined })) };
    },
    'Quorvel.CalendarEventCreate': (params, school, { account }) => {
      const entries = calendarOf(school);
      // One above the highest id, not the length, because deletions leave gaps. The 0 makes the
      // first id 1 when the list is empty.
      const event_id = Math.max(0, ...entries.map((entry) => entry.event_id)) + 1;
      entries.push({
        event_id,
        description: textOf(params['description']),
        start_date: textOf(params['start_date']),
        end_date: textOf(params['end_date']),
        all_day_event: params['all_day_event'] === true,
        source: 'Quorvel',
        owner: namedPerson(params, school, account),
      });
      return { event_id };
    },
    'Quorvel.CalendarEventDelete': ({ event_id }, school, { account }) => {
      const entries = calendarOf(school);
      const entry = entries.find((held) => held.event_id === Number(event_id));
      // Besides their own entries, people may delete those of any learner that learnersFor gives
      // them.
      const own: (Person | undefined)[] = [personOf(account, school), ...learnersFor(account, school)];
      // An entry of the school has no owner and is refused as if it did not exist.
      if (!entry?.owner || !own.includes(entry.owner)) throw new Refusal('There is no such entry.');
      entries.splice(entries.indexOf(entry), 1);
      return {};
    },
  },
  // The deletion takes the last entry, which must be a personal one: PLANS ends with one from
  // Quorvel, made last for the first learner.
  files: (school) => [
    { method: 'Quorvel.Calendar', movesBy: 'school day' },
    { method: 'Quorvel.CalendarEventCreate' },
    { method: 'Quorvel.CalendarEventDelete', params: { event_id: calendarOf(school).at(-1)!.event_id } },
  ],
};
