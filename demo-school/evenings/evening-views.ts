/*
 * Shapes an evening for those who look at it: a summary, what parents can book, and a teacher's
 * own list. The parents' and the teacher's views walk through the same slots and name them with
 * `slotIdOf`, so a slot has the same id on both sides. Nothing here changes the evening.
 */
import { findById, type School } from '../school.ts';
import { hindrances, momentText, slotIdOf, slotsOf, type Evening, type EveningTeacher } from './evening.ts';

export function summaryOf({ id, name, information, video, sessions }: Evening) {
  return {
    id: Number(id),
    name,
    information,
    video,
    sessions: sessions.map((session) => ({
      id: Number(session.id),
      start_time: momentText(session.start),
      end_time: momentText(session.end),
    })),
  };
}

export function isOpenToParents({ opens, closes }: Evening, { now }: School): boolean {
  // The moment of opening is included and that of closing is not: with a closing time of 18:00,
  // booking has ended at 18:00 sharp.
  return now() >= opens && (!closes || now() < closes);
}

/** What one parent can book with one teacher; while booking is closed, only what they hold can be opened. */
export function optionOf(
  evening: Evening,
  teacher: EveningTeacher,
  learnerId: string,
  parentId: string,
  isOpen = true,
) {
  // All three ids must match, so a booking made by one parent is not shown as held by the other.
  const held = evening.bookings.find(
    (booking) => booking.teacherId === teacher.id && booking.learnerId === learnerId && booking.parentId === parentId,
  );
  // Gives a function that is then asked about each place in turn.
  const hindranceAt = hindrances(evening, teacher, learnerId, parentId);
  // The held slot stays available whatever `hindranceAt` says of its place. Without a booking
  // `held?.place` is undefined and equals no place.
  return {
    teacher_id: teacher.id,
    teacher_location: teacher.location,
    learner_id: learnerId,
    subjects: teacher.subjects.get(learnerId) ?? '',
    parent_id: parentId,
    notes_to_teacher: held?.note ?? null,
    slots: slotsOf(evening).map(({ place, start }) => ({
      slot_id: slotIdOf(teacher.id, place),
      start_time: momentText(start),
      available: held?.place === place || (isOpen && !hindranceAt(place)),
      booked: held?.place === place,
    })),
  };
}

export function optionsOf(evening: Evening, learnerIds: string[], parentIds: string[], isOpen = true) {
  // Makes one option for each learner, teacher and parent: two learners with three teachers each
  // and two parents give 12. A learner whom no teacher has at the evening adds none.
  return learnerIds.flatMap((learnerId) =>
    evening.teachers
      .filter(({ subjects }) => subjects.has(learnerId))
      .flatMap((teacher) => parentIds.map((parentId) => optionOf(evening, teacher, learnerId, parentId, isOpen))),
  );
}

/** A teacher's own list; whoever is not at the evening has no slots. */
export function teacherView(evening: Evening, teacherId: string) {
  const teacher = findById(evening.teachers, teacherId);
  if (!teacher) return { personal_slots: [], event_learner_ids: [] };
  const bookings = evening.bookings.filter((booking) => booking.teacherId === teacherId);
  return {
    event_learner_ids: [...teacher.subjects.keys()],
    personal_slots: slotsOf(evening).map(({ place, start }) => {
      // Expects at most one booking for a teacher at a place, as only the first is shown. A free
      // slot has null ids, and `teacher_available` tells only whether the place is blocked, not
      // whether it is booked.
      const booking = bookings.find((made) => made.place === place);
      return {
        slot_id: slotIdOf(teacherId, place),
        start_time: momentText(start),
        teacher_available: !teacher.blocked.has(place),
        learner_id: booking?.learnerId ?? null,
        parent_id: booking?.parentId ?? null,
        parent_attended: booking?.attended ?? false,
        notes_to_teacher: booking?.note ?? null,
      };
    }),
  };
}
