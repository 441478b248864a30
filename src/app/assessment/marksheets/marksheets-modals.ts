import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const marksheetsModals = {
  'modal-available-grades': {
    load: () =>
      import('../../ui/modals/modal-available-grades/modal-available-grades').then((file) => file.ModalAvailableGrades),
    bind: pick('grades'),
  },
  'modal-comment-banks': { awaits: 'modalCommentBanks' },
  'modal-manage-area': { awaits: 'fManageArea' },
  'modal-manage-areas': { awaits: 'modalManageAreas' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof marksheetsModals> {}
}
