/*
 * Maps each dialog name to a loader for its component and to the scope values that the component
 * is given. Loaders are functions, so a dialog's code is fetched only once load is called. The
 * table's own type feeds ModalScopes at the end, so an entry added here is known to callers
 * without a second list.
 */
import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

/**
 * `satisfies` checks the entries against ModalTable but keeps their exact type, which ScopesOf
 * needs; a plain type annotation would widen it.
 */
export const communicatorModals = {
  'modal-create-template': {
    load: () => import('./templates/f-create-template/f-create-template').then((file) => file.FCreateTemplate),
    bind: pick('body', 'subject', 'type'),
  },
  'modal-manage-templates': {
    load: () => import('./templates/l-templates/l-templates').then((file) => file.LTemplates),
    bind: pick(),
  },
  'modal-message-option': {
    load: () => import('./composer/f-message-options/f-message-options').then((file) => file.FMessageOptions),
    bind: pick('draft'),
  },
  'modal-parent-options': {
    load: () => import('./recipients/f-parent-options/f-parent-options').then((file) => file.FParentOptions),
    bind: pick(),
  },
  'modal-select-recipients': {
    load: () => import('./recipients/b-recipients-select/b-recipients-select').then((file) => file.BRecipientsSelect),
    bind: pick(),
    // Both ends are the header colour of communicatorFeature, so the gradient is flat.
    gradient: () => ({ from: '#e95555', to: '#e95555' }),
    size: 'wide',
  },
  'modal-send-message': {
    // The four picked names are the inputs of FConfirmMessage and the keys that FSend passes. All
    // three places must agree, since reading a required input that was not set throws.
    load: () => import('./composer/f-confirm-message/f-confirm-message').then((file) => file.FConfirmMessage),
    bind: pick('cancel', 'names', 'recipientsNumber', 'send'),
    size: 'question',
  },
  'modal-show-attachments': {
    load: () =>
      import('./mailbox/modal-show-attachments/modal-show-attachments').then((file) => file.ModalShowAttachments),
    bind: pick('attachments', 'download'),
  },
  'modal-show-copied': {
    load: () => import('./mailbox/modal-show-copied/modal-show-copied').then((file) => file.ModalShowCopied),
    bind: pick('copied'),
  },
  'modal-show-learners': {
    load: () => import('./recipients/l-related-learners/l-related-learners').then((file) => file.LRelatedLearners),
    bind: pick('learners'),
  },
  'modal-show-recipients': {
    load: () => import('./mailbox/l-show-recipients/l-show-recipients').then((file) => file.LShowRecipients),
    bind: pick('recipients'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof communicatorModals> {}
}
