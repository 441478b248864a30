import { sameId } from '../../core/utilities/same-id';

type Id = string | number;

/** A callout as the school sends it; nothing is written into it. */
export interface CalloutItem {
  id: Id;
  created?: string | null;
  from_employee_id?: Id | null;
  attending_employee_id?: Id | null;
  acknowledged?: boolean | null;
  message?: string | null;
}

export function linesOf({ message }: CalloutItem): string[] {
  return (message ?? '').split(/[\r\n]+/).filter(Boolean);
}

/**
 * Listed callouts as they have been read again, below those that are new, the newest first. A row that has changed since
 * the list was as `before`, when the reading began, is newer than what was read.
 */
export function withRead(listed: CalloutItem[], read: CalloutItem[], before = listed): CalloutItem[] {
  const fresh = new Map(read.map((callout) => [String(callout.id), callout]));
  const known = listed.map((old) => (before.includes(old) && fresh.get(String(old.id))) || old);
  for (const { id } of listed) fresh.delete(String(id));
  return [...[...fresh.values()].toSorted((one, other) => Number(other.id) - Number(one.id)), ...known];
}

/** A callout that is listed already gives up its old row. */
export function withFirst(callouts: CalloutItem[], first: CalloutItem): CalloutItem[] {
  return [first, ...callouts.filter(({ id }) => !sameId(id, first.id))];
}
