/*
 * Gives a route two visits, one for each value of `page`.
 */
import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'childprotection.list': () => ['referrals', 'manage'].map((page) => ({ params: { page } })),
};
