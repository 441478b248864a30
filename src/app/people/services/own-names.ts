const GENDERS = { Male: 'STUDENT_ACCOUNT_DETAILS.MALE', Female: 'STUDENT_ACCOUNT_DETAILS.FEMALE' };

const OWN_NAMES: Record<string, string> = {
  ...GENDERS,
  'Discover Groups:': 'GROUP.DISCOVER_GROUPS',
  'My classes:': 'GROUP.MY_CLASSES',
};

const SCHOOL_WORDS: Record<string, string> = {
  ...GENDERS,
  Current: 'STUDENT_STATUS.CURRENT',
  Applicant: 'STUDENT_STATUS.APPLICANT',
  Leaver: 'STUDENT_STATUS.LEAVER',
  learner: 'ROLE.LEARNER',
  parent: 'ROLE.PARENT',
  employee: 'ROLE.MEMBER_OF_STAFF',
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

/** The translation key of a gender, status or role that the school names in English; another stands as it came. */
export function schoolWordKey(word: string | null | undefined): string {
  return SCHOOL_WORDS[word ?? ''] ?? word ?? '';
}
