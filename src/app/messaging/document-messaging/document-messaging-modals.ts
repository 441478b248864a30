import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const documentMessagingModals = {
  'modal-edit-message': { awaits: 'fDocumentMessage' },
  'modal-preview-message': {
    awaits: 'bPreviewDocuments',
    bind: pick('report', 'users', 'submit'),
    gradient: () => ({ from: '#4889ec', to: '#4ba8e7' }),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof documentMessagingModals> {}
}
