import { reportFault } from '../../core/faults/faults';
import { isUnanswered } from '../../core/request/request-error';

/**
 * Fetches what a change has changed, or may have changed when its answer was lost. The change stands even if that fails,
 * and waits for nothing.
 */
export async function reloadAfter<T>(change: Promise<T>, reload: () => Promise<unknown>): Promise<T> {
  try {
    const reply = await change;
    reload().catch(reportFault);
    return reply;
  } catch (failure) {
    if (isUnanswered(failure)) reload().catch(reportFault);
    throw failure;
  }
}
