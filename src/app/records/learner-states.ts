import { PageState } from '../core/routing/page-state';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** The same records in the pages that staff see of one learner. */
export const learnerRecordsStates: PageState[] = [
  emptyState(
    {
      name: 'student.contact',
      url: '/contact',
      data: { title: 'CONTACT.CONTACTS', pageClass: 'p-student p-contact', parentState: 'student' },
    },
    'contact',
  ),
  emptyState(
    {
      name: 'student.medical',
      url: '/medical',
      data: { title: 'MEDICAL.MEDICAL_INFO', pageClass: 'p-medical p-student', parentState: 'student' },
    },
    'medical',
  ),
  emptyState(
    {
      name: 'student.sen',
      url: '/sen',
      data: {
        title: 'SEN.SEN',
        pageClass: 'p-sen p-student',
        headerGradientColors: { from: '#5f62d8', to: '#3988c6' },
        parentState: 'student',
      },
    },
    'sen',
  ),
];
