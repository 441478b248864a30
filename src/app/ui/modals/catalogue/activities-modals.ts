import { ModalTable, pick } from '../modal-catalogue';

/** Clubs, the calendar and forms to fill in. */
export const activitiesModals: ModalTable = {
  'modal-add-calendar-entry': { awaits: 'fAddCalendarEntry', bind: pick() },
  'modal-add-import': { awaits: 'fAddImport', bind: pick() },
  'modal-club-details': { awaits: 'bClubDetails' },
  'modal-club-sessions': { awaits: 'fClubSessions' },
  'modal-create-club': { awaits: 'fManageClub', bind: pick() },
  'modal-fill-form': { awaits: 'modalFillForm' },
  'modal-html-message': {
    load: () => import('../modal-html-message/modal-html-message').then((file) => file.ModalHtmlMessage),
    bind: ({ scope, title }) => ({ body: scope?.body, heading: scope?.title === title ? '' : scope?.title }),
  },
  'modal-i-calendars': { awaits: 'bICalendars', bind: pick() },
  'modal-select-event-source': { awaits: 'bSelectEventSource', bind: pick() },
  'modal-select-respondents': {
    awaits: 'bSelectRespondents',
    bind: pick('status'),
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-view-forms': { awaits: 'modalViewForms' },
};
