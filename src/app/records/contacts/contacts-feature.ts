import { Feature } from '../../core/feature';
import { lazyState } from '../../core/routing/page-state';

const colors = { from: '#D63B75', to: '#D63B8F' };

/** A learner's contacts. */
export const contactsFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'contact',
        url: '/contact',
        data: {
          title: 'CONTACT.MY_CONTACT',
          pageClass: 'p-contact',
          headerGradientColors: colors,
          parentState: 'home',
          requiresAuth: true,
          isAboutLearner: true,
        },
      },
      async () => (await import('./contact-pages')).contactPage,
    ),
    lazyState(
      {
        name: 'student.contact',
        url: '/contact',
        data: { title: 'CONTACT.CONTACTS', pageClass: 'p-student p-contact', parentState: 'student' },
      },
      async () => (await import('./contact-pages')).studentContactPage,
    ),
  ],
};
