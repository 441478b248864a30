import { ModalTable, ScopesOf, pick } from '../ui/modals/modal-catalogue';

/** Parents' evenings and their video calls. */
export const parentseveningModals = {
  'modal-add-guest': { awaits: 'fSelectGuest' },
  'modal-book-slot': { awaits: 'modalBookSlot' },
  'modal-create-event': { awaits: 'fEventCreate', bind: pick() },
  'modal-event-timetable': { awaits: 'modalEventTimetable', size: 'wide' },
  'modal-manage-slots': { awaits: 'fManageSlots' },
  'modal-modify-location': { awaits: 'bModifyLocation' },
  'modal-preview-event': { awaits: 'modalPreviewEvent', bind: pick() },
  'modal-request-media': {
    load: () => import('../ui/modals/modal-request-media/modal-request-media').then((file) => file.ModalRequestMedia),
    bind: pick('video', 'audio'),
  },
  'modal-select-date': {
    awaits: 'fSelectDate',
    bind: ({ scope }) => ({ add: scope?.select, cancel: scope?.cancel }),
  },
  'modal-select-parent': { awaits: 'fSelectParent' },
  'modal-select-user': { awaits: 'fSelectUser' },
  'modal-teacher-book': { awaits: 'fTeacherBook', bind: pick('onBook') },
  'modal-teachers-select': {
    load: () =>
      import('../ui/modals/modal-teachers-select/modal-teachers-select').then((file) => file.ModalTeachersSelect),
  },
  'modal-update-date': { awaits: 'fUpdateDate', bind: pick('update', 'cancel', 'initialValue') },
  'modal-update-field': {
    awaits: 'fUpdateField',
    bind: pick('update', 'cancel', 'title', 'isBoolean', 'initialValue'),
  },
  'modal-update-input-field': {
    awaits: 'fUpdateInputField',
    bind: pick('update', 'cancel', 'title', 'options', 'initialValue'),
  },
  'modal-update-learners': { awaits: 'fUpdateLearners', bind: pick('params') },
  'modal-update-sessions': { awaits: 'fUpdateSessions', bind: pick('update', 'cancel', 'sessions') },

  modalBookedSlot: { awaits: 'fBookedSlot', bind: pick('model', 'book') },
  modalOverallocatedTeachers: {
    load: () =>
      import('../ui/modals/modal-overallocated-teachers/modal-overallocated-teachers').then(
        (file) => file.ModalOverallocatedTeachers,
      ),
    bind: pick('teachers'),
  },
  modalPreviewEvent: { awaits: 'modalPreviewEvent', size: 'wide' },
  modalSlotsInfo: { awaits: 'modalSlotsInfo' },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof parentseveningModals> {}
}
