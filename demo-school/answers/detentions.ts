/*
 * Keeps the school's detentions: it makes up a first set from a plan, lists them, opens one, and
 * lets sessions be added and their learners changed. All answers work on the list that
 * detentionsOf returns and alter it in place, so it must be the same list at each call for a
 * school. Ids are kept as text and sent out as numbers. Changes to the learners go through
 * toChange, which refuses sessions that are over.
 */
import { WRITTEN, addDays, dateText } from '../dates.ts';
import { nextId, ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type Params } from './answer.ts';

interface Detainee {
  id: string;
  incident_type: string;
  incident_date: string;
  employee_name: string;
  attended_code?: string;
  staff_comments?: string;
  reason_for_non_attendance?: string;
}

export interface Detention {
  id: string;
  date: string;
  start_time: string;
  end_time: string;
  description: string;
  location: string;
  capacity: number;
  read_only: boolean;
  students: Detainee[];
}

/**
 * The codes are what a detainee's attended_code holds; absent tells the kinds of staying away from
 * those of coming.
 */
export const attendanceTypes = [
  { code: 'ATT', description: 'Attended', absent: false },
  { code: 'LAT', description: 'Came late', absent: false },
  { code: 'NAT', description: 'Did not attend', absent: true },
  { code: 'ABS', description: 'Absent', absent: true },
];

/** By the ids of their types of behaviour. */
const REASONS: Record<string, string> = { 2: 'No homework', 3: 'Disturbing the lesson', 4: 'Unkind to somebody' };

/** Days from today, type, start, end, places, and learners. The first has room, the second is full, the last is over. */
const PLAN = [
  [0, 'After school', '15:30', '16:15', 12, 6],
  [1, 'Lunchtime', '12:45', '13:15', 4, 4],
  [1, 'Homework catch-up', '15:30', '16:30', 20, 5],
  [2, 'Lunchtime', '12:45', '13:15', 10, 3],
  [2, '', '15:30', '16:00', 0, 1],
  [3, 'After school', '15:30', '16:15', 12, 2],
  [4, "Headteacher's detention", '15:30', '17:00', 6, 0],
  [-3, 'After school', '15:30', '16:15', 12, 5],
] as const;

export const detentionsOf = ownRecords('detentions', (school, random): Detention[] => {
  // Each session takes its learners off the front of this shuffled list, so nobody sits in two of
  // the planned ones. The plan needs 26 current learners in all; with fewer, the later sessions
  // come out smaller.
  const learners = random.shuffled(school.learners.filter(({ status }) => status === 'Current'));
  // A negative number of days makes a session read-only and gives its learners attendance codes by
  // their place: the third did not attend, the fourth came late, and the fifth has no code yet.
  return PLAN.map(([days, description, start_time, end_time, capacity, count], index) => ({
    id: String(index + 1),
    date: dateText(addDays(school.now(), days)),
    start_time,
    end_time,
    description,
    location: random.pick(school.rooms).name,
    capacity,
    read_only: days < 0,
    students: learners.splice(0, count).map(({ id }, place) => ({
      id,
      incident_type: random.pick(Object.values(REASONS)),
      incident_date: dateText(addDays(school.now(), -random.between(4, 7))),
      employee_name: random.pick(school.employees).shortName,
      ...(days < 0 && { attended_code: ['ATT', 'ATT', 'NAT', 'LAT'][place] }),
    })),
  }));
});

