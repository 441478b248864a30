import { sameId } from '../../core/utilities/same-id';

type Id = string | number;

/** Staff are parents to their own child, wherever they look: what the school notes on families is not for them there. */
export function isOwnChild(user: { children?: readonly { id: Id }[] } | null | undefined, learnerId?: Id): boolean {
  return !!user?.children?.some(({ id }) => sameId(id, learnerId));
}
