/*
 * Declares the routes to a learner's exams twice, once on their own and once within the student
 * pages. Each is an abstract parent with a list below it, and both lists load the same part, so
 * they choose the tab and fetch the data alike.
 */
import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

/**
 * The import runs when a state first asks for its part. Later calls get the same module, so the
 * states share one set of parts.
 */
const pages = () => import('./exams-pages');

/** A learner's exams. */
export const examsFeature: Feature = {
  states: [
    lazyState({ name: 'exams', url: '/exams', abstract: true }, async () => (await pages()).examsPage),
    lazyState(
      {
        name: 'exams.list',
        url: '/list?page',
        data: {
          title: 'EXAM.MY_EXAMS',
          pageClass: 'p-exams',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
          parentState: 'home',
          requiresAuth: true,
          isAboutLearner: true,
          nextDay: true,
        },
      },
      async () => (await pages()).listPage,
    ),
    lazyState(
      {
        name: 'student.exams',
        url: '/exams',
        abstract: true,
        data: {
          title: 'EXAM.MY_EXAMS',
          pageClass: 'p-student p-exams',
          nextDay: true,
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
        },
      },
      async () => (await pages()).studentExamsPage,
    ),
    lazyState(
      { name: 'student.exams.list', url: '/list?page', data: { title: 'EXAM.EXAMS', parentState: 'student' } },
      async () => (await pages()).listPage,
    ),
  ],
};
