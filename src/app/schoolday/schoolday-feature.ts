import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Registers, attendance, timetables, exams and absences. */
export const schooldayFeature: Feature = {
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
        name: 'attendance',
        url: '/attendance',
        abstract: true,
        data: {
          title: 'ATTENDANCE.MY_ATTENDANCE',
          pageClass: 'p-attendance',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          requiresAuth: true,
        },
      },
      'attendance',
    ),
    { name: 'attendance.list', url: '/list?page', data: { parentState: 'home' } },
    emptyState({ name: 'exams', url: '/exams', abstract: true }, 'exams'),
    {
      name: 'exams.list',
      url: '/list?page',
      data: {
        title: 'EXAM.MY_EXAMS',
        pageClass: 'p-exams',
        headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
        parentState: 'home',
        requiresAuth: true,
      },
    },
  ],
};
