import { ModalEntry, ModalTable, pick } from '../ui/modals/modal-catalogue';

type SessionScope = { select: (times: { from: string; to: string }) => void; cancel: () => void };

/** The dialogs in which staff run, look after and create an evening. */
export const staffModals = {
  'modal-attendance-overview': {
    load: () => import('./details/t-attendance-overview').then((file) => file.TAttendanceOverview),
    bind: pick('data'),
    size: 'wide',
  },
  'modal-book-slot': { load: () => import('./teacher/modal-book-slot').then((file) => file.ModalBookSlot) },
  'modal-create-event': {
    load: () => import('./create/f-event-create').then((file) => file.FEventCreate),
    bind: pick(),
  },
  'modal-event-timetable': {
    load: () => import('./teacher/modal-event-timetable').then((file) => file.ModalEventTimetable),
    size: 'wide',
  },
  'modal-modify-location': { load: () => import('./details/b-modify-location').then((file) => file.BModifyLocation) },
  'modal-select-date': {
    load: () => import('./create/f-select-date').then((file) => file.FSelectDate),
    bind: ({ scope }: ModalEntry<SessionScope>) => ({ add: scope.select, cancel: scope.cancel }),
  },
  'modal-select-parent': { load: () => import('./teacher/f-select-parent').then((file) => file.FSelectParent) },
  'modal-select-user': { load: () => import('./details/f-select-user').then((file) => file.FSelectUser) },
  'modal-teacher-book': {
    load: () => import('./teacher/f-teacher-book').then((file) => file.FTeacherBook),
    bind: pick('eventId', 'teacherId', 'students', 'book'),
  },
  'modal-update-learners': {
    load: () => import('./details/f-update-learners').then((file) => file.FUpdateLearners),
    bind: pick('params', 'opened', 'picker'),
  },

  modalPreviewEvent: { load: () => import('./create/modal-preview-event').then((file) => file.ModalPreviewEvent) },
} satisfies ModalTable;
