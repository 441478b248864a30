import type { LeaveQuestion } from '../../core/session/blocked-transition-service';
import { ModalEntry, ModalTable, ScopesOf, pick } from './modal-catalogue';

/** The dialogs that must open without a network: their contents load soon after the start. */
export const coreModals = {
  'modal-confirm': {
    load: () => import('./f-confirm/f-confirm').then((file) => file.FConfirm),
    bind: pick('message', 'deletes', 'confirm', 'cancel'),
    size: 'question',
  },
  'modal-changes-detected': {
    load: () =>
      import('../../core/session/f-changes-detected/f-changes-detected').then((file) => file.FChangesDetected),
    bind: ({ scope }: ModalEntry<LeaveQuestion>) => ({ scope }),
    size: 'question',
  },
  'modal-debug': { load: () => import('./modal-debug/modal-debug').then((file) => file.ModalDebug) },
  'modal-show-notice': { load: () => import('./f-notice/f-notice').then((file) => file.FNotice) },
} satisfies ModalTable;

declare module './modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof coreModals> {}
}
