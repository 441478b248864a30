import { CollectionLookups, LookupItem } from '../../services/data-collection-records';

const fallbackContactPriorityConstraint = { maximum: 10, minimum: 0 };
const NONE: LookupItem[] = [];

/** One of the school's lists; empty where it has none of that name. */
export function lookupList(lookups: CollectionLookups, key: string | undefined): LookupItem[] {
  const list = lookups[key ?? ''];
  return Array.isArray(list) ? list : NONE;
}

export function getActiveOptions(lookups: CollectionLookups, key: string | undefined): LookupItem[] {
  return lookupList(lookups, key).filter(({ active }) => active);
}

/** The ids must be the same in type too. */
export function getLookupItemName(lookups: CollectionLookups, key: string | undefined, id: unknown): string {
  return lookupList(lookups, key).find((item) => item.id === id)?.description ?? '';
}

export function contactPriorityConstraint(lookups: CollectionLookups): { maximum: number; minimum: number } {
  return lookups.contact_priority_constraint ?? fallbackContactPriorityConstraint;
}
