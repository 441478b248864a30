/*
 * Gives staff the requests for running, changing and exporting parents' evenings. Each answer is
 * wrapped so that the type of account is checked before anything is looked up, and those about a
 * single evening get it already found by `event_id`. Changes are made directly on that shared
 * evening, so later requests see them. Teachers' subject maps decide which bookings may stand:
 * whatever takes a teacher or a learner away must change those maps or the list of teachers first
 * and clear the bookings afterwards.
 */
import { attendanceOf, bookingRows, detailsOf } from '../evenings/evening-figures.ts';
import { createEvening, previewOf } from '../evenings/evening-plans.ts';
import { summaryOf } from '../evenings/evening-views.ts';
import { slotIdOf, slotOf, teacherOf, teachersFor, type Evening } from '../evenings/evening.ts';
import { OPEN_EVENING, demoFamily, eveningOf, eveningsOf } from '../evenings/evenings.ts';
import { smallPdf } from '../pdf.ts';
import { findById, fullName, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Answer, type Area, type Params } from './answer.ts';

/**
 * Wraps an answer so that an account without the type 'employee' is refused before the answer
 * runs. Any answer added to this area needs this wrapper or `about`, because the area itself
 * checks nothing.
 */
function forStaff(answer: Answer): Answer {
  return (params, school, session) => {
    if (!session.account.types.includes('employee')) throw new Refusal('Only staff can look after an evening.');
    return answer(params, school, session);
  };
}

/** An answer about one evening; a change that gives nothing back answers with an empty result. */
function about(answer: (evening: Evening, params: Params, school: School) => object | void): Answer {
  // The evening is looked up inside the staff check, so others are refused before its id is even
  // read. `??` replaces just null and undefined, so a result that is given back passes through
  // unchanged.
  return forStaff((params, school) => answer(eveningOf(params['event_id'], school), params, school) ?? {});
}

