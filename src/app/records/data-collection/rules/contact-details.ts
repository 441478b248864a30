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
  const isPerLocation = kind === 'emails' && flag === 'main';
  for (const other of entries) {
    if (other !== entry && (!isPerLocation || other.location === entry.location)) other[flag] = false;
  }
  entry[flag] = !entry[flag];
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
