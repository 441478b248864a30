/*
 * Declares the attendance routes twice, once as a page of its own and once inside the student
 * page, each as an abstract state with a list below it. Both lists use the same `listPage`, and
 * their `page` parameter names the tab.
 */
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/**
 * The import runs when a state first needs a part, so the pages stay out of the first download;
 * later calls get the same module.
 */
const pages = () => import('./attendance-pages');

/** A learner's attendance in figures. */
export const attendanceFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'attendance',
        url: '/attendance',
        abstract: true,
        data: {
          title: 'ATTENDANCE.MY_ATTENDANCE',
          pageClass: 'p-attendance',
          headerGradientColors: { from: '#eca54a', to: '#eca54a' },
          requiresAuth: true,
          isAboutLearner: true,
          nextDay: true,
        },
      },
      async () => (await pages()).attendancePage,
    ),
    lazyState(
      { name: 'attendance.list', url: '/list?page', data: { parentState: 'home' } },
      async () => (await pages()).listPage,
    ),
    lazyState(
      {
        name: 'student.attendance',
        url: '/attendance',
        abstract: true,
        data: { pageClass: 'p-student p-attendance', nextDay: true },
      },
      async () => (await pages()).studentAttendancePage,
    ),
    lazyState(
      {
        name: 'student.attendance.list',
        url: '/list?page',
        data: { title: 'ATTENDANCE.ATTENDANCE', parentState: 'student' },
      },
      async () => (await pages()).listPage,
    ),
  ],
};
