import { ModalTable } from '../../ui/modals/modal-catalogue';

export const calloutsModals: ModalTable = {
  'modal-new-call': { awaits: 'bNewCall' },
};
