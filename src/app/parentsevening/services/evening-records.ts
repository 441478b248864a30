import { LearnerRecord } from '../../people/services/learner-records';
import { EmployeeRecord } from '../../people/services/teachers-service';

/** The server writes an id as a number in one place and as text in another. */
export type Id = string | number;

export interface ParentEventSession<Time = Date> {
  id: Id;
  start_time: Time;
  end_time: Time;
}

/** One event of the list. Its times are instants that are shown in UTC; the server sends them as texts. */
export interface ParentEventSummary<Time = Date> {
  id: Id;
  name?: string | null;
  information?: string | null;
  video?: boolean;
  sessions: ParentEventSession<Time>[];
  /** The start of the first session. */
  date?: Time;
}

export interface EventRecord {
  name?: string | null;
  video?: boolean;
}

export interface OfferedSlot {
  slot_id: Id;
  start_time: string;
  available: boolean;
  booked: boolean;
}

/** A teacher, learner and subject that one parent may book. */
export interface ParentBookingOption {
  teacher_id: Id;
  /** The teacher's name, which the client adds. */
  teacher?: string;
  teacher_location?: string | null;
  learner_id: Id;
  subjects: string;
  parent_id?: Id | null;
  notes_to_teacher?: string | null;
  slots: OfferedSlot[];
}

export interface GuestEntry {
  guest_user_id: Id;
  guest_user_type: string;
}

export interface GuestLink extends GuestEntry {
  event_id: Id;
  of_user_id: Id;
  of_user_type: string;
}

/** A slot of a teacher's own list, as the server sends it. */
export interface PersonalSlot {
  slot_id: Id;
  start_time: string;
  /** False when the teacher has blocked it. */
  teacher_available: boolean;
  learner_id?: Id | null;
  parent_id?: Id | null;
  parent_attended?: boolean;
  notes_to_teacher?: string | null;
}

export interface TeacherSlot extends Omit<PersonalSlot, 'start_time'> {
  start_time: Date;
  attended: boolean;
  parent?: string | null;
  learner?: string | null;
  phone?: string;
  mobile_phone?: string;
  learnerPhoto?: string;
  /** A change of `attended` is on its way. */
  isLoading?: boolean;
}

export interface SlotDay<Slot = TeacherSlot> {
  /** The start of the day's first slot. */
  date: Date;
  slots: Slot[];
}

/** What the reply holds depends on who asks; asked with `options_employee_id`, the options are a single one. */
export interface ParentEventData<Options = ParentBookingOption[]> {
  event?: EventRecord | null;
  parent_options?: Options | null;
  emailme?: boolean;
  guests?: GuestEntry[] | null;
  personal_slots?: PersonalSlot[] | null;
  event_learner_ids?: Id[] | null;
}

export interface TeacherEventData {
  slots: SlotDay[];
  /** The learners of the event. */
  students: LearnerRecord[];
  event?: EventRecord | null;
}

/** A teacher of an event; the members of their staff record, `id` and `teacher_location` come from `prepTeachers`. */
export interface EventTeacher extends Partial<EmployeeRecord> {
  teacher_id: Id;
  learner_count: number;
  slots_booked: number;
  slots_blocked: number;
  location?: string | null;
  teacher_location?: string | null;
}

export interface EventDetails {
  event: {
    /** Null or 0 for no limit. */
    bookable_slots_per_learner?: number | null;
    available_to_parents?: string | null;
    closed_to_parents_at?: string | null;
    prevent_consecutive_bookings?: boolean;
  };
  teachers: EventTeacher[];
  learners: {
    total: number;
    parent_booked: { total: number; ids: Id[] };
    parent_attended: { total: number; percent_of_total: number };
    without_booking: Id[];
  };
  /** The parents without a booking. */
  parents: { ids: Id[] };
}

export type CancellationRequest = {
  event_id: Id;
  teacher_id: Id;
  learner_id: Id;
  /** Absent when parents speak for themselves. */
  parent_id?: Id | null;
};

export type SlotBookingRequest = CancellationRequest & { slot_id: Id; notes_to_teacher?: string };

export interface VideoAppointment {
  start_time: string;
  end_time: string;
  teacher_slot_id: Id;
  employee: { name: string };
  parent: { name: string };
  learner: { name: string };
  subjects: string;
  /** The booking's guests. */
  follow: { following: { user: { name: string } }; follower: { user: { name: string } } }[];
}

export interface AppointmentsData {
  appointments: VideoAppointment[];
  event: EventRecord;
  /** The server's clock. */
  now: string;
}

export interface VideoCredentials {
  token: string;
  connect_options: Record<string, unknown>;
}
