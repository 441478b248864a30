import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** Absences that parents report and the office follows up. */
export const absenceFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'absence-reporting',
        url: '/absence-reporting',
        data: {
          title: 'ABSENCE_MANAGEMENT.ABSENCE_REPORT',
          pageClass: 'p-absence',
          headerGradientColors: { from: '#873EEA', to: '#8E54E9' },
          parentState: 'home',
          requiresRoles: ['parent'],
        },
      },
      'attendance_absencereporting',
    ),
    emptyState(
      {
        name: 'absence-management',
        url: '/absence-management',
        abstract: true,
        data: {
          title: 'ABSENCE_MANAGEMENT.ABSENCE_MANAGEMENT',
          pageClass: 'p-absence-management',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          parentState: 'home',
          requiresRoles: ['employee'],
        },
      },
      'attendance_absencemanagement',
    ),
    { name: 'absence-management.absences', url: '/absences' },
    { name: 'absence-management.registers', url: '/registers' },
  ],
};
