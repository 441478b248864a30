import type { LearnerRecord } from '../../people/services/learner-records';
import type { PhotoRow } from '../../ui/photos/photo-row';

export type Id = string | number;

/** The source of homework that was set here, and not in another of the school's systems. */
export const OWN_SOURCE = 'Quorvel';

export interface HomeworkAttachment {
  id: Id;
  filename: string;
}

/** One learner of one homework. */
export interface HomeworkLearnerEntry extends PhotoRow {
  id: string;
  forename?: string;
  surname?: string;
  fullName?: string;
  community_group?: string;
  form_group?: string;
  completed?: boolean;
  employee_received?: boolean | null;
  has_issue?: boolean;
}

/** Its dates are texts, but on a learner's own screens milliseconds. */
export interface HomeworkItem<When = string> {
  id: Id;
  /** The title. */
  activity?: string;
  subject?: string;
  /** "-1" is "Other". */
  subject_id?: Id | null;
  teaching_group_id?: Id | null;
  due_date?: When | null;
  due_text?: string;
  /** Absent until it is released. */
  available_date?: When | null;
  available_text?: string;
  status?: string;
  completed?: boolean;
  employee_received?: boolean | null;
  icon?: string;
  source?: string;
  set_by?: string;
  /** In minutes. */
  duration?: Id | null;
  /** "HH:mm" */
  due_reminder?: string | null;
  description?: string;
  /** In Moodle; the address to open is asked for with it. */
  link?: string;
  google_link?: string;
  web_url?: string;
  grade?: string;
  feedback?: string;
  attachments?: HomeworkAttachment[] | null;
  learners?: HomeworkLearnerEntry[] | null;
  /** The user may edit and delete it. */
  deletable?: boolean;
  cloneable?: boolean;
  /** The client's own: something is being done with it. */
  isLoading?: boolean;
}

export type AnyHomeworkItem = HomeworkItem<string | number>;

export interface HomeworkReportLearner {
  learner_id: Id;
  learner?: LearnerRecord;
  homeworks_count?: number;
  homeworks_complete?: number;
  homeworks_received?: number;
  completion_percent?: number;
  homeworks?: HomeworkItem[] | null;
}

/** One class of the report. */
export interface HomeworkReportGroup {
  name: string;
  learners?: HomeworkReportLearner[] | null;
  isOpened?: boolean;
}

export interface HomeworkLists {
  current?: HomeworkItem[] | null;
  past?: HomeworkItem[] | null;
  /** Only for those to whom the server offers it. */
  report?: HomeworkReportGroup[] | null;
}

export interface HomeworkList {
  hidden_fields?: string[] | null;
  homework?: HomeworkLists | null;
}
