import { OPEN_EVENING } from '../../demo-school/evenings/evenings.ts';
import type { Visits } from '../every-page/visits.ts';

const booking = () => [{ params: { event_id: OPEN_EVENING } }];

export const visits: Visits = {
  'parentevent.parentEvent': booking,
  'student.parentevent.parentEvent': booking,
};
