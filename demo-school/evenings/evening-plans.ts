/*
 * Turns the parameters of a request into an evening, either as a preview or as the `Evening`
 * itself. Both ways share the reading of the times, the search for groups with invited learners,
 * and the merging of those groups into one entry for each teacher. They differ in who takes part:
 * the preview counts all the teachers of a group, while `createEvening` takes only those chosen in
 * `teaching_groups`. It returns the new evening without adding it to the school's list.
 */
import { Refusal, idsOf, textOf, type Params } from '../answers/answer.ts';
import { findById, type School } from '../school.ts';
import { momentFromText, momentText, slotsOf, type Evening, type EveningTeacher } from './evening.ts';
import { eveningsOf } from './evenings.ts';

/** Ids below it are those of the school's first evenings. */
const FIRST_NEW_ID = 10;

/** What the school would make of a new evening. */
export function previewOf(params: Params, school: School) {
  const times = timesOf(params, '');
  const groups = groupsOf(params, school);
  // Counts the slots of all sessions together, which is the most learners a teacher can see.
  const places = slotsOf(times).length;
  // A teacher with 14 learners and 12 slots is listed with 2; those with slots enough are left
  // out.
  const over = teachersOf(groups, (group) => group.teacherIds, school)
    .map(({ id, subjects }) => [id, subjects.size - places] as const)
    .filter(([, lacking]) => lacking > 0);
  // Passing the same times with a single session makes `slotsOf` give the slots of that session
  // alone.
  return {
    sessions: times.sessions.map((session) => ({
      start_time: momentText(session.start),
      slots: slotsOf({ ...times, sessions: [session] }).map(({ start }) => momentText(start)),
    })),
    teachers_overallocated_by: Object.fromEntries(over),
    teaching_groups: groups.map(({ id, name, subject, teacherIds }) => ({
      id,
      name,
      subject,
      main_teacher_id: teacherIds[0],
      teacher_ids: teacherIds.map(Number),
    })),
  };
}

export function createEvening(params: Params, school: School): Evening {
  // The first new evening gets '10'; if the highest id is 12, the next is 13.
  const id = String(Math.max(FIRST_NEW_ID, ...eveningsOf(school).map((evening) => Number(evening.id) + 1)));
  const choices = (params['teaching_groups'] ?? []) as Params[];
  // A group that the request does not mention brings no teachers to the evening.
  const chosenOf = (group: { id: string }) =>
    idsOf(choices.find((choice) => textOf(choice['id']) === group.id)?.['teacher_ids']) ?? [];
  // No closing time becomes null, which `isOpenToParents` reads as open without end.
  const closes = textOf(params['closed_to_parents']);
  return {
    id,
    name: textOf(params['name']),
    information: textOf(params['information']),
    video: !!params['video'],
    ...timesOf(params, id),
    opens: momentFromText(textOf(params['available_to_parents'])),
    closes: closes ? momentFromText(closes) : null,
    maxBookings: Number(params['bookable_slots_per_learner']) || null,
    preventsConsecutive: !!params['prevent_consecutive_bookings'],
    learnerIds: idsOf(params['learner_ids']) ?? [],
    teachers: teachersOf(groupsOf(params, school), chosenOf, school),
    bookings: [],
    guests: new Map(),
  };
}

function timesOf(params: Params, eveningId: string) {
  // The session's id joins the evening's id and its position: the second session of evening '10'
  // is '102'.
  const sessions = ((params['sessions'] ?? []) as Params[]).map(({ start_time, end_time }, index) => ({
    id: `${eveningId}${index + 1}`,
    start: momentFromText(textOf(start_time)),
    end: momentFromText(textOf(end_time)),
  }));
  // A session of no length is refused too, and one bad session stops the whole request.
  if (sessions.some(({ start, end }) => end <= start)) throw new Refusal('A session must end after it starts.');
  return {
    sessions,
    slotMinutes: Number(params['slot_duration']),
    bufferMinutes: Number(params['buffer_duration']) || 0,
  };
}

/** The classes of the invited learners, and their forms if the tutors take part. */
function groupsOf(params: Params, { classes, forms, learners, subjects }: School) {
  const invited = new Set(idsOf(params['learner_ids']));
  const ofClasses = classes.map(({ id, name, subjectId, teacherId, learnerIds }) => ({
    id,
    name,
    subject: findById(subjects, subjectId)!.name,
    teacherIds: [teacherId],
    learnerIds,
  }));
  // The prefix keeps a form's id from matching that of a class when the chosen teachers are looked
  // up.
  const ofForms = (params['include_form_teachers'] ? forms : []).map(({ id, name, tutorId }) => ({
    id: `form-${id}`,
    name,
    subject: 'Form time',
    teacherIds: [tutorId],
    learnerIds: learners.filter(({ formId }) => formId === id).map((learner) => learner.id),
  }));
  // Each group keeps its invited learners only, and a group left with none drops out.
  return [...ofClasses, ...ofForms]
    .map((group) => ({ ...group, learnerIds: group.learnerIds.filter((id) => invited.has(id)) }))
    .filter(({ learnerIds }) => learnerIds.length);
}

type Group = ReturnType<typeof groupsOf>[number];

/**
 * Merges the groups by teacher. `subjects` is keyed by learner, so its size counts learners and
 * not lessons, as the comparison with the slots in `previewOf` needs. If a teacher has a learner
 * in two groups, the later subject stays; forms come after classes, so that is "Form time" for a
 * tutor.
 */
function teachersOf(groups: Group[], chosenOf: (group: Group) => string[], school: School): EveningTeacher[] {
  const teachers = new Map<string, EveningTeacher>();
  for (const group of groups) {
    for (const id of chosenOf(group)) {
      const location = findById(school.rooms, findById(school.employees, id)?.roomId)?.name ?? '';
      if (!teachers.has(id)) teachers.set(id, { id, location, subjects: new Map(), blocked: new Set() });
      for (const learnerId of group.learnerIds) teachers.get(id)!.subjects.set(learnerId, group.subject);
    }
  }
  return [...teachers.values()];
}
