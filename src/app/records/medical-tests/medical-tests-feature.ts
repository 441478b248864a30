import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const medicalColors = { from: '#D63B75', to: '#D63B8F' };

/** Medical tests of learners and staff. */
export const medicalTestsFeature: Feature = {
  states: [
    ...(
      [
        ['medicaltest', '/medicaltest', 'MEDICAL.MY_MEDICAL_TESTS_INFO'],
        ['staff_dashboard', '/medicaltest/staff-dashboard', 'PAGE_TITLE.STAFF_DASHBOARD_INFO'],
        ['student_dashboard', '/medicaltest/student-dashboard', 'PAGE_TITLE.STUDENT_DASHBOARD_INFO'],
      ] as const
    ).map(([name, url, title]) =>
      emptyState(
        {
          name,
          url,
          data: { title, headerGradientColors: medicalColors, parentState: 'home', requiresAuth: true },
        },
        'medicaltest',
      ),
    ),
  ],
};
