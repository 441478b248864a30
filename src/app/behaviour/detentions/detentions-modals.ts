import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

/** New sessions, and the ways into and out of one. */
export const detentionsModals = {
  'modal-add-learners-to-detention': {
    load: () =>
      import('./f-add-learners-to-detention/f-add-learners-to-detention').then((file) => file.FAddLearnersToDetention),
    bind: pick('selectedLearners', 'sessions', 'onSuccess'),
  },
  'modal-learner-detention': {
    load: () => import('./f-learner-detention/f-learner-detention').then((file) => file.FLearnerDetention),
    bind: pick('model', 'isEditForm', 'onSubmit', 'reload'),
  },
  'modal-select-detention': {
    load: () => import('./f-select-detention/f-select-detention').then((file) => file.FSelectDetention),
  },

  modalDetention: {
    load: () => import('./f-detention/f-detention').then((file) => file.FDetention),
    bind: pick('submit', 'reload', 'cancel'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof detentionsModals> {}
}
