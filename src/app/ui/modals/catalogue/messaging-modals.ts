import { ModalTable, pick } from '../modal-catalogue';

/** Messages, call-outs, message templates and the school's documents. */
export const messagingModals: ModalTable = {
  'modal-access-log': { awaits: 'tAccessLog', bind: pick('data') },
  'modal-add-variable': {
    load: () => import('../modal-add-variable/modal-add-variable').then((file) => file.ModalAddVariable),
    bind: pick('variables', 'onSelect'),
  },
  'modal-create-folder': { awaits: 'fCreateFolder' },
  'modal-create-template': { awaits: 'fCreateTemplate', bind: pick('body', 'subject') },
  'modal-default-dialog': {
    load: () => import('../f-default-dialog/f-default-dialog').then((file) => file.FDefaultDialog),
    bind: ({ scope }) => ({ data: scope }),
  },
  'modal-edit-document': { awaits: 'fEditDocument' },
  'modal-edit-message': { awaits: 'fDocumentMessage' },
  'modal-edit-snippet': { awaits: 'fEditSnippet' },
  'modal-manage-folders': { awaits: 'modalManageFolders' },
  'modal-manage-templates': { awaits: 'lTemplates', bind: pick() },
  'modal-message-option': { awaits: 'fMessageOptions' },
  'modal-new-call': { awaits: 'bNewCall' },
  'modal-new-document': { awaits: 'fNewDocument', bind: pick() },
  'modal-new-message': { awaits: 'fNewMessage', bind: ({ scope }) => ({ payload: scope }) },
  'modal-new-snippet': { awaits: 'fNewSnippet', bind: pick() },
  'modal-parent-options': { awaits: 'fParentOptions', bind: pick() },
  'modal-preview-message': {
    awaits: 'bPreviewDocuments',
    bind: pick('report', 'users', 'submit'),
    gradient: () => ({ from: '#4889ec', to: '#4ba8e7' }),
    size: 'wide',
  },
  'modal-rename-folder': { awaits: 'fRenameFolder' },
  'modal-select-recipients': {
    awaits: 'bRecipientsSelect',
    bind: pick(),
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-send-message': { awaits: 'fConfirmMessage', bind: pick('cancel', 'recipientsNumber', 'send') },
  'modal-show-copied': {
    load: () => import('../modal-show-copied/modal-show-copied').then((file) => file.ModalShowCopied),
    bind: pick('copied'),
  },
  'modal-show-learners': { awaits: 'lRelatedLearners', bind: pick('learners') },
  'modal-show-recipients': { awaits: 'lShowRecipients', bind: pick('recipients') },
};
