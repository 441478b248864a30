import { ModalCatalogue } from './modal-catalogue';

/** The dialogs that signing in and every page's frame open. */
export const coreModals: ModalCatalogue = {
  'modal-confirm': {
    load: () => import('./f-confirm/f-confirm').then((file) => file.FConfirm),
    bind: ({ scope }) => ({
      message: scope?.message,
      confirm: scope?.confirm && (() => scope.confirm()),
      cancel: scope?.cancel && (() => scope.cancel()),
    }),
  },
  'modal-changes-detected': {
    load: () =>
      import('../../core/session/f-changes-detected/f-changes-detected').then((file) => file.FChangesDetected),
    bind: ({ scope }) => ({ scope, link: scope?.link }),
  },
  'modal-debug': { load: () => import('./modal-debug/modal-debug').then((file) => file.ModalDebug) },
  'modal-show-notice': { load: () => import('./f-notice/f-notice').then((file) => file.FNotice) },
  'modal-reset-password': {
    load: () => import('../../core/signin/f-reset-password/f-reset-password').then((file) => file.FResetPassword),
    bind: ({ scope }) => ({ token: scope?.token }),
  },
  'modal-change-password': {
    load: () => import('../../core/signin/f-change-password/f-change-password').then((file) => file.FChangePassword),
    bind: () => ({}),
  },
};
