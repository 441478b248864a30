import { DetentionAttendanceType } from './detention-records';

interface LookupItem {
  id: number;
  /** The first entry of a list that names the field, and stands for no choice. */
  isDefault?: boolean;
  /** Only active types and activities are offered when something is recorded. */
  active?: boolean;
}

export interface DescribedLookup extends LookupItem {
  description: string;
  /** What a record of this type counts. */
  points?: number;
  is_bullying_type?: boolean;
  /** The type may be the reason of a detention. */
  detention_reason?: boolean;
}

export interface NamedLookup extends LookupItem {
  name: string;
}

/** The school's lists for behaviour and achievement, and how its forms are to treat them. */
export interface BehaviourAchievementLookups {
  behaviour_types?: DescribedLookup[];
  achievement_types?: DescribedLookup[];
  behaviour_activity_types?: DescribedLookup[];
  achievement_activity_types?: DescribedLookup[];
  /** Some schools name an action in `description`. */
  behaviour_actions_taken?: (NamedLookup & { description?: string })[];
  behaviour_locations?: NamedLookup[];
  behaviour_times?: NamedLookup[];
  behaviour_statuses?: NamedLookup[];
  behaviour_bullying_types?: NamedLookup[];
  achievement_award_types?: NamedLookup[];
  behaviour_detention_attendance?: DetentionAttendanceType[];
  behaviour_require_fields?: string[];
  achievement_require_fields?: string[];
  behaviour_hidden_fields_on_entry?: string[];
  achievement_hidden_fields_on_entry?: string[];
  detentionmanagement_require_fields?: string[];
  behaviour_points_editable?: boolean;
  achievement_points_editable?: boolean;
  detentionmanagement_enabled?: boolean;
  behaviour_delete_student?: boolean;
  achievement_delete_student?: boolean;
}

/** The lists whose first entry names the field, so that a searchable list without a choice reads like its label. */
export const namedFields = [
  ['behaviour_types', 'description', 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR_TYPE'],
  ['behaviour_times', 'name', 'ACHIEVEMENT_BEHAVIOUR.TIME'],
  ['behaviour_locations', 'name', 'ACHIEVEMENT_BEHAVIOUR.LOCATION'],
  ['behaviour_bullying_types', 'name', 'ACHIEVEMENT_BEHAVIOUR.BULLYING_TYPE'],
  ['behaviour_activity_types', 'description', 'ACHIEVEMENT_BEHAVIOUR.ACTIVITY'],
  ['behaviour_actions_taken', 'name', 'ACHIEVEMENT_BEHAVIOUR.ACTION_TAKEN'],
  ['achievement_award_types', 'name', 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT_AWARD'],
  ['achievement_types', 'description', 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT_TYPE'],
  ['achievement_activity_types', 'description', 'ACHIEVEMENT_BEHAVIOUR.ACTIVITY'],
] as const;
