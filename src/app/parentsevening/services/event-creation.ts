import { sameId } from '../../core/utilities/same-id';
import { Id } from './evening-records';
import { parseServerUtcDateTime, timeOf } from './server-times';

type EventSettings = {
  name: string;
  information: string;
  /** Minutes, as is the pause between two slots. */
  slot_duration: number;
  buffer_duration: number;
  include_form_teachers: boolean;
  video: boolean;
  prevent_consecutive_bookings: boolean;
  sessions: { start_time: string; end_time: string }[];
};

/** What the creation form holds; its dates are "YYYY-MM-DD HH:mm". */
export type EventModel = EventSettings & {
  availabilityDate: string;
  closedDate?: string | null;
  bookable_slots_per_learner?: number | null;
};

export type EventCreateRequest = EventSettings & {
  learner_ids: Id[];
  available_to_parents: string;
  closed_to_parents?: string;
  bookable_slots_per_learner: number | null;
  format: 2;
  /** Sent with the creation itself, not for the preview. */
  teaching_groups?: { id: Id; teacher_ids: Id[] }[];
};

export interface PreviewTeachingGroup {
  id: Id;
  name: string;
  subject: string;
  main_teacher_id?: Id | null;
  teacher_ids?: Id[] | null;
}

export interface EventPreview {
  sessions?: { start_time: string; slots?: string[] | null }[] | null;
  /** By employee: how many slots they lack. */
  teachers_overallocated_by?: Record<string, number> | null;
  teaching_groups?: PreviewTeachingGroup[] | null;
}

export function createEventRequest(model: EventModel, learners: readonly { id: Id }[]): EventCreateRequest {
  return {
    name: model.name,
    information: model.information,
    slot_duration: model.slot_duration,
    buffer_duration: model.buffer_duration,
    include_form_teachers: model.include_form_teachers,
    video: model.video,
    sessions: model.sessions,
    prevent_consecutive_bookings: model.prevent_consecutive_bookings,
    learner_ids: learners.map(({ id }) => id),
    available_to_parents: model.availabilityDate,
    format: 2,
    bookable_slots_per_learner: model.bookable_slots_per_learner || null,
    ...(model.closedDate ? { closed_to_parents: model.closedDate } : {}),
  };
}

/** Sessions become their day with "HH:mm" slots, and the groups are gathered by subject, in the server's order. */
export function parsePreview(reply: EventPreview) {
  const teaching_groups = new Map<string, PreviewTeachingGroup[]>();
  for (const group of reply.teaching_groups ?? []) {
    teaching_groups.set(group.subject, [...(teaching_groups.get(group.subject) ?? []), group]);
  }
  const sessions = (reply.sessions ?? []).map(({ start_time, slots }) => ({
    start_time: parseServerUtcDateTime(`${start_time?.split(' ')[0]} 00:00:00`),
    slots: (slots ?? []).map(timeOf),
  }));
  return { sessions, teaching_groups, teachers_overallocated_by: reply.teachers_overallocated_by ?? {} };
}

export function formatTeachers<T extends { id: Id }>(employees: readonly T[], over: { id: Id; value: number }[]) {
  return employees.map((employee) => ({
    ...employee,
    allocatedValue: over.find(({ id }) => sameId(id, employee.id))?.value ?? 0,
  }));
}
