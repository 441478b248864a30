import { OPEN_EVENING } from '../../demo-school/evenings/evenings.ts';
import type { Visits } from '../every-page/visits.ts';

const details = () => [{ params: { event_id: OPEN_EVENING, event_name: 'Progress evening' } }];

export const visits: Visits = {
  'parentevent.details': details,
  'parentevent.teacherEvent': () => [{ params: { event_id: OPEN_EVENING } }],
  'student.parentevent.details': details,
};
