import { ModalTable } from '../ui/modals/modal-catalogue';
import { calendarModals } from './calendar/calendar-modals';
import { clubsModals } from './clubs/clubs-modals';
import { formsModals } from './forms/forms-modals';

/** The tables of the room's features, fetched as one file. */
export const activitiesModals: ModalTable = {
  ...calendarModals,
  ...clubsModals,
  ...formsModals,
};
