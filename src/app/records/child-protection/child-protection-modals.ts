import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const childProtectionModals = {
  'modal-add-referral': { awaits: 'fAddReferral' },
  'modal-child-protection': { awaits: 'bChildProtection' },
  'modal-manage-statuses': { awaits: 'bManageStatuses', bind: pick() },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof childProtectionModals> {}
}
