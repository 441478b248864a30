import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const noticeboardModals = {
  'modal-create-folder': {
    load: () => import('./folders/f-folder-name').then((file) => file.FFolderName),
    bind: pick('submit'),
  },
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
    load: () => import('./manage/f-document/f-document').then((file) => file.FDocument),
    bind: pick(),
  },
  'modal-new-snippet': {
    load: () => import('./manage/f-snippet/f-snippet').then((file) => file.FSnippet),
    bind: pick(),
  },
  'modal-rename-folder': {
    load: () => import('./folders/f-folder-name').then((file) => file.FFolderName),
    bind: pick('name', 'submit'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof noticeboardModals> {}
}
