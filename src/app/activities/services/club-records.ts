import { LearnerRecord } from '../../people/services/learner-records';

export type Id = number | string;

export interface ClubSession {
  /** Missing on a session that has not been saved yet. */
  id?: Id;
  start_time: string;
  end_time: string;
  attendance_recorded?: boolean | null;
  /** Who has taken its register. */
  register_employee_id?: Id | null;
  /** Of the learner for whom the club was asked. */
  attended?: boolean | null;
}

export interface ClubMember {
  id: Id;
  attendance?: { actual?: number | null; possible?: number | null; last_attended?: string | null } | null;
}

/** A list of clubs brings only what its table shows. */
export interface ClubRecord {
  id: Id;
  name?: string | null;
  location?: string | null;
  description?: string | null;
  /** No maximum, or 0, is no limit. */
  capacity?: { maximum?: number | null; bookings?: number | null } | null;
  next_session?: string | null;
  sessions?: ClubSession[] | null;
  leaders?: { id: Id }[] | null;
  leaders_names?: string | null;
  learners?: ClubMember[] | null;
  /** Who may book it. */
  learners_available?: { id: Id }[] | null;
  bookable?: boolean | null;
  booked?: boolean | null;
  can_delete?: boolean | null;
}

export type ClubLearner = LearnerRecord & Pick<ClubMember, 'attendance'>;

export interface EditableClub {
  club_id: Id;
  name: string;
  capacity: number | null;
  location: string;
  description: string;
  sessions: ClubSession[];
  leaders: Id[];
  learners_available: Id[];
  learner_ids: Id[];
}

/** A club as it is made or changed. A change leaves out what stays as it is. */
export interface ClubSaveRequest {
  name: string;
  capacity?: number;
  location?: string;
  description?: string;
  employee_ids?: Id[];
  available_learner_ids?: Id[];
  sessions?: Pick<ClubSession, 'id' | 'start_time' | 'end_time'>[];
  club_id?: Id;
  learner_ids?: Id[];
}

export interface ClubTags {
  medical_condition?: boolean;
  sen?: string;
  gifted_talented?: boolean;
  pupil_premium?: boolean;
  eal?: boolean;
  boarder?: boolean;
  mpc?: boolean;
}

export interface SessionAttendanceEntry {
  learner_id: Id;
  attended?: boolean | null;
  tags?: ClubTags | null;
}

export interface SessionAttendance {
  attendance?: SessionAttendanceEntry[] | null;
  tags_autohide?: boolean | null;
}

export type ClubRegisterLearner = LearnerRecord & { learner_id?: Id; attended: boolean; tags?: ClubTags | null };

type ExportedField =
  | 'admission_number'
  | 'form_group'
  | 'year_group'
  | 'medical_condition'
  | 'pupil_premium'
  | 'eal'
  | 'sen';

export interface AttendanceExport {
  club?: { name?: string | null } | null;
  sessions?: { start_time?: string | null; attendance?: SessionAttendanceEntry[] | null }[] | null;
  learners?:
    | ({ id: Id; forename: string; surname: string } & { [field in ExportedField]?: Id | boolean | null })[]
    | null;
}
