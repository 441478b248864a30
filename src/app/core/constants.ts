/** Fixed values that several rooms share, in named groups. */

export const absenceManagementStatesConstants = {
  ABSENCES: 'absence-management.absences',
  REGISTERS: 'absence-management.registers',
} as const;

export const animationConstantsService = { IMMEDIATE: 0 } as const;

export const calendarEventSourceConstants = { SIMS: 'SIMS', QUORVEL: 'Quorvel', OTHER: 'Other' } as const;

export const calendarEventSourceColors: Record<string, string> = {
  [calendarEventSourceConstants.SIMS]: '#DC143C',
  [calendarEventSourceConstants.QUORVEL]: '#228B22',
  [calendarEventSourceConstants.OTHER]: '#0000CD',
};

export const calendarEventSourceValues: readonly string[] = Object.values(calendarEventSourceConstants);

export const commonConstants = {
  /** Milliseconds of touch that make a long press. */
  TOUCH_LONG_PRESS_DURATION: 500,
  /** Pixels of movement that end a pending long press. */
  ACCIDENTAL_MOVEMENT_THRESHOLD: 10,
  /** Pixels along the finger's path from which a touch counts as moved. */
  ACCIDENTAL_MOVEMENT_THRESHOLD_MIN: 5,
} as const;

export const conditionConstants = { IS_NOT_EXIST: -1 } as const;

export const defaultDataConstants = { noDataString: '-' } as const;

export const delayConstantsService = {
  WAIT_END_OF_DIGEST_CYCLE: 0,
  /** Milliseconds that a page takes to leave before the next one may open. */
  WAIT_END_OF_STATE_ANIMATION_OUT: 400,
} as const;

export const deviceMarginConstants = {
  /** Window width in pixels up to which the phone layout holds. */
  MOBILE_MARGIN: 740,
  /** Window width in pixels up to which a screen counts as a tablet's. */
  TABLET_MARGIN: 880,
} as const;

export const documentAccessConstants = { N_A: 'N/A' } as const;

export const DOMElementsService = {
  get HTML(): HTMLElement {
    return document.documentElement;
  },
  get UI_VIEW(): HTMLElement | null {
    return document.querySelector('ui-view');
  },
};

export const homeworkConstants = {
  /** Homework sources whose list records lack the details. */
  MISSED_HOMEWORK_DETAILS_VALUE: ['Quorvel', 'MicrosoftTeams'],
} as const;

export const homeworkOverviewConstants = {
  HOMEWORK_OVERVIEW_YEARS_STATE: 1,
  HOMEWORK_OVERVIEW_SUBJECT_STATE: 2,
  HOMEWORK_OVERVIEW_GROUP_STATE: 3,
  /** The entry for homework without a year of its own. */
  HOMEWORK_OVERVIEW_UNKNOWN_YEAR_ID: '-1',
} as const;

export const analyticsConstants = {
  HOMEWORK_OVERVIEW_ID: 'homeworkoverview',
  DOCUMENT_ACCESS_REPORT_ID: 'documentaccessreport',
  CALLOUT_OVERVIEW_ID: 'employeecalloutoverview',
  CLUB_ATTENDANCE_OVERVIEW_ID: 'clubattendanceoverview',
  ACHIEVEMENT_OVERVIEW_ID: 'achievementoverview',
  BEHAVIOUR_OVERVIEW_ID: 'behaviouroverview',
  ATTENDANCE_STATUTORY_OVERVIEW_ID: 'attendancestatutoryoverview',
  SELECT_ALL_CODE: '-',
} as const;

export const noticeboardConstants = {
  states: {
    NOTICEBOARD: 'noticeboard.list',
    MANAGE_SNIPPETS: 'noticeboard.manage-snippets',
    DOCUMENTS: 'noticeboard.documents',
  },
} as const;
