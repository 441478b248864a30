/*
 * Answers two requests about the video appointments of an evening: the list that an account may
 * join, and the details for connecting to one of them. Both find the evening by its id and put it
 * through the same selection of bookings, so whatever the list leaves out is also refused when
 * credentials are asked for. Nothing is kept here; bookings, guests and slot times are read from
 * the evening on each request.
 */
import type { Account } from '../accounts.ts';
import { momentText, slotIdOf, slotsOf, teacherOf, type Booking, type Evening } from '../evenings/evening.ts';
import { summaryOf } from '../evenings/evening-views.ts';
import { eveningOf } from '../evenings/evenings.ts';
import { findById, fullName, type Person, type School } from '../school.ts';
import { Refusal, type Area } from './answer.ts';

/** The video appointments of a parents' evening. The demo has none. */
export const eveningCalls: Area = {
  answers: {
    'Quorvel.ParentEventAppointments': ({ event_id }, school, { account }) => {
      const evening = eveningOf(event_id, school);
      const appointments = bookingsOf(account, evening).map((booking) => appointmentOf(booking, evening, school));
      return { appointments, event: summaryOf(evening), now: momentText(school.now()) };
    },
    'Quorvel.ParentEventVideoCredentials': ({ event_id, teacher_slot_id }, school, { account }) => {
      // The slot ids are worked out again from the account's own bookings, so a slot that belongs
      // to others is refused in the same way as one whose booking has gone.
      const slots = bookingsOf(account, eveningOf(event_id, school)).map((own) => slotIdOf(own.teacherId, own.place));
      if (!slots.includes(Number(teacher_slot_id))) throw new Refusal('This appointment has been cancelled.');
      const name = `${event_id}-${teacher_slot_id}`;
      // The token is for the client's stand-in. The video service's own client is led here, where nothing answers it.
      const connect_options = { name, wsServer: `${school.address.replace(/^http/, 'ws')}/video` };
      return { credentials: { token: `${name}/${account.username}`, connect_options }, now: momentText(school.now()) };
    },
  },
  files: [],
};

/** Those that somebody holds as teacher, has booked, or is a guest of, earliest first. */
function bookingsOf({ types, personId, parentId: own }: Account, { bookings, guests }: Evening): Booking[] {
  // Matches the parent who booked and that parent's guest. Without `!!own`, an account with no
  // parent id would match each booking that has no guest, as both sides would be undefined.
  const isFamily = (parentId: string) => !!own && [parentId, guests.get(parentId)].includes(own);
  // The filter makes a new array, so the sort does not reorder the evening's own bookings.
  return bookings
    .filter(({ teacherId, parentId }) => (teacherId === personId && types.includes('employee')) || isFamily(parentId))
    .sort((a, b) => a.place - b.place);
}

function appointmentOf({ teacherId, learnerId, parentId, place }: Booking, evening: Evening, school: School) {
  const named = (people: Person[], id: string) => ({ name: fullName(findById(people, id)!) });
  // Relies on each booked place being among the evening's slots; a place outside them would fail
  // here.
  const { start, end } = slotsOf(evening).find((slot) => slot.place === place)!;
  const parent = named(school.parents, parentId);
  const guestId = evening.guests.get(parentId);
  return {
    start_time: momentText(start),
    end_time: momentText(end),
    teacher_slot_id: slotIdOf(teacherId, place),
    employee: named(school.employees, teacherId),
    parent,
    learner: named(school.learners, learnerId),
    subjects: teacherOf(evening, teacherId).subjects.get(learnerId) ?? '',
    follow: guestId ? [{ following: { user: parent }, follower: { user: named(school.parents, guestId) } }] : [],
  };
}
