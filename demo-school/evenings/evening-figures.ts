/*
 * Adds up an evening's bookings for those who run it: overall figures, attendance by learner, and
 * rows for a table. The overall figures count the raw bookings, while the other two start from
 * `appointmentsOf`, which adds names and puts the bookings in order of time. Nothing here changes
 * the evening. The overall figures give ids as numbers, although they are text everywhere inside.
 */
import { findById, fullName, type Person, type School } from '../school.ts';
import { momentText, slotsOf, type Booking, type Evening } from './evening.ts';

/** The figures of an evening, added up from its bookings. */
export function detailsOf(evening: Evening, school: School) {
  const { bookings, learnerIds } = evening;
  // A learner may have bookings with several teachers and is still counted once.
  const booked = new Set(bookings.map(({ learnerId }) => learnerId));
  // One attended booking is enough for the learner to count as attended.
  const attended = new Set(bookings.filter((made) => made.attended).map(({ learnerId }) => learnerId)).size;
  const waiting = learnerIds.filter((id) => !booked.has(id));
  // The set keeps a parent with two waiting children from being listed twice.
  const parentIds = new Set(waiting.flatMap((id) => findById(school.learners, id)?.parentIds ?? []));
  // `parents.ids` therefore holds the parents of learners without a booking. The share is of all
  // invited learners: 30 of 80 gives 37.5, rounded to 38. With nobody invited the divisor becomes
  // 1, so the result is 0 and not NaN.
  return {
    event: {
      bookable_slots_per_learner: evening.maxBookings,
      available_to_parents: momentText(evening.opens),
      closed_to_parents_at: evening.closes && momentText(evening.closes),
      prevent_consecutive_bookings: evening.preventsConsecutive,
    },
    teachers: evening.teachers.map(({ id, location, subjects, blocked }) => ({
      teacher_id: Number(id),
      location,
      learner_count: subjects.size,
      slots_booked: bookings.filter(({ teacherId }) => teacherId === id).length,
      slots_blocked: blocked.size,
    })),
    learners: {
      total: learnerIds.length,
      parent_booked: { total: booked.size, ids: [...booked].map(Number) },
      parent_attended: { total: attended, percent_of_total: Math.round((100 * attended) / (learnerIds.length || 1)) },
      without_booking: waiting.map(Number),
    },
    parents: { ids: [...parentIds].map(Number) },
  };
}

/** The learners whose parents have booked, each with their appointments. */
export function attendanceOf(evening: Evening, school: School) {
  const appointments = appointmentsOf(evening, school);
  // Follows the order of the school's learners; the empty array makes `flatMap` leave out a
  // learner without appointments.
  return school.learners.flatMap((learner) => {
    const own = appointments.filter(({ learnerId }) => learnerId === learner.id);
    if (!own.length) return [];
    // Whatever is not marked as attended counts as missed, even an appointment still to come.
    const attended = own.filter((made) => made.attended).length;
    return {
      name: fullName(learner),
      summary: {
        bookings: { total: own.length, attended, missed: own.length - attended },
        total_parents: learner.parentIds.length,
      },
      slots: own.map(({ parent, teacher, subjects, start_time, attended }) => ({
        parent: { name: parent, attended },
        teacher: { name: teacher },
        subjects,
        start_time,
      })),
    };
  });
}

export function bookingRows(evening: Evening, school: School): string[][] {
  // The cells must stay in the order of the headings below.
  const rows = appointmentsOf(evening, school).map((made) => [
    made.start_time,
    made.teacher,
    made.subjects,
    made.learner,
    made.parent,
    made.note,
  ]);
  return [['Time', 'Teacher', 'Subject', 'Learner', 'Parent', 'Note'], ...rows];
}

/** The bookings in order of time, with everybody's name. */
function appointmentsOf(evening: Evening, school: School) {
  // Every booked id must belong to somebody in the school's lists; the `!` does not check it.
  const nameOf = (people: Person[], id: string) => fullName(findById(people, id)!);
  const named = (made: Booking) => ({
    ...made,
    teacher: nameOf(school.employees, made.teacherId),
    learner: nameOf(school.learners, made.learnerId),
    parent: nameOf(school.parents, made.parentId),
    subjects: findById(evening.teachers, made.teacherId)?.subjects.get(made.learnerId) ?? '',
  });
  // Walking through the slots gives the order of time. Bookings at the same place keep their
  // stored order, and one whose place matches no slot is left out.
  return slotsOf(evening).flatMap(({ place, start }) =>
    evening.bookings
      .filter((made) => made.place === place)
      .map((made) => ({ ...named(made), start_time: momentText(start) })),
  );
}
