import { Feature } from '../core/feature';
import { lazyState } from '../core/routing/page-state';
import { emptyState } from '../screens/shared/empty-page/empty-state';
import { learnerSchooldayStates } from './learner-states';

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
    lazyState(
      {
        name: 'registers',
        abstract: true,
        data: {
          title: 'REGISTER.REGISTERS',
          pageClass: 'p-registers',
          headerGradientColors: { from: '#4996cd', to: '#8282c6' },
          parentState: 'home',
          requiresRoles: ['employee'],
        },
      },
      async () => (await import('./registers/registers-pages')).registersPage,
    ),
    // Another date changes the address alone: the lobby loads that day's registers itself.
    lazyState(
      { name: 'registers.lobby', url: '/registers?date', params: { date: { dynamic: true } } },
      async () => (await import('./registers/registers-pages')).lobbyPage,
    ),
    lazyState(
      {
        name: 'registers.change-teacher',
        url: '/registers/change-teacher?date',
        data: { parentState: 'registers.lobby' },
      },
      async () => (await import('./registers/registers-pages')).changeTeacherPage,
    ),
    lazyState(
      {
        name: 'registers.register',
        url: '/registers/register/{id:int}/:page?date',
        data: { parentState: 'registers.lobby' },
      },
      async () => (await import('./registers/registers-pages')).registerPage,
    ),
    emptyState(
      {
        name: 'timetable',
        url: '/timetable',
        abstract: true,
        data: {
          title: 'TIMETABLE.MY_TIMETABLE',
          pageClass: 'p-timetable',
          headerGradientColors: { from: '#FF6C5D', to: '#FF745D' },
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'timetable',
    ),
    { name: 'timetable.list', url: '/list' },
    ...learnerSchooldayStates,
  ],
  modals: () => import('./schoolday-modals').then((file) => file.schooldayModals),
};
