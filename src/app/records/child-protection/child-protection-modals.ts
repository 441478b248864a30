import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const childProtectionModals = {
  'modal-add-referral': {
    load: async () => (await import('./dialogs/f-add-referral')).FAddReferral,
    bind: pick('learner', 'onSave', 'reload'),
  },
  'modal-child-protection': {
    load: async () => (await import('./dialogs/b-child-protection')).BChildProtection,
    bind: pick('refInfo', 'learner', 'status_options', 'nameOf', 'onSave'),
  },
  'modal-manage-statuses': {
    load: async () => (await import('./dialogs/b-manage-statuses')).BManageStatuses,
    bind: pick(),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof childProtectionModals> {}
}
