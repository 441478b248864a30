import { ContactDetailItem, DetailKind, DetailLookups, UserType } from '../../services/data-collection-records';

/** Where an entry may be put: where its owner may have one, and no other entry is unless the school allows that. */
export function filterTakenLocations(
  lookups: DetailLookups | undefined,
  userType: UserType,
  entries: ContactDetailItem[],
  own: string | null = null,
): string[] {
  if (!lookups?.locations) return lookups?.location ?? [];
  const names = lookups.locations[userType] ?? [];
  if (lookups.locations.allow_duplicate) return names;
  return names.filter((name) => name === own || !entries.some(({ location }) => location === name));
}

export function isAddButtonDisabled(
  lookups: DetailLookups | undefined,
  userType: UserType,
  entries: ContactDetailItem[],
): boolean {
  const locations = lookups?.locations;
  return (
    !!locations?.[userType] && !locations.allow_duplicate && !filterTakenLocations(lookups, userType, entries).length
  );
}

/** One entry of a field is primary, one number is main, and one e-mail address of each location; or none is. */
export function toggleFlag(
  kind: DetailKind,
  flag: 'main' | 'primary',
  entry: ContactDetailItem,
  entries: ContactDetailItem[],
): void {
  for (const other of rivalsOf(kind, flag, entry, entries)) other[flag] = false;
  entry[flag] = !entry[flag];
}

/** A new entry stands in for one of its location that was deleted, unless another has taken that one's mark by now. */
export function takeOverFlags(
  kind: DetailKind,
  flags: readonly { name: 'main' | 'primary' }[],
  entry: ContactDetailItem,
  deleted: ContactDetailItem[],
  entries: ContactDetailItem[],
): void {
  const former = deleted.filter(({ location }) => location && location === entry.location);
  for (const { name: flag } of flags) {
    const isFree = !rivalsOf(kind, flag, entry, entries).some((other) => other[flag]);
    if (isFree && former.some((one) => one[flag])) entry[flag] = true;
  }
}

function rivalsOf(
  kind: DetailKind,
  flag: 'main' | 'primary',
  entry: ContactDetailItem,
  entries: ContactDetailItem[],
): ContactDetailItem[] {
  const isPerLocation = kind === 'emails' && flag === 'main';
  return entries.filter((other) => other !== entry && (!isPerLocation || other.location === entry.location));
}

/** An entry that comes to a location with a main one gives way to it. */
export function changeFieldItemLocation(
  entry: ContactDetailItem,
  location: string,
  entries: ContactDetailItem[],
): void {
  entry.location = location;
  if (entries.some((other) => other !== entry && other.location === location && other.main)) entry.main = false;
}
