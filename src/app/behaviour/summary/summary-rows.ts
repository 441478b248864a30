/*
 * Turns the records of a summary into rows for a table, with names looked up in the lists that
 * came with the data or in the lookups. recordRows starts from recordsOf, which makes an empty
 * list of absent data, and resolves ids through byId. An id that finds nothing gives an empty
 * text, not an error. Each row keeps its source record, so values without a column of their own,
 * such as the points, stay within reach.
 */
import { sameId } from '../../core/utilities/same-id';
import { formats } from '../../ui/dates/date-formats';
import { formatDate, readAnyDate } from '../../ui/dates/dates';
import { BehaviourAchievementLookups } from '../services/behaviour-lookups';
import { SummaryData, PointsRecord, RecordKind } from '../services/behaviour-records';

/** A record with the names that its ids stand for; what is not known is empty. */
export interface RecordRow {
  record: PointsRecord;
  /** In milliseconds, to sort by. */
  time: number | undefined;
  date: string;
  /** One a line. */
  types: string;
  recordedTeacherFullName: string;
  comments: string;
  action: string;
  activity: string;
  location: string;
  status: string;
  award: string;
}

/**
 * The cast only satisfies the type of sameId: a record without an action or a teacher passes
 * undefined here.
 */
function byId<T extends { id: number | string }>(list: readonly T[] | null | undefined, id: unknown): T | undefined {
  return list?.find((item) => sameId(item.id, id as string));
}

export function recordsOf(kind: RecordKind, data: SummaryData | undefined): PointsRecord[] {
  return data?.[kind] ?? [];
}

/**
 * Only a list that contains 'points' hides them; with no list, or another sort of value, they
 * show.
 */
export function isPointsVisible({ hide_fields }: SummaryData): boolean {
  return !(Array.isArray(hide_fields) && hide_fields.includes('points'));
}

export function getTotalPoints(records: readonly PointsRecord[]): number {
  // parseInt keeps the whole part, so '2.5' adds 2; what is no number gives NaN, which the
  // fallback turns into 0.
  return records.reduce((sum, { points }) => sum + (parseInt(String(points), 10) || 0), 0);
}

export function recordRows(kind: RecordKind, data: SummaryData, lookups: BehaviourAchievementLookups): RecordRow[] {
  return recordsOf(kind, data).map((record) => {
    const teacher = byId(data.employees, record.recorded?.employee_id);
    const action = byId(lookups.behaviour_actions_taken, record.action_taken?.id);
    return {
      record,
      time: readAnyDate(record.date)?.valueOf(),
      date: formatDate(record.date, formats.defaultDate),
      types: (record.type_ids ?? []).map((id) => byId(lookups[`${kind}_types`], id)?.description ?? '').join('\n'),
      recordedTeacherFullName: [teacher?.title, teacher?.forename, teacher?.surname].filter(Boolean).join(' '),
      comments: record.comments ?? '',
      action: action?.name || action?.description || '',
      activity: byId(lookups.achievement_activity_types, record.activity_id)?.description ?? '',
      location: byId(lookups.behaviour_locations, record.location_id)?.name ?? '',
      status: byId(lookups.behaviour_statuses, record.status_id)?.name ?? '',
      award: byId(lookups.achievement_award_types, record.award?.id)?.name ?? '',
    };
  });
}
