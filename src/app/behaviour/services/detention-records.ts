/** The server counts in numbers, the directory of learners in texts. */
type Id = number | string;

/** One detention as the server sends it. */
export interface DetentionSessionRecord {
  id: Id;
  /** "YYYY-MM-DD". */
  date?: string | null;
  /** "HH:mm", with or without seconds. */
  start_time?: string | null;
  end_time?: string | null;
  /** Its type; an unscheduled session has none. */
  description?: string | null;
  location?: string | null;
  /** The most learners that it takes; 0 is no limit. */
  capacity?: number | null;
  /** The places that the list of sessions shows. */
  optimum_num_of_attendees?: number | null;
  num_of_detainees?: number | null;
  read_only?: boolean | null;
}

/** A session in a list. A list to choose from may begin with an entry that `isDefault`, and stands for none. */
export interface ListedSession extends Omit<DetentionSessionRecord, 'date'> {
  /** When it starts. */
  date?: Date | null;
  /** Its name in a select. */
  sessionData: string;
  isDefault?: boolean;
}

export interface OpenSession extends DetentionSessionRecord {
  students: DetentionLearner[];
}

export interface SentLearner {
  id: Id;
  attended_code?: string | null;
  /** The words for the attendance, from servers that send no code. */
  attended?: string | null;
  incident_type?: string | null;
  incident_date?: string | null;
  employee_name?: string | null;
  staff_comments?: string | null;
  reason_for_non_attendance?: string | null;
}

export interface DetentionLearner extends SentLearner {
  /** The code of the attendance. */
  attended?: string | null;
  forename?: string;
  surname?: string;
  /** Surname first. */
  fullName: string;
  formGroup?: string;
}

export interface DetentionAttendanceType {
  code: string;
  description: string;
  absent?: boolean;
}

/** What staff say of a learner in a detention. */
export interface LearnerData {
  attended_code?: string | null;
  attend_next_session?: boolean;
  reason_for_non_attendance?: string | null;
  staff_comments?: string | null;
}

export interface DetentionLearnerEntry extends LearnerData {
  id: Id;
}

export interface DetentionAddLearnersRequest {
  detention_session_id: Id;
  learners: DetentionLearnerEntry[];
  /** The behaviour record that led to the detention. */
  incident_id?: Id | null;
  /** A type of behaviour. */
  reason_for_detention_id?: Id | null;
}

/** Who still needs a place. */
export interface Refusals {
  /** Their entries as they were sent; empty when all are in the session. */
  failed_learners: DetentionLearnerEntry[];
  at_max_capacity: boolean;
}

/** What has become of learners who were to be added to a session. */
export interface Addition extends Refusals {
  /** How many the session has taken now. */
  taken: number;
  /** The session as it is now, if it has refused somebody. */
  session?: OpenSession;
}

/** Somebody to be placed; their name is told. */
export interface Detainee {
  id: Id;
  forename?: string | null;
  surname?: string | null;
  fullName?: string;
}

/** What an opener hands to `modal-select-detention`, which reads nothing of the page that is open by then. */
export interface SelectDetentionScope
  extends Refusals, Omit<DetentionAddLearnersRequest, 'detention_session_id' | 'learners'> {
  /** Those who were to be placed, refused or not: the dialog takes its names from them. */
  learners: readonly Detainee[];
  /** The sessions to offer. */
  sessions: readonly ListedSession[];
  /** Runs when the last of them has a place, and the dialog has closed. */
  onPlaced?: () => void;
}

export interface NewSession {
  date: string;
  start_time: string;
  end_time: string;
  room_id: Id;
  capacity?: number;
  main_employee_id: Id;
}

/** Days as "YYYY-MM-DD". */
export interface SessionDates {
  from_date?: string | null;
  until_date?: string | null;
}
