import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const communicatorModals = {
  'modal-add-variable': {
    load: () => import('../../ui/modals/modal-add-variable/modal-add-variable').then((file) => file.ModalAddVariable),
    bind: pick('variables', 'onSelect'),
  },
  'modal-create-template': { awaits: 'fCreateTemplate', bind: pick('body', 'subject') },
  'modal-manage-templates': { awaits: 'lTemplates', bind: pick() },
  'modal-message-option': { awaits: 'fMessageOptions' },
  'modal-new-message': { awaits: 'fNewMessage', bind: ({ scope }) => ({ payload: scope }) },
  'modal-parent-options': { awaits: 'fParentOptions', bind: pick() },
  'modal-select-recipients': {
    awaits: 'bRecipientsSelect',
    bind: pick(),
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-send-message': { awaits: 'fConfirmMessage', bind: pick('cancel', 'recipientsNumber', 'send') },
  'modal-show-copied': {
    load: () => import('../../ui/modals/modal-show-copied/modal-show-copied').then((file) => file.ModalShowCopied),
    bind: pick('copied'),
  },
  'modal-show-learners': { awaits: 'lRelatedLearners', bind: pick('learners') },
  'modal-show-recipients': { awaits: 'lShowRecipients', bind: pick('recipients') },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof communicatorModals> {}
}
