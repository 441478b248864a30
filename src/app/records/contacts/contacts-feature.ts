import { Feature } from '../../core/feature';
import { emptyState } from '../../screens/shared/empty-page/empty-state';

const medicalColors = { from: '#D63B75', to: '#D63B8F' };

/** A learner's contacts. */
export const contactsFeature: Feature = {
  states: [
    emptyState(
      {
        name: 'contact',
        url: '/contact',
        data: {
          title: 'CONTACT.MY_CONTACT',
          pageClass: 'p-contact',
          headerGradientColors: medicalColors,
          parentState: 'home',
          requiresAuth: true,
        },
      },
      'contact',
    ),
    emptyState(
      {
        name: 'student.contact',
        url: '/contact',
        data: { title: 'CONTACT.CONTACTS', pageClass: 'p-student p-contact', parentState: 'student' },
      },
      'contact',
    ),
  ],
};
