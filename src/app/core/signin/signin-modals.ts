/*
 * Names the two password dialogs, each fetched by dynamic import when its `load` is called, and
 * merges their scope types into the catalogue's `ModalScopes` interface.
 */
import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const signinModals = {
  'modal-reset-password': {
    load: () => import('./f-reset-password/f-reset-password').then(({ FResetPassword }) => FResetPassword),
    bind: pick('token'),
  },
  'modal-change-password': {
    load: () => import('./f-change-password/f-change-password').then(({ FChangePassword }) => FChangePassword),
    bind: pick(),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof signinModals> {}
}
