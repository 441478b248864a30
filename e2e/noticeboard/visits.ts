import type { Visits } from '../every-page/visits.ts';

/** Anybody but a manager is led to the board. */
export const visits: Visits = {
  'noticeboard.manage-snippets': () => [{ accounts: ['employee'] }],
  'noticeboard.documents': () => [{ accounts: ['employee'] }],
};
