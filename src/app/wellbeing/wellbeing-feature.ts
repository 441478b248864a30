import { inject } from '@angular/core';
import { Feature } from '../core/feature';
import { lazyState } from '../core/routing/page-state';
import { RoleFlagsService } from '../core/session/role-flags-service';

/** How a learner is doing. */
export const wellbeingFeature: Feature = {
  states: [
    lazyState(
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
        // A learner's other pages are for staff.
        header: { wayBack: () => (inject(RoleFlagsService).isEmployee ? null : { state: 'home' }) },
      },
      async () => (await import('./wellbeing-report-page')).wellbeingReportPage,
    ),
  ],
};
