import { VideoAppointment } from '../services/evening-records';
import { parseServerUtcDateTime } from '../services/server-times';
import { DUPLICATE_IDENTITY } from './rooms/video-rooms';

/** The period of the countdowns. */
export const TICK = 500;
/** An appointment with no more than this left is not worth joining. */
const TOO_SHORT = 5_000 + TICK;

/** The server's clock, read like its other times, so that neither the device's clock nor its zone matters. */
export class ServerClock {
  private _timeDifference = -new Date().getTimezoneOffset() * 60_000;

  setTo(now: string): void {
    const difference = +parseServerUtcDateTime(now) - Date.now();
    if (!Number.isNaN(difference)) this._timeDifference = difference;
  }

  /** Milliseconds; none for what is past, or no time at all. */
  until(time: string): number {
    return Math.max(+parseServerUtcDateTime(time) - Date.now() - this._timeDifference, 0) || 0;
  }
}

/** The appointments still to come, without the one that the user has ended. */
export function actualAppointments(all: VideoAppointment[], left: unknown, clock: ServerClock): VideoAppointment[] {
  return all.filter((one) => contentOf(one) !== contentOf(left) && clock.until(one.end_time) > TOO_SHORT);
}

/** The same text for the same content, in whatever order the members came. */
function contentOf(record: unknown): string {
  return JSON.stringify(record, (_, value) =>
    value && typeof value === 'object' ? Object.fromEntries(Object.entries(value).sort(byName)) : value,
  );
}

function byName([a]: [string, unknown], [b]: [string, unknown]): number {
  return a < b ? -1 : 1;
}

/** Whom the user meets. Staff who are parents can be on the other side than their window supposes. */
export function otherSideOf({ employee, parent }: VideoAppointment, isTeacher: boolean, ownName: string): string {
  const [other, own] = isTeacher ? [parent, employee] : [employee, parent];
  return (other?.name === ownName ? own : other)?.name ?? '';
}

/** How long to wait after a room has gone, and what to say if that came from outside. */
export function afterDisconnection(isOwn: boolean, code = 0): { text: string; wait: number } {
  if (code === DUPLICATE_IDENTITY) return { text: 'ERROR_NOTIFICATION.VIDEO_DISCONNECTED_ONE_PLACE', wait: 30_000 };
  const text = 'ERROR_NOTIFICATION.DISCONNECTED';
  if (code >= 53_000 && code <= 53_999) return { text, wait: 15_000 };
  return { text, wait: isOwn ? 0 : 5_000 };
}
