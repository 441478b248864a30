/*
 * Gives three visits to the booking list, one for each tab.
 */
import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'resourcebooking.list': () => ['bookings', 'changes', 'report'].map((page) => ({ params: { page } })),
};
