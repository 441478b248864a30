import { ModalTable } from '../ui/modals/modal-catalogue';

/** Clubs, the calendar and forms to fill in. */
export const activitiesModals: ModalTable = {
  'modal-choose-date': {
    load: () => import('./calendar-month/b-calendar/b-calendar').then((file) => file.BCalendar),
  },
};
