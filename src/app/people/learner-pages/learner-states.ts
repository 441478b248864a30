import { PageState, lazyState } from '../../core/routing/page-state';

/** The pages in which staff work on one learner's data; each feature declares its own below `student`. */
export const learnerStates: PageState[] = [
  lazyState(
    {
      name: 'student',
      url: '/student/{studentId}',
      data: {
        title: 'ROLE.LEARNER',
        pageClass: 'p-student p-home',
        headerGradientColors: { from: '#4996cd', to: '#8282c6' },
        parentState: 'learners',
        requiresRoles: ['employee'],
      },
    },
    async () => (await import('./student-page')).studentPage,
  ),
  lazyState(
    {
      name: 'student.seating-plans',
      url: '/seating-plans',
      data: {
        title: 'SEATING_PLAN.SEATING_PLANS',
        pageClass: 'p-student-seating-plan p-student',
        headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
        parentState: 'student',
      },
    },
    async () => (await import('../seating/seating-plans-page')).seatingPlansPage,
  ),
];
