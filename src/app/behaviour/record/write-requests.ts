import { formats } from '../../ui/dates/date-formats';
import { readAnyDate } from '../../ui/dates/dates';
import { DescribedLookup } from '../services/behaviour-lookups';
import { AchievementWriteRequest, BehaviourWriteRequest, PointsRecord } from '../services/behaviour-records';

type Id = number | string;

export interface Choice {
  id?: Id | null;
}

/** What is entered in the record form. */
export interface RecordValues {
  primaryType?: DescribedLookup | null;
  additionalTypes: DescribedLookup[];
  bullyingType?: Choice | null;
  activity?: Choice | null;
  actionTaken?: Choice | null;
  location?: Choice | null;
  dateOfAction?: string | null;
  actionedBy?: Choice | null;
  time?: Choice | null;
  date?: string | null;
  status?: Choice | null;
  /** As it stands in its field. */
  points?: string;
  selectedSession?: Choice | null;
  comment?: string;
}

const wholeNumber = (value: unknown) => parseInt(String(value), 10);

/** A placeholder's id and 0 are no choice. */
export function getIdOfData(choice: Choice | null | undefined): Id | undefined {
  return choice?.id && ![0, -1].includes(Number(choice.id)) ? choice.id : undefined;
}

/** The additional types count only when each of them has a number. */
export function pointsOf({ primaryType, additionalTypes }: RecordValues): number {
  const additional = additionalTypes.reduce((sum, { points }) => sum + wholeNumber(points), 0);
  return (wholeNumber(primaryType?.points) || 0) + (additional || 0);
}

export function arePointsValid(points: string | undefined): boolean {
  return /^\d+$/.test(points ?? '');
}

export function behaviourRequest(values: RecordValues, learnerIds: Id[], registerId?: Id): BehaviourWriteRequest {
  return withoutBlanks({
    learner_ids: learnerIds,
    type_ids: typeIdsOf(values),
    bullying_type_id: getIdOfData(values.bullyingType),
    points: wholeNumber(values.points),
    activity_id: getIdOfData(values.activity),
    action_id: getIdOfData(values.actionTaken),
    location_id: getIdOfData(values.location),
    action_date: values.dateOfAction ?? undefined,
    date: values.date ?? undefined,
    action_employee_id: getIdOfData(values.actionedBy),
    time_id: getIdOfData(values.time),
    status_id: getIdOfData(values.status),
    comments: values.comment,
    register_id: registerId,
  });
}

export function achievementRequest(values: RecordValues, learnerIds: Id[], registerId?: Id): AchievementWriteRequest {
  return withoutBlanks({
    learner_ids: learnerIds,
    type_ids: typeIdsOf(values),
    activity_id: getIdOfData(values.activity),
    date: values.date ?? undefined,
    comments: values.comment,
    points: wholeNumber(values.points),
    register_id: registerId,
  });
}

/** A learner's record that may have come of a request whose answer was lost. */
export function isMadeBy({ type_ids, date, comments }: PointsRecord, request: AchievementWriteRequest): boolean {
  const textOf = (ids?: Id[] | null) => (ids ?? []).map(String).sort().join();
  const isSameDay = !request.date || readAnyDate(date)?.format(formats.apiDate) === request.date;
  return isSameDay && textOf(type_ids) === textOf(request.type_ids) && (comments ?? '') === (request.comments ?? '');
}

function typeIdsOf({ primaryType, additionalTypes }: RecordValues): Id[] {
  return [primaryType, ...additionalTypes].flatMap((type) => getIdOfData(type) ?? []);
}

function withoutBlanks<Request extends object>(request: Request): Request {
  const blanks: unknown[] = [undefined, null, '', NaN, -1];
  return Object.fromEntries(Object.entries(request).filter(([, value]) => !blanks.includes(value))) as Request;
}
