import { datesModals } from '../dates/dates-modals';
import { ModalTable, ScopesOf, pick } from './modal-catalogue';

/** The dialogs of `ui/` that any feature may open; this table loads with the first dialog. */
export const sharedModals = {
  ...datesModals,
  'modal-add-variable': {
    load: () => import('./modal-add-variable/modal-add-variable').then((file) => file.ModalAddVariable),
    bind: pick('variables', 'onSelect'),
  },
  'modal-attachments': {
    load: () => import('../files/modal-attachments/modal-attachments').then((file) => file.ModalAttachments),
  },
} satisfies ModalTable;

declare module './modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof sharedModals> {}
}
