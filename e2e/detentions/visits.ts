import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  // One that can be changed, and one that is over.
  'detention.session': () => ['1', '8'].map((id) => ({ params: { id } })),
};
