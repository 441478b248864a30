import { ModalTable } from '../../ui/modals/modal-catalogue';

export const senModals: ModalTable = {
  'modal-add-strategy': { awaits: 'fAddStrategy' },
};
