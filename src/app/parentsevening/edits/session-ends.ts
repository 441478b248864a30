import { Id, ParentEventSession } from '../services/evening-records';
import { utcDateTime, utcTime } from '../services/server-times';

export interface EditedSession {
  id: Id;
  /** "YYYY-MM-DD HH:mm" */
  start_time: string;
  /** "HH:mm" */
  end_time: string;
  /** The end as it was: a session can only grow. */
  minTime: string;
}

export function getPreparedSessions(sessions: ParentEventSession[]): EditedSession[] {
  return sessions.map(({ id, start_time, end_time }) => ({
    id,
    start_time: utcDateTime(start_time),
    end_time: utcTime(end_time),
    minTime: utcTime(end_time),
  }));
}

/** The ends that were changed, each on the day of its session's start. */
export function changedEnds(sessions: EditedSession[]): { id: Id; end_time: string }[] {
  return sessions
    .filter(({ end_time, minTime }) => end_time !== minTime)
    .map(({ id, start_time, end_time }) => ({ id, end_time: start_time.slice(0, -5) + end_time }));
}
