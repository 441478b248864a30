const OWN_NAMES: Record<string, string> = {
  Male: 'STUDENT_ACCOUNT_DETAILS.MALE',
  Female: 'STUDENT_ACCOUNT_DETAILS.FEMALE',
  'Discover Groups:': 'GROUP.DISCOVER_GROUPS',
  'My classes:': 'GROUP.MY_CLASSES',
};

/**
 * The translation key of an entry that the client itself has put into a filter's list. The entry stays English, for the
 * school is sent it so.
 */
export function ownNameKey(entry: { id?: string | number | null; name?: string; title?: string }): string | undefined {
  const { id, name = '', title } = entry;
  if (id === null) return 'FORM_SELECT.ALL';
  return OWN_NAMES[title ?? (id === undefined ? name : '')];
}
