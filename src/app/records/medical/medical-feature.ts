import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const medicalColors = { from: '#D63B75', to: '#D63B8F' };

/** A learner's medical record. */
export const medicalFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'medical',
        url: '/medical',
        data: {
          title: 'MEDICAL.MY_MEDICAL_INFO',
          pageClass: 'p-medical',
          headerGradientColors: medicalColors,
          parentState: 'home',
          requiresRoles: ['learner', 'parent'],
        },
      },
      'medical',
    ),
    emptyState(
      {
        name: 'student.medical',
        url: '/medical',
        data: { title: 'MEDICAL.MEDICAL_INFO', pageClass: 'p-medical p-student', parentState: 'student' },
      },
      'medical',
    ),
  ],
};
