import { Feature } from '../core/feature';
import { calendarFeature } from './calendar/calendar-feature';
import { cateringFeature } from './catering/catering-feature';
import { clubsFeature } from './clubs/clubs-feature';
import { formsFeature } from './forms/forms-feature';

/** Clubs, catering, the calendar and forms. */
export const activitiesFeatures: Feature[] = [
  calendarFeature,
  cateringFeature,
  clubsFeature,
  formsFeature,
  { modals: () => import('./activities-modals').then((file) => file.activitiesModals) },
];
