import { ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';

export const calloutsModals = {
  'modal-new-call': { load: () => import('./b-new-call/b-new-call').then((file) => file.BNewCall) },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof calloutsModals> {}
}
