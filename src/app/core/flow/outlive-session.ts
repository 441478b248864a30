import { SESSION_ENDED } from '../faults/faults';
import { SessionRenewal } from '../session/session-renewal';

/**
 * Sends what nobody should have to ask for twice: what no form holds any more, as a field that saves itself, and a
 * booking. When the session ends under it the school has done nothing of it, and is asked again once the same user has
 * signed in over the page.
 */
export async function outliveSession<Reply>(send: () => Reply | Promise<Reply>): Promise<Reply> {
  SessionRenewal.unheld++;
  try {
    for (;;) {
      try {
        return await send();
      } catch (failure) {
        if (failure !== SESSION_ENDED || !(await SessionRenewal.settled)) throw failure;
      }
    }
  } finally {
    SessionRenewal.unheld--;
  }
}
