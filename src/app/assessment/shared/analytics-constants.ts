/** The reports' ids, and the code of a filter's choice "all". */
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
