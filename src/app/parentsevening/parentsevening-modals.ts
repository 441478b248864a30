import { ModalTable, ScopesOf, pick } from '../ui/modals/modal-catalogue';
import { textDialog } from '../ui/modals/text-dialog';
import { staffModals } from './staff-modals';

/** Parents' evenings and their video calls. */
export const parentseveningModals = {
  ...staffModals,
  'modal-add-guest': {
    load: () => import('./guests/f-select-guest').then((file) => file.FSelectGuest),
    bind: pick('contacts', 'selectedContact', 'onSaveSelectedContact'),
  },
  'modal-manage-slots': {
    load: () => import('./booking/f-manage-slots').then((file) => file.FManageSlots),
    bind: pick('line', 'booked', 'desk'),
  },
  'modal-request-media': {
    load: () => import('./call/screen/modal-request-media').then((file) => file.ModalRequestMedia),
    bind: pick('video', 'audio'),
  },
  'modal-teachers-select': {
    load: () => import('./create/modal-teachers-select').then((file) => file.ModalTeachersSelect),
  },
  'modal-update-date': {
    load: () => import('./edits/f-update-date').then((file) => file.FUpdateDate),
    bind: pick('update', 'initialValue', 'reload'),
  },
  'modal-update-field': {
    load: () => import('./edits/f-update-field').then((file) => file.FUpdateField),
    bind: pick('update', 'title', 'isBoolean', 'initialValue', 'reload'),
  },
  'modal-update-input-field': textDialog,
  'modal-update-sessions': {
    load: () => import('./edits/f-update-sessions').then((file) => file.FUpdateSessions),
    bind: pick('update', 'sessions', 'reload'),
  },

  modalBookedSlot: {
    load: () => import('./booking/f-booked-slot').then((file) => file.FBookedSlot),
    bind: pick('cell', 'desk'),
  },
  modalOverallocatedTeachers: {
    load: () => import('./create/modal-overallocated-teachers').then((file) => file.ModalOverallocatedTeachers),
    bind: pick('teachers'),
  },
  modalSlotsInfo: {
    load: () => import('./booking/f-unbook-slot').then((file) => file.FUnbookSlot),
    bind: pick('cell', 'desk'),
  },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof parentseveningModals> {}
}
