import type { DialogData } from '../../ui/modals/f-default-dialog/f-default-dialog';
import { ModalEntry, ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const noticeboardModals = {
  'modal-create-folder': { awaits: 'fCreateFolder' },
  'modal-default-dialog': {
    load: () => import('../../ui/modals/f-default-dialog/f-default-dialog').then((file) => file.FDefaultDialog),
    bind: ({ scope }: ModalEntry<DialogData>) => ({ data: scope }),
  },
  'modal-edit-document': { awaits: 'fEditDocument' },
  'modal-edit-snippet': { awaits: 'fEditSnippet' },
  'modal-manage-folders': { awaits: 'modalManageFolders' },
  'modal-new-document': { awaits: 'fNewDocument', bind: pick() },
  'modal-new-snippet': { awaits: 'fNewSnippet', bind: pick() },
  'modal-rename-folder': { awaits: 'fRenameFolder' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof noticeboardModals> {}
}
