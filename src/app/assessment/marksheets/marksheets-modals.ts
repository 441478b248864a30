import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';
import { textDialog } from '../../ui/modals/text-dialog';

export const marksheetsModals = {
  'modal-available-grades': {
    load: () => import('./marks/modal-available-grades').then((file) => file.ModalAvailableGrades),
    bind: pick('grades'),
  },
  'modal-comment-banks': {
    load: () => import('./comment-banks/modal-comment-banks').then((file) => file.ModalCommentBanks),
    bind: pick('learnerId', 'comment', 'setComment'),
  },
  'modal-manage-area': textDialog,
  'modal-manage-areas': {
    load: () => import('./comment-areas/modal-manage-areas').then((file) => file.ModalManageAreas),
    bind: pick('callback'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof marksheetsModals> {}
}
