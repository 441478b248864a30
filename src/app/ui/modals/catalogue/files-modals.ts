import { ModalTable, pick } from '../modal-catalogue';

/** The files of a form, and those that came with something. */
export const filesModals: ModalTable = {
  'modal-attachments': {
    load: () => import('../../files/modal-attachments/modal-attachments').then((file) => file.ModalAttachments),
  },
  'modal-show-attachments': {
    load: () => import('../modal-show-attachments/modal-show-attachments').then((file) => file.ModalShowAttachments),
    bind: pick('attachments', 'download'),
  },
};
