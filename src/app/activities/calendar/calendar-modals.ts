/*
 * Ties the names of the calendar's dialogs to dynamic imports of their components, so that their
 * code is fetched when a load function runs. The same table gives the modal catalogue the types of
 * their scopes.
 */
import { ModalEntry, ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const calendarModals = {
  'modal-add-calendar-entry': {
    load: () => import('./f-add-calendar-entry').then((file) => file.FAddCalendarEntry),
  },
  'modal-add-import': { load: () => import('./feeds/f-add-import').then((file) => file.FAddImport), bind: pick() },
  'modal-choose-date': {
    load: () => import('../calendar-month/b-calendar/b-calendar').then((file) => file.BCalendar),
  },
  'modal-html-message': {
    load: () => import('./modal-html-message').then((file) => file.ModalHtmlMessage),
    // A heading that equals the title is left out, or the same words would stand twice.
    bind: ({ scope, title }: ModalEntry<{ title?: string; body?: string }>) => ({
      body: scope.body,
      heading: scope.title === title ? '' : scope.title,
    }),
  },
  'modal-i-calendars': { load: () => import('./feeds/b-i-calendars').then((file) => file.BICalendars), bind: pick() },
  'modal-select-event-source': {
    load: () => import('./b-select-event-source').then((file) => file.BSelectEventSource),
    bind: pick(),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  // Derived from the table, so a dialog added there is typed here too.
  interface ModalScopes extends ScopesOf<typeof calendarModals> {}
}
