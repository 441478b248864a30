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

export interface SessionEnd {
  id: Id;
  /** "YYYY-MM-DD HH:mm" */
  end_time: string;
}

/** The question before a session is made to lie in another. */
export const OVERLAP = { title: 'MODAL_TITLE.ARE_YOU_SURE', message: 'EVENT.SESSIONS_OVERLAP' };

/** "YYYY-MM-DD HH:mm" */
interface Times {
  start_time: string;
  end_time: string;
}

/** Whether a session lies in one of the others, so that each teacher's time would be offered twice. */
export function isOverlapping(session: Times, others: readonly Times[]): boolean {
  return others.some((other) => session.start_time < other.end_time && other.start_time < session.end_time);
}

export function getPreparedSessions(sessions: ParentEventSession[]): EditedSession[] {
  return sessions.map(({ id, start_time, end_time }) => ({
    id,
    start_time: utcDateTime(start_time),
    end_time: utcTime(end_time),
    minTime: utcTime(end_time),
  }));
}

/** When they end, each on the day of its start. */
export function endsOf(sessions: EditedSession[]): SessionEnd[] {
  return sessions.map((session) => ({ id: session.id, end_time: timesOf(session).end_time }));
}

export function changedEnds(sessions: EditedSession[]): SessionEnd[] {
  return endsOf(sessions.filter(isChanged));
}

/** One that was lengthened now lies in another. */
export function doChangesOverlap(sessions: EditedSession[]): boolean {
  const othersOf = (session: EditedSession) => sessions.filter((other) => other !== session).map(timesOf);
  return sessions.some((session) => isChanged(session) && isOverlapping(timesOf(session), othersOf(session)));
}

const isChanged = ({ end_time, minTime }: EditedSession) => end_time !== minTime;

const timesOf = ({ start_time, end_time }: EditedSession): Times => ({
  start_time,
  end_time: start_time.slice(0, -5) + end_time,
});
