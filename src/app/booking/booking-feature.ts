import { Feature } from '../core/feature';
import { lazyState } from '../core/routing/page-state';

const pages = () => import('./page/booking-pages');

/** Rooms and other resources that staff reserve. */
export const bookingFeature: Feature = {
  states: [
    lazyState(
      {
        name: 'resourcebooking',
        url: '/resource-booking',
        abstract: true,
        data: {
          title: 'RESOURCE_BOOKING.RESOURCE_BOOKING',
          pageClass: 'p-resource-booking',
          headerGradientColors: { from: '#50b4d5', to: '#509bd5' },
          parentState: 'home',
          requiresRoles: ['employee'],
        },
      },
      async () => (await pages()).bookingPage,
    ),
    lazyState({ name: 'resourcebooking.list', url: '/list?page' }, async () => (await pages()).listPage),
  ],
  modals: () => import('./booking-modals').then((file) => file.bookingModals),
};
