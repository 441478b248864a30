import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** How a learner is doing. */
export const wellbeingFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'student.wellbeing',
        url: '/wellbeing',
        data: {
          title: 'WELLBEING.STUDENTS_WELLBEING_REPORT',
          pageClass: 'p-wellbeing p-student',
          headerGradientColors: { from: '#D63B75', to: '#D63B8F' },
          parentState: 'student',
          requiresRoles: ['employee', 'parent'],
        },
      },
      'kelmo_studentsnapshotreport',
    ),
  ],
};
