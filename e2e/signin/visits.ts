import type { Visits } from '../every-page/visits.ts';

/** These only sign somebody in or lead on, and have journeys of their own. */
export const visits: Visits = {
  'demo.employee': () => [],
  'demo.parent': () => [],
  'demo.learner': () => [],
  'link-account': () => [],
};