/** Detention sessions, and who is in them. */
export const detentions: Area = {
  answers: {
    'Quorvel.DetentionSessions': ({ from_date, until_date }, school) => ({
      sessions: detentionsOf(school)
        .filter(({ date }) => date >= textOf(from_date) && (!until_date || date <= textOf(until_date)))
        .map(summaryOf),
    }),
    'Quorvel.DetentionSession': ({ id }, school) => {
      const detention = find(id, school);
      // Copies each learner to change the id, so the stored text id stays fit for later lookups.
      const students = detention.students.map((learner) => ({ ...learner, id: Number(learner.id) }));
      return { session: { ...summaryOf(detention), students } };
    },
    'Quorvel.DetentionSessionCreate': ({ date, start_time, end_time, room_id, capacity }, school) => {
      // Times are compared as text, which works as long as hours have two digits: '09:00' sorts
      // before '15:30'. Equal times are refused too.
      if (textOf(end_time) <= textOf(start_time)) throw new Refusal('A detention must end after it has begun.');
      detentionsOf(school).push({
        id: nextId(detentionsOf(school)),
        date: textOf(date),
        start_time: textOf(start_time),
        end_time: textOf(end_time),
        description: '',
        location: findById(school.rooms, room_id)?.name ?? '',
        capacity: Number(capacity ?? 0),
        read_only: false,
        students: [],
      });
      return {};
    },
    'Quorvel.DetentionSessionLearnerAdd': (params, school, session) => {
      // The array is the stored one, so the pushes below change the session itself, and its length
      // grows as the loop runs.
      const { students, capacity } = toChange(params, school);
      const details = { failed_learner_ids: [] as number[], at_max_capacity: false };
      for (const { id, staff_comments } of params['learners'] as Params[]) {
        // A capacity of 0 means no limit. With 4 places and 3 taken, two new learners end with the
        // first one in, and the second among the failed ids with at_max_capacity set.
        const isFull = capacity > 0 && students.length >= capacity;
        details.at_max_capacity ||= isFull;
        // Somebody already in the session is reported as failed instead of being added twice; that
        // alone does not set at_max_capacity.
        if (isFull || findById(students, id)) {
          details.failed_learner_ids.push(Number(id));
          continue;
        }
        // An unknown reason leaves the type of incident empty, and so does an account without an
        // employee's record with the name. The incident is dated today.
        students.push({
          id: textOf(id),
          incident_type: REASONS[textOf(params['reason_for_detention_id'])] ?? '',
          incident_date: dateText(school.now()),
          employee_name: findById(school.employees, session.account.personId)?.shortName ?? '',
          staff_comments: textOf(staff_comments),
        });
      }
      return { details };
    },
    'Quorvel.DetentionSessionLearnerUpdate': (params, school) => {
      const { students } = toChange(params, school);
      // The id is taken out first, so the changes cannot give a learner another id. Only the
      // fields that were sent are overwritten.
      for (const { id, ...changes } of params['learners'] as Params[]) {
        const learner = findById(students, id);
        if (!learner) throw new Refusal('This learner is no longer in the detention.');
        Object.assign(learner, changes);
      }
      return {};
    },
    'Quorvel.DetentionSessionLearnerRemove': (params, school) => {
      // The session is kept whole here, because the filtered list is a new array and has to be
      // assigned back to it. If no ids are sent, everybody stays.
      const detention = toChange(params, school);
      detention.students = detention.students.filter(({ id }) => !idsOf(params['learner_ids'])?.includes(id));
      return {};
    },
  },
  alwaysSent: ['session'],
  // The prepared calls to add, update and remove carry empty lists, so they show the shape of the
  // answer without touching anybody in session 1.
  files: (school) => [
    { method: 'Quorvel.DetentionSessions', movesBy: 'school day', params: { from_date: WRITTEN } },
    {
      method: 'Quorvel.DetentionSession',
      movesBy: 'school day',
      params: { id: 1 },
      others: detentionsOf(school).map(({ id }) => ({ when: { id } })),
    },
    { method: 'Quorvel.DetentionSessionCreate', params: { date: WRITTEN, start_time: '15:30', end_time: '16:00' } },
    { method: 'Quorvel.DetentionSessionLearnerAdd', params: { detention_session_id: 1, learners: [] } },
    { method: 'Quorvel.DetentionSessionLearnerUpdate', params: { detention_session_id: 1, learners: [] } },
    { method: 'Quorvel.DetentionSessionLearnerRemove', params: { detention_session_id: 1, learner_ids: [] } },
  ],
};

/**
 * Leaves the learners out and sends only their number; the answer for a single session adds them
 * again.
 */
function summaryOf({ students, id, ...detention }: Detention) {
  return {
    ...detention,
    id: Number(id),
    optimum_num_of_attendees: detention.capacity,
    num_of_detainees: students.length,
  };
}

function find(id: unknown, school: School): Detention {
  const detention = findById(detentionsOf(school), id);
  if (!detention) throw new Refusal('This detention is no longer there.');
  return detention;
}

/**
 * The way in for changes to learners: it finds the session and makes sure it is still open. Code
 * that only reads uses find, which also returns sessions that are over.
 */
function toChange({ detention_session_id }: Params, school: School): Detention {
  const detention = find(detention_session_id, school);
  if (detention.read_only) throw new Refusal('This detention is over, and can no longer be changed.');
  return detention;
}
