import { ModalEntry, ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const calendarModals = {
  'modal-add-calendar-entry': { awaits: 'fAddCalendarEntry', bind: pick() },
  'modal-add-import': { awaits: 'fAddImport', bind: pick() },
  'modal-choose-date': {
    load: () => import('../calendar-month/b-calendar/b-calendar').then((file) => file.BCalendar),
  },
  'modal-html-message': {
    load: () => import('../../ui/modals/modal-html-message/modal-html-message').then((file) => file.ModalHtmlMessage),
    bind: ({ scope, title }: ModalEntry<{ title?: string; body?: string }>) => ({
      body: scope.body,
      heading: scope.title === title ? '' : scope.title,
    }),
  },
  'modal-i-calendars': { awaits: 'bICalendars', bind: pick() },
  'modal-select-event-source': { awaits: 'bSelectEventSource', bind: pick() },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof calendarModals> {}
}
