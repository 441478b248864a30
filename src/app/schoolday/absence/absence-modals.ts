import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';
import { textDialog } from '../../ui/modals/text-dialog';

export const absenceModals = {
  'modal-activity-log': textDialog,
  'modal-students-contacts': {
    load: () => import('./management/t-students-contacts').then((file) => file.TStudentsContacts),
    bind: pick('learnerId'),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof absenceModals> {}
}
