import { ModalTable, ScopesOf, pick } from '../modal-catalogue';

/** Behaviour, achievement and detentions. */
export const behaviourModals = {
  'modal-add-learners-to-detention': {
    awaits: 'fAddLearnersToDetention',
    bind: pick('selectedLearners', 'onSuccess'),
  },
  'modal-learner-detention': {
    awaits: 'fLearnerDetention',
    bind: ({ scope }) => ({ submit: scope?.onSubmit, model: scope?.model, isEditForm: scope?.isEditForm }),
  },
  'modal-register-write': { awaits: 'modalRegisterWrite', size: 'wide' },

  modalDetention: { awaits: 'fDetention', bind: pick('submit', 'cancel') },
} satisfies ModalTable;

declare module '../modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof behaviourModals> {}
}