/** Parents' evenings as teachers run them, and as administrators make and change them. */
export const eveningStaff: Area = {
  answers: {
    'Quorvel.ParentEventAvailableForSlot': about((evening, { teacher_id, slot_id, available }) => {
      const { id, blocked } = teacherOf(evening, teacher_id);
      const { place } = slotOf(evening, id, slot_id);
      // Only closing a slot can clash with a booking; opening one needs no check.
      if (!available && evening.bookings.some((made) => made.teacherId === id && made.place === place)) {
        throw new Refusal('Somebody has just booked this time.');
      }
      // `blocked` holds the closed places, so opening a slot deletes its place and closing adds
      // it. As it is a Set, asking for the same state twice changes nothing.
      blocked[available ? 'delete' : 'add'](place);
      return { slot: { available: !blocked.has(place) } };
    }),
    'Quorvel.ParentEventParentAttended': about(({ bookings }, { teacher_id, learner_id, parent_id, attended }) => {
      // A booking is found by teacher, learner and parent together, as one teacher may see several
      // families and one family several teachers.
      const booking = bookings.find(
        ({ teacherId, learnerId, parentId }) =>
          teacherId === textOf(teacher_id) && learnerId === textOf(learner_id) && parentId === textOf(parent_id),
      );
      if (!booking) throw new Refusal('This booking has been cancelled.');
      booking.attended = !!attended;
      return { attended: booking.attended };
    }),
    'Quorvel.ParentEventEmployeePDF': about(({ name }) => ({ document: smallPdf(name) })),
    'Quorvel.ParentEventDetails': about((evening, _, school) => detailsOf(evening, school)),
    'Quorvel.ParentEventExport': about((evening, _, school) => ({ bookings: { rows: bookingRows(evening, school) } })),
    'Quorvel.ParentEventSlotAttendance': about((evening, _, school) => ({ learners: attendanceOf(evening, school) })),
    'Quorvel.ParentEventAttendanceExport': about((evening, _, school) => {
      // The columns follow the order of the keys in `summary.bookings`, which has to stay in step
      // with Booked, Attended, Missed in the header below.
      const lines = attendanceOf(evening, school).map(({ name, summary }) => [
        name,
        ...Object.values(summary.bookings),
      ]);
      // Joining turns each inner array into text with commas between its values, which makes the
      // row. The file then travels as base64 inside the JSON answer.
      const content = Buffer.from(['Learner,Booked,Attended,Missed', ...lines].join('\r\n')).toString('base64');
      return { download: { filename: 'attendance.csv', mime_type: 'text/csv', content } };
    }),
    'Quorvel.ParentEventEmployeesAdd': about((evening, { employee_ids }, school) => {
      // Those who are at the evening already are passed over, so their places, subjects and
      // blocked slots stay as they are.
      const added = (idsOf(employee_ids) ?? []).filter((id) => !findById(evening.teachers, id));
      const teaching = teachersFor(evening.learnerIds, school);
      for (const id of added) {
        // Somebody who teaches learners of this evening comes with those subjects; anybody else
        // starts with an empty map and has no learners until they are set.
        evening.teachers.push(findById(teaching, id) ?? { id, location: '', subjects: new Map(), blocked: new Set() });
      }
    }),
    'Quorvel.ParentEventEmployeeLearners': about((evening, { employee_id }) => ({
      learners: [...teacherOf(evening, employee_id).subjects.keys()].map((id) => ({ learner_id: Number(id) })),
    })),
    'Quorvel.ParentEventEmployeeLearnersUpdate': about((evening, { employee_id, learner_ids, subjects }) => {
      const teacher = teacherOf(evening, employee_id);
      // The whole map is replaced, and each learner in it gets the same text of subjects. Without
      // `learner_ids` the teacher is left with no learners, and so loses all bookings in the last
      // step.
      teacher.subjects = new Map((idsOf(learner_ids) ?? []).map((id) => [id, textOf(subjects)]));
      // Learners new to the evening join it, but those taken from this teacher stay, as other
      // teachers may still see them.
      evening.learnerIds = [...new Set([...evening.learnerIds, ...teacher.subjects.keys()])];
      dropLostBookings(evening);
    }),
    'Quorvel.ParentEventEmployeeRemove': about((evening, { employee_id }) => {
      // `indexOf` compares by identity, so this needs the very object that is in the list, not a
      // copy of it.
      evening.teachers.splice(evening.teachers.indexOf(teacherOf(evening, employee_id)), 1);
      dropLostBookings(evening);
    }),
    'Quorvel.ParentEventEmployeeSwap': about((evening, { old_employee_id, new_employee_id }, school) => {
      const teacher = teacherOf(evening, old_employee_id);
      const other = findById(school.employees, new_employee_id);
      if (!other) throw new Refusal('This member of staff is not known.');
      // Two entries with one id would make every later search by id stop at the first of them.
      if (findById(evening.teachers, other.id)) throw new Refusal(`${fullName(other)} is at the evening already.`);
      // Bookings are picked by the old id, so they must move before the teacher's entry takes the
      // new one. Places stay the same, and learners, location and blocked slots pass to the
      // newcomer with the entry.
      for (const made of evening.bookings.filter(({ teacherId }) => teacherId === teacher.id))
        made.teacherId = other.id;
      teacher.id = other.id;
    }),
    'Quorvel.ParentEventLearnerUpdate': about((evening, { learner_ids }, school) => {
      const added = (idsOf(learner_ids) ?? []).filter((id) => !evening.learnerIds.includes(id));
      evening.learnerIds.push(...added);
      // Only teachers who are already at the evening gain the new learners. A teacher of theirs
      // who is not there is skipped by `?.` and has to be added separately.
      for (const { id, subjects } of teachersFor(added, school)) {
        subjects.forEach((subject, learnerId) => findById(evening.teachers, id)?.subjects.set(learnerId, subject));
      }
    }),
    'Quorvel.ParentEventLearnerRemove': about((evening, { learner_ids }) => {
      const removed = idsOf(learner_ids) ?? [];
      evening.learnerIds = evening.learnerIds.filter((id) => !removed.includes(id));
      // The learners must leave the subject maps before bookings are cleared, since the clearing
      // looks at those maps and not at `learnerIds`.
      for (const { subjects } of evening.teachers) removed.forEach((id) => subjects.delete(id));
      dropLostBookings(evening);
    }),
    'Quorvel.ParentEventDelete': about((evening, _, school) => {
      // The demo's other files are still to be made of it.
      if (school.address) eveningsOf(school).splice(eveningsOf(school).indexOf(evening), 1);
    }),
    'Quorvel.ParentEventCreate': forStaff((params, school) => {
      // A preview gives back the plan and returns before anything is added to the school's
      // evenings.
      if (params['preview']) return previewOf(params, school);
      eveningsOf(school).push(createEvening(params, school));
      return {};
    }),
  },
  files: (school) => {
    const event_id = OPEN_EVENING;
    const evening = eveningOf(event_id, school);
    const { teacherId } = demoFamily(school);
    // Needs the open evening to have a booking with the demo family's teacher; the slot and
    // attendance requests below are built from it.
    const made = evening.bookings.find((booking) => booking.teacherId === teacherId)!;
    const file = (name: string, params: Params = {}) => ({
      method: `Quorvel.ParentEvent${name}`,
      params: { event_id, ...params },
    });
    // The changes to staff use two other teachers, so the family's own teacher keeps the booking.
    // The order matters: the swap brings in the first teacher, which would be refused while that
    // teacher is still at the evening, so the removal comes before it.
    const [first, second] = evening.teachers.filter(({ id }) => id !== teacherId).map(({ id }) => id);
    const sessions = summaryOf(evening).sessions;
    return [
      ...['Details', 'Export', 'SlotAttendance', 'EmployeePDF', 'EmployeesAdd'].map((name) => file(name)),
      ...['LearnerUpdate', 'LearnerRemove', 'Delete'].map((name) => file(name)),
      file('Create', { preview: true, sessions, slot_duration: 10, learner_ids: evening.learnerIds }),
      file('EmployeeLearners', { employee_id: teacherId }),
      file('AvailableForSlot', { teacher_id: teacherId, slot_id: slotIdOf(teacherId, made.place), available: true }),
      file('ParentAttended', { teacher_id: teacherId, learner_id: made.learnerId, parent_id: made.parentId }),
      file('EmployeeLearnersUpdate', { employee_id: first }),
      file('EmployeeRemove', { employee_id: first }),
      file('EmployeeSwap', { old_employee_id: second, new_employee_id: first }),
    ];
  },
};

/** An appointment goes with its teacher, and with its learner. */
function dropLostBookings(evening: Evening): void {
  // A teacher who has gone gives undefined here, which the filter treats as false, so those
  // bookings go too.
  evening.bookings = evening.bookings.filter(({ teacherId, learnerId }) =>
    findById(evening.teachers, teacherId)?.subjects.has(learnerId),
  );
}
