import { PageState } from '../core/routing/page-state';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** The same subjects in the pages that staff see of one learner. */
export const learnerSchooldayStates: PageState[] = [
  emptyState(
    {
      name: 'student.timetable',
      url: '/timetable',
      abstract: true,
      data: { title: 'TIMETABLE.TIMETABLE', pageClass: 'p-student p-timetable' },
    },
    'timetable',
  ),
  { name: 'student.timetable.list', url: '/list?day', data: { parentState: 'student' } },
  emptyState(
    {
      name: 'student.attendance',
      url: '/attendance',
      abstract: true,
      data: { pageClass: 'p-student p-attendance' },
    },
    'attendance',
  ),
  {
    name: 'student.attendance.list',
    url: '/list?page',
    data: { title: 'ATTENDANCE.ATTENDANCE', parentState: 'student' },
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
];
