/*
 * Names the data collection pages to visit and their parameters; the submission page needs a
 * learner's id.
 */
import { deskOf } from '../../demo-school/collection/desk.ts';
import type { Visits } from '../every-page/visits.ts';

export const visits: Visits = {
  'data-collection.manage': () => [{}, { params: { page: 'log' } }],
  'data-collection.submission': (school) => [{ params: { learner_id: deskOf(school).withChanges[0].person.id } }],
};
