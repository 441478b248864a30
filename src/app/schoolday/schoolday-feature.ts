import { Feature } from '../core/feature';
import { absenceFeature } from './absence/absence-feature';
import { attendanceFeature } from './attendance/attendance-feature';
import { examsFeature } from './exams/exams-feature';
import { registersFeature } from './registers/registers-feature';
import { timetableFeature } from './timetable/timetable-feature';

/** Registers, attendance, timetables, exams and absences. */
export const schooldayFeatures: Feature[] = [
  registersFeature,
  timetableFeature,
  attendanceFeature,
  absenceFeature,
  examsFeature,
  { modals: () => import('./schoolday-modals').then((file) => file.schooldayModals) },
];
