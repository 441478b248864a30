type Id = number | string;

export type RecordKind = 'behaviour' | 'achievement';

interface CommonRecord {
  id: Id;
  date?: string | null;
  type_ids?: Id[] | null;
  points?: number | string | null;
  comments?: string | null;
  recorded?: { employee_id?: Id | null } | null;
  lesson_information?: string | null;
}

export interface BehaviourRecord extends CommonRecord {
  action_taken?: { id?: Id | null } | null;
  location_id?: Id | null;
  status_id?: Id | null;
}

export interface AchievementRecord extends CommonRecord {
  activity_id?: Id | null;
  award?: { id?: Id | null } | null;
}

/** A record of either kind. */
export type PointsRecord = BehaviourRecord & AchievementRecord;

/** How often each register mark was given in one subject, by the mark's code. */
export interface LessonBehaviourEntry {
  subject?: string | null;
  values?: Record<string, unknown> | null;
}

export interface LearnerDetentionEntry {
  date?: string | null;
  description?: string | null;
  location?: string | null;
  start_time?: string | null;
  end_time?: string | null;
  attended?: string | null;
}

export interface ReportCardEntry {
  id: Id;
  start_date?: string | null;
  end_date?: string | null;
  behaviour_incident_type_id?: Id | null;
  comments?: string | null;
}

export interface InitiativeEntry {
  date?: string | null;
  description?: string | null;
  time?: string | null;
  comments?: string | null;
}

interface CommonData {
  /** The staff whom the records name. */
  employees?: { id: Id; title?: string | null; forename?: string | null; surname?: string | null }[] | null;
  hide_fields?: string[] | null;
}

/** A list that the school does not keep is absent. */
export interface LearnerBehaviourData extends CommonData {
  behaviour?: BehaviourRecord[] | null;
  b4l?: LessonBehaviourEntry[] | null;
  detentions?: LearnerDetentionEntry[] | null;
  report_cards?: ReportCardEntry[] | null;
  initiatives?: InitiativeEntry[] | null;
}

export interface LearnerAchievementData extends CommonData {
  achievement?: AchievementRecord[] | null;
}

/** A reply of either kind. */
export type SummaryData = LearnerBehaviourData & LearnerAchievementData;

export interface AchievementWriteRequest {
  learner_ids: Id[];
  /** The main type first. */
  type_ids: Id[];
  activity_id?: Id;
  date?: string;
  comments?: string;
  points?: number;
  register_id?: Id;
}

export interface BehaviourWriteRequest extends AchievementWriteRequest {
  bullying_type_id?: Id;
  action_id?: Id;
  location_id?: Id;
  action_date?: string;
  action_employee_id?: Id;
  time_id?: Id;
  status_id?: Id;
}
