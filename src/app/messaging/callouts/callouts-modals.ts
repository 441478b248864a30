import { ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';

export const calloutsModals = {
  'modal-new-call': { awaits: 'bNewCall' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof calloutsModals> {}
}
