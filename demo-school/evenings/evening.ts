import { Refusal } from '../answers/answer.ts';
import { atTime, dateFromText, dateText, timeText } from '../dates.ts';
import { findById, type School } from '../school.ts';

export interface EveningTeacher {
  id: string;
  location: string;
  /** By learner: what this teacher sees the family about. */
  subjects: Map<string, string>;
  /** The places of the slots that they keep free. */
  blocked: Set<number>;
}

export interface Booking {
  teacherId: string;
  learnerId: string;
  parentId: string;
  place: number;
  note: string;
  attended: boolean;
}

export interface Evening {
  id: string;
  name: string;
  information: string;
  video: boolean;
  sessions: { id: string; start: Date; end: Date }[];
  slotMinutes: number;
  bufferMinutes: number;
  /** When parents may book. */
  opens: Date;
  closes: Date | null;
  maxBookings: number | null;
  preventsConsecutive: boolean;
  learnerIds: string[];
  teachers: EveningTeacher[];
  bookings: Booking[];
  /** By parent: their guest. */
  guests: Map<string, string>;
}

/** A time of an evening, the same for all its teachers. Its place stays when a session is made longer. */
export interface Slot {
  place: number;
  start: Date;
  end: Date;
}

export const MINUTE = 60_000;
const PLACES_OF_SESSION = 1_000;
const PLACES_OF_TEACHER = 100_000;

export function slotsOf(evening: Pick<Evening, 'sessions' | 'slotMinutes' | 'bufferMinutes'>): Slot[] {
  const length = evening.slotMinutes * MINUTE;
  const pause = evening.bufferMinutes * MINUTE;
  return evening.sessions.flatMap(({ start, end }, session) => {
    const count = Math.min(Math.floor((+end - +start + pause) / (length + pause)), PLACES_OF_SESSION);
    return Array.from({ length: count }, (_, index) => {
      const from = +start + index * (length + pause);
      return { place: session * PLACES_OF_SESSION + index, start: new Date(from), end: new Date(from + length) };
    });
  });
}

/** Each teacher's slots have ids of their own. */
export function slotIdOf(teacherId: string, place: number): number {
  return Number(teacherId) * PLACES_OF_TEACHER + place;
}

export function slotOf(evening: Evening, teacherId: string, slotId: unknown): Slot {
  const slot = slotsOf(evening).find(({ place }) => slotIdOf(teacherId, place) === Number(slotId));
  if (!slot) throw new Refusal('This time is no longer part of the evening.');
  return slot;
}

export function teacherOf(evening: Evening, teacherId: unknown): EveningTeacher {
  const teacher = findById(evening.teachers, teacherId);
  if (!teacher) throw new Refusal('This teacher is not at the evening.');
  return teacher;
}

/** Everybody who teaches these learners, each in their own room. */
export function teachersFor(learnerIds: string[], school: School): EveningTeacher[] {
  const invited = new Set(learnerIds);
  const teachers = new Map<string, EveningTeacher>();
  for (const { teacherId: id, subjectId, learnerIds: members } of school.classes) {
    const subject = findById(school.subjects, subjectId)!.name;
    for (const learnerId of members.filter((member) => invited.has(member))) {
      if (!teachers.has(id)) {
        const location = findById(school.rooms, findById(school.employees, id)!.roomId)?.name ?? '';
        teachers.set(id, { id, location, subjects: new Map(), blocked: new Set() });
      }
      teachers.get(id)!.subjects.set(learnerId, subject);
    }
  }
  return [...teachers.values()];
}

/** Says for each place why this parent can't book it with this teacher for this learner, or null when they can. */
export function hindrances(evening: Evening, teacher: EveningTeacher, learnerId: string, parentId: string) {
  const taken = new Set(evening.bookings.filter(({ teacherId }) => teacherId === teacher.id).map(({ place }) => place));
  const own = evening.bookings.filter((booking) => booking.parentId === parentId);
  const ofLearner = own.filter((booking) => booking.learnerId === learnerId);
  return (place: number): string | null => {
    if (taken.has(place)) return 'Somebody has just booked this time. Please choose another.';
    if (teacher.blocked.has(place)) return 'The teacher is not available at this time.';
    if (ofLearner.some(({ teacherId }) => teacherId === teacher.id)) return 'This teacher has been booked already.';
    if (evening.maxBookings && ofLearner.length >= evening.maxBookings) return 'No more appointments can be booked.';
    if (own.some((other) => other.place === place)) return 'There is another appointment at this time.';
    const isNext = evening.preventsConsecutive && own.some((other) => Math.abs(other.place - place) === 1);
    return isNext ? 'Please leave a slot free between two appointments.' : null;
  };
}

/** "YYYY-MM-DD HH:mm:ss" */
export function momentText(moment: Date): string {
  return `${dateText(moment)} ${timeText(moment)}:${String(moment.getSeconds()).padStart(2, '0')}`;
}

/** Reads "YYYY-MM-DD HH:mm". */
export function momentFromText(text: string): Date {
  const [day, time = '00:00'] = text.split(' ');
  return atTime(dateFromText(day), time);
}
