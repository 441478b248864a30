import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const documentMessagingModals: ModalTable = {
  'modal-edit-message': { awaits: 'fDocumentMessage' },
  'modal-preview-message': {
    awaits: 'bPreviewDocuments',
    bind: pick('report', 'users', 'submit'),
    gradient: () => ({ from: '#4889ec', to: '#4ba8e7' }),
    size: 'wide',
  },
};
