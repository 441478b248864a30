import { childrenOf } from '../accounts.ts';
import { Refusal } from '../answers/answer.ts';
import { addDays, atTime } from '../dates.ts';
import type { Random } from '../random.ts';
import { ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { MINUTE, hindrances, slotsOf, teachersFor, type Booking, type Evening } from './evening.ts';

/** The evening that is open for booking, and that the demo shows. */
export const OPEN_EVENING = '2';
const PAST_EVENING = '1';
export const VIDEO_EVENING = '3';

/** The place of the video evening's slot that begins at the present minute. */
const PRESENT_PLACE = 2;

const NOTES = [
  'We would like to talk about homework.',
  'Could we look at the last test together?',
  'We may be a few minutes late from work.',
  'What can we practise at home?',
];

const records = ownRecords("parents' evenings", (school, random): Evening[] => [
  pastEvening(school, random),
  openEvening(school, random),
  videoEvening(school),
]);

/** The school's evenings, to read and to change. Once the clock has left the video evening, that follows it. */
export function eveningsOf(school: School): Evening[] {
  const evenings = records(school);
  const video = findById(evenings, VIDEO_EVENING);
  const now = school.now();
  if (video && (now < video.sessions[0].start || now >= video.sessions[0].end)) Object.assign(video, around(now));
  return evenings;
}

export function eveningOf(id: unknown, school: School): Evening {
  const evening = findById(eveningsOf(school), id);
  if (!evening) throw new Refusal('This evening is no longer there.');
  return evening;
}

function openEvening(school: School, random: Random): Evening {
  const monday = addDays(school.now(), -((school.now().getDay() + 6) % 7));
  const evening: Evening = {
    ...eveningFor(school, OPEN_EVENING, [addDays(monday, 16), addDays(monday, 17)]),
    name: 'Progress evening',
    information: 'Ten minutes with each subject teacher. Please come in through the main entrance.',
    opens: atTime(addDays(monday, -7), '18:00'),
    closes: atTime(addDays(monday, 15), '12:00'),
  };
  const { teacherId, learnerId, parentId } = demoFamily(school);
  const others = evening.teachers.filter(({ id, subjects }) => id !== teacherId && subjects.has(learnerId));
  evening.bookings.push(
    booking(others[0].id, learnerId, parentId, 1, NOTES[0]),
    booking(others[1].id, learnerId, parentId, 3),
  );
  for (const teacher of evening.teachers) teacher.blocked = new Set([9, 1009]);
  fill(evening, school, random, 0.4);
  return evening;
}

function pastEvening(school: School, random: Random): Evening {
  const day = addDays(school.now(), -((school.now().getDay() + 6) % 7) - 53);
  const evening: Evening = {
    ...eveningFor(school, PAST_EVENING, [day]),
    name: 'Meet the teachers',
    information: 'A first talk about the year ahead.',
    opens: addDays(day, -14),
    closes: addDays(day, -1),
  };
  fill(evening, school, random, 0.8);
  for (const made of evening.bookings) made.attended = random.chance(0.85);
  return evening;
}

/** The teacher meets the parent now; then each of the two has one more appointment. */
function videoEvening(school: School): Evening {
  const evening: Evening = {
    ...eveningFor(school, VIDEO_EVENING, []),
    ...around(school.now()),
    name: 'Catch-up by video',
    information: 'Five minutes, from home.',
    video: true,
    slotMinutes: 5,
  };
  const { teacherId, learnerId, parentId } = demoFamily(school);
  const colleague = evening.teachers.find(({ id, subjects }) => id !== teacherId && subjects.has(learnerId))!;
  const classmate = [...findById(evening.teachers, teacherId)!.subjects.keys()]
    .map((id) => findById(school.learners, id)!)
    .find(({ parentIds }) => parentIds.length && !parentIds.includes(parentId))!;
  evening.bookings.push(
    booking(teacherId, learnerId, parentId, PRESENT_PLACE),
    booking(teacherId, classmate.id, classmate.parentIds[0], PRESENT_PLACE + 1),
    booking(colleague.id, learnerId, parentId, PRESENT_PLACE + 1),
  );
  for (const teacher of evening.teachers) teacher.location = '';
  return evening;
}

function around(now: Date): Pick<Evening, 'sessions' | 'opens'> {
  const start = new Date(Math.floor(+now / MINUTE) * MINUTE - PRESENT_PLACE * 5 * MINUTE);
  const sessions = [{ id: `${VIDEO_EVENING}1`, start, end: new Date(+start + 90 * MINUTE) }];
  return { sessions, opens: addDays(start, -7) };
}

/** An evening for the years of the children whose parents have an account. */
function eveningFor(school: School, id: string, days: Date[]) {
  const years = new Set(school.accounts.flatMap((account) => childrenOf(account, school)).map(({ yearId }) => yearId));
  const learnerIds = school.learners
    .filter(({ status, yearId }) => status === 'Current' && years.has(yearId))
    .map((learner) => learner.id);
  return {
    id,
    video: false,
    sessions: days.map((day, index) => ({
      id: `${id}${index + 1}`,
      start: atTime(day, '16:00'),
      end: atTime(day, '19:00'),
    })),
    slotMinutes: 10,
    bufferMinutes: 0,
    closes: null,
    maxBookings: null,
    preventsConsecutive: false,
    learnerIds,
    teachers: teachersFor(learnerIds, school),
    bookings: [],
    guests: new Map(),
  };
}

/** Families without an account book about this share of the slots; every fourth learner's books nothing. */
function fill(evening: Evening, school: School, random: Random, share: number): void {
  const withAccount = new Set(school.accounts.flatMap((account) => childrenOf(account, school)).map(({ id }) => id));
  for (const teacher of evening.teachers) {
    const waiting = random.shuffled([...teacher.subjects.keys()].filter((id) => !withAccount.has(id) && +id % 4 > 0));
    for (const { place } of slotsOf(evening).filter(() => random.chance(share))) {
      const learner = findById(school.learners, waiting.pop());
      const parentId = learner?.parentIds[0];
      if (!parentId || hindrances(evening, teacher, learner.id, parentId)(place)) continue;
      const note = random.chance(0.25) ? random.pick(NOTES) : '';
      evening.bookings.push(booking(teacher.id, learner.id, parentId, place, note));
    }
  }
}

function booking(teacherId: string, learnerId: string, parentId: string, place: number, note = ''): Booking {
  return { teacherId, learnerId, parentId, place, note, attended: false };
}

/** The three who sign in as teacher, learner and parent. */
export function demoFamily({ accounts }: School) {
  const idOf = (name: string) => accounts.find(({ username }) => username === name)!.personId;
  return { teacherId: idOf('employee'), learnerId: idOf('learner'), parentId: idOf('parent') };
}
