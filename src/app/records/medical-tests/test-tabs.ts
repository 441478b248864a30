import { TabItem } from '../../screens/services/navigation-service';

/** Everybody gets all three; the school decides what they hold. */
export const testTabs = (): TabItem[] => [
  { name: 'Medical tests', params: { page: 'medicaltest' } },
  { name: 'Staff Dashboard', params: { page: 'staff_dashboard' } },
  { name: 'Student Dashboard', params: { page: 'student_dashboard' } },
];
