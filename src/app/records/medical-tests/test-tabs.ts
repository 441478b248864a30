import { TabItem } from '../../screens/services/navigation-service';

/** Everybody gets all three; the school decides what they hold. */
export const testTabs = (): TabItem[] => [
  { name: 'MEDICAL.MY_MEDICAL_TESTS_INFO', params: { page: 'medicaltest' } },
  { name: 'MEDICAL.STAFF_TESTS', params: { page: 'staff_dashboard' } },
  { name: 'MEDICAL.LEARNER_TESTS', params: { page: 'student_dashboard' } },
];
