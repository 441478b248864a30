import { ModalTable, ScopesOf } from '../modal-catalogue';

/** Behaviour, achievement and detentions. */
export const behaviourModals = {
  'modal-register-write': { awaits: 'modalRegisterWrite', size: 'wide' },
} satisfies ModalTable;

declare module '../modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof behaviourModals> {}
}
