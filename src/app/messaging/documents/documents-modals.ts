import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const documentsModals = {
  'modal-access-log': {
    load: () => import('./t-access-log').then((file) => file.TAccessLog),
    bind: pick('data'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof documentsModals> {}
}
