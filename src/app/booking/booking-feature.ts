import { Feature } from '../core/feature';
import { emptyState } from '../screens/shared/empty-page/empty-state';

/** Rooms and other resources that staff reserve. */
export const bookingFeature: Feature = {
  states: [
    emptyState(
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
      'resourcebooking',
    ),
    { name: 'resourcebooking.list', url: '/list?page' },
  ],
};
