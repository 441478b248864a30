/** Somebody whom a switch of the header shows or offers. */
export interface HeaderPerson {
  id: string;
  forename: string;
  surname: string;
  fullName?: string;
  photo?: string | null;
}

export interface WayBack {
  state: string;
  params?: Record<string, unknown>;
  /** Takes the place of the plain move, once unsaved changes have been asked about. */
  go?: () => unknown;
}

/** Lets staff look at a colleague's data; it shows once the page has filled the teachers' `filteredTeachers`. */
export interface TeacherSwitch {
  /** The right to it; all staff have it if unsaid. */
  capability?: string;
  /** The signed-in person is not offered. */
  isWithoutUser?: boolean;
  /** Follows a pick, which is `selectedTeacher` by then; the page is entered again if unsaid. */
  onPick?: (teacher: HeaderPerson) => unknown;
}

/** A switch among people whom the feature keeps itself. */
export interface UserSwitch {
  current: HeaderPerson;
  people: readonly HeaderPerson[];
  onPick: (person: HeaderPerson) => unknown;
}

export interface HeaderButton {
  icon: string;
  /** Translation key of its spoken name. */
  label: string;
  run: () => unknown;
}

/**
 * What the header does on a page and its sub-pages; a sub-page's own field counts first. It may come with the page's
 * code, and its functions may use `inject`. `userSwitch` and `button` are asked whenever the header is drawn.
 */
export interface PageHeader {
  /** In a wide window. */
  teacherSwitch?: TeacherSwitch;
  /** In a wide window. */
  userSwitch?: () => UserSwitch | null;
  /** In a narrow window. */
  button?: () => HeaderButton | null;
  /** Where the way back leads, given the page's parameters; to its `parentState` if this gives nothing. */
  wayBack?: (params: Record<string, unknown>) => WayBack | null;
}
