import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

/** A learner's exams. */
export const examsFeature: Feature = {
  states: [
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
    emptyState(
      {
        name: 'student.exams',
        url: '/exams',
        abstract: true,
        data: {
          title: 'EXAM.MY_EXAMS',
          pageClass: 'p-student p-exams',
          headerGradientColors: { from: '#4889ec', to: '#4ba8e7' },
        },
      },
      'exams',
    ),
    { name: 'student.exams.list', url: '/list?page', data: { title: 'EXAM.EXAMS', parentState: 'student' } },
  ],
};
