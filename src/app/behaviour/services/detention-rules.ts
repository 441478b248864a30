import { byAlphabet } from '../../core/i18n/alphabet';
import { sameId } from '../../core/utilities/same-id';
import { formats } from '../../ui/dates/date-formats';
import { dayjs, formatDate, readAnyDate } from '../../ui/dates/dates';
import {
  DetentionAttendanceType,
  DetentionSessionRecord,
  LearnerData,
  ListedSession,
  OpenSession,
} from './detention-records';

/** The attendance of a learner who did not come: the only one that takes a reason. */
export const NOT_ATTENDED = 'NAT';

export function toListedSession(session: DetentionSessionRecord): ListedSession {
  const { description, date: day, start_time, end_time } = session;
  const date = (readAnyDate(`${day} ${start_time}`) ?? readAnyDate(day))?.toDate() ?? null;
  const sessionData = [description, formatDate(date, formats.defaultDate), start_time, end_time].join(' ');
  return { ...session, date, sessionData };
}

/** Those of today and later: a list that has stood open over night still has yesterday's. */
export function sessionsToCome(sessions: readonly ListedSession[] | null): ListedSession[] {
  return (sessions ?? []).filter(({ date }) => !date || !dayjs(date).isBefore(dayjs(), 'day'));
}

/** Those that can take the learners of a session, or those whom it has refused. */
export function otherSessions(sessions: readonly ListedSession[] | null, id?: ListedSession['id']): ListedSession[] {
  return sessionsToCome(sessions).filter((session) => !session.read_only && !sameId(session.id, id));
}

/** Shows who is in a session by now. Those who were shown stay the same records, as they may be ticked. */
export function takeStudents(shown: OpenSession, now: OpenSession): void {
  shown.students = now.students.map((learner) => {
    const known = shown.students.find(({ id }) => sameId(id, learner.id));
    return known ? Object.assign(known, learner) : learner;
  });
}

export function sameType(one: string | null | undefined, other: string | null | undefined): boolean {
  return !!one && one.toLowerCase() === other?.toLowerCase();
}

/** Each type once, whatever its case, written as in the first session that has it. */
export function detentionTypesOf(sessions: readonly Pick<ListedSession, 'description'>[]): string[] {
  const types = new Map<string, string>();
  for (const { description } of sessions) {
    if (description && !types.has(description.toLowerCase())) types.set(description.toLowerCase(), description);
  }
  return [...types.values()].sort(byAlphabet);
}

/** What is sent of a learner's form: nothing that its attendance has hidden, and an empty comment only in place of one. */
export function createLearnerData(
  data: LearnerData,
  attendTypes: readonly DetentionAttendanceType[],
  stored?: LearnerData,
): LearnerData {
  const { attended_code, attend_next_session, reason_for_non_attendance, staff_comments } = data;
  const isAbsent = attendTypes.find(({ code }) => code === attended_code)?.absent;
  return {
    ...(attended_code !== undefined && { attended_code }),
    ...(isAbsent && { attend_next_session }),
    ...(isAbsent && attended_code === NOT_ATTENDED && { reason_for_non_attendance }),
    ...((staff_comments || stored?.staff_comments) && { staff_comments: staff_comments ?? '' }),
  };
}
