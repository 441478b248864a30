/*
 * Lists the noticeboard's dialogs by name, each with a way to load its component and the scope
 * values it takes. The same names and scopes are added to the shared catalogue's types.
 */
import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';
import { textDialog } from '../../ui/modals/text-dialog';

/**
 * With satisfies the table is checked but keeps its exact type, which ScopesOf reads below.
 */
export const noticeboardModals = {
  'modal-create-folder': textDialog,
  'modal-edit-document': {
    load: () => import('./manage/f-document/f-document').then((file) => file.FDocument),
    bind: pick('document'),
  },
  'modal-edit-snippet': {
    load: () => import('./manage/f-snippet/f-snippet').then((file) => file.FSnippet),
    bind: pick('snippet'),
  },
  'modal-manage-folders': {
    load: () => import('./folders/b-manage-folders/b-manage-folders').then((file) => file.BManageFolders),
    bind: pick('folder_id', 'disabledFolderId', 'select'),
  },
  'modal-new-document': {
    // The same form as for editing, but bound to no document.
    load: () => import('./manage/f-document/f-document').then((file) => file.FDocument),
    bind: pick(),
  },
  'modal-new-snippet': {
    load: () => import('./manage/f-snippet/f-snippet').then((file) => file.FSnippet),
    bind: pick(),
  },
  'modal-rename-folder': textDialog,
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof noticeboardModals> {}
}
