import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const documentMessagingModals = {
  'modal-edit-message': {
    load: () => import('./f-document-message').then((file) => file.FDocumentMessage),
    bind: pick('model', 'submit'),
  },
  'modal-preview-message': {
    load: () => import('./b-preview-documents/b-preview-documents').then((file) => file.BPreviewDocuments),
    bind: pick('report', 'users', 'request', 'sending', 'submit', 'onSent'),
    gradient: () => ({ from: '#4889ec', to: '#4ba8e7' }),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof documentMessagingModals> {}
}
