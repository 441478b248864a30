import { sameId } from '../../core/utilities/same-id';
import { RecordId } from './registers-records';

/** An achievement or a behaviour incident. */
export interface BehaviourDetail {
  date?: string;
  recorded_by_id?: RecordId;
  type_id?: RecordId;
  additional_types?: { id: RecordId }[];
  students?: { points?: number }[];
  location_id?: RecordId;
  comments?: string;
  lesson_information?: string;
  teacherName?: string;
  types?: string[];
  points?: number;
  location?: string;
}

export interface NoteDetail {
  summary?: string;
  comments?: string;
  document_id?: RecordId;
  attachments?: { identifier: string; name: string }[];
}

/** What a teacher may look up about a learner from a register. */
export interface LearnerRegisterDetails {
  personal_pronouns?: string;
  sen_status?: { display_code: string; description: string } | null;
  important_notes?: { type_name: string; comment: string }[];
  custom_tags?: { name: string; value: string }[];
  kelmo_logged_low_mood?: string | null;
  behaviour?: {
    achievements?: BehaviourDetail[] | null;
    incidents?: BehaviourDetail[] | null;
    detentions?: {
      date?: string;
      start_time?: string;
      end_time?: string;
      reason?: string;
      location?: string;
      attended?: string | boolean;
    }[];
  };
  sen_exam_access_arrangements?: { arrangement?: string; extra_time?: unknown; comment?: string }[];
  sen_current_needs?: {
    ranking?: string | number;
    start_date?: string;
    description?: string;
    need_type?: { description: string };
    needType?: string;
  }[];
  sen_documents?: (NoteDetail & { type?: string; date?: string })[];
  sen_strategies?: { title?: string; strategy?: string }[];
  medical_conditions?: { condition?: { description: string }; description?: string; notes?: NoteDetail[] }[];
  parental_consents?: { description?: string; granted?: boolean }[];
}

/** The lists in which ids of the details are looked up. */
export interface DetailLookups {
  achievement_types?: { id: RecordId; description: string }[];
  behaviour_types?: { id: RecordId; description: string }[];
  behaviour_locations?: { id: RecordId; name: string }[];
}

/** The members of staff who wrote something down, each once, achievements first. */
export function recordersOf({ behaviour }: LearnerRegisterDetails): RecordId[] {
  const entries = [...(behaviour?.achievements ?? []), ...(behaviour?.incidents ?? [])];
  const ids = entries.flatMap(({ recorded_by_id }) => recorded_by_id ?? []);
  return ids.filter((id, place) => ids.findIndex((other) => sameId(other, id)) === place);
}

/** Adds the names that stand for ids, and a dash for what is not said. */
export function completeDetails(
  details: LearnerRegisterDetails,
  teachers: { id: string; fullName?: string }[],
  lookups: DetailLookups | null,
): LearnerRegisterDetails {
  const { achievements, incidents } = details.behaviour ?? {};
  for (const entry of achievements ?? []) completeEntry(entry, teachers, lookups?.achievement_types);
  for (const entry of incidents ?? []) {
    completeEntry(entry, teachers, lookups?.behaviour_types);
    entry.location = lookups?.behaviour_locations?.find(({ id }) => id === entry.location_id)?.name;
  }
  for (const need of details.sen_current_needs ?? []) {
    if (need.need_type) need.needType = need.need_type.description;
  }
  for (const medical of details.medical_conditions ?? []) {
    if (medical.condition) medical.description = medical.condition.description;
  }
  for (const arrangement of details.sen_exam_access_arrangements ?? []) {
    if (typeof arrangement.extra_time !== 'boolean') arrangement.extra_time = '-';
  }
  return details;
}

function completeEntry(
  entry: BehaviourDetail,
  teachers: { id: string; fullName?: string }[],
  types: DetailLookups['behaviour_types'],
): void {
  entry.teacherName = teachers.find(({ id }) => sameId(id, entry.recorded_by_id))?.fullName;
  const typeIds = [entry.type_id, ...(entry.additional_types ?? []).map(({ id }) => id)];
  entry.types = typeIds.flatMap((typeId) => types?.find(({ id }) => sameId(id, typeId))?.description ?? []);
  if (entry.students?.length) entry.points = entry.students[0].points;
}
