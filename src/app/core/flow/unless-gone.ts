import { closeMessage } from '../faults/faults';
import { sameId } from '../utilities/same-id';

type Id = string | number;

/**
 * Deletes a record. What can't be deleted may have gone already, by a colleague or by an earlier press whose answer was
 * lost: then there is no reply. `read` gives the records that are left, if it can.
 */
export async function unlessGone<Reply>(
  id: Id,
  { send, read }: { send: () => Promise<Reply>; read: () => Promise<readonly { id: Id }[] | null | undefined> },
): Promise<Reply | undefined> {
  try {
    return await send();
  } catch (failure) {
    const left = await read().catch(() => null);
    if (!left || left.some((one) => sameId(one.id, id))) throw failure;
    closeMessage(failure);
    return undefined;
  }
}
