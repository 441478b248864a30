import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const childProtectionModals: ModalTable = {
  'modal-add-referral': { awaits: 'fAddReferral' },
  'modal-child-protection': { awaits: 'bChildProtection' },
  'modal-manage-statuses': { awaits: 'bManageStatuses', bind: pick() },
};
