import { ModalTable, ScopesOf, pick } from '../modal-catalogue';

/** The files of a form, and those that came with something. */
export const filesModals = {
  'modal-attachments': {
    load: () => import('../../files/modal-attachments/modal-attachments').then((file) => file.ModalAttachments),
  },
  'modal-show-attachments': {
    load: () => import('../modal-show-attachments/modal-show-attachments').then((file) => file.ModalShowAttachments),
    bind: pick('attachments', 'download'),
  },
} satisfies ModalTable;

declare module '../modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof filesModals> {}
}
