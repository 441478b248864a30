import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const absenceModals = {
  'modal-activity-log': {
    load: () => import('./management/f-activity-log').then((file) => file.FActivityLog),
    bind: pick('onAdd'),
  },
  'modal-students-contacts': {
    load: () => import('./management/t-students-contacts').then((file) => file.TStudentsContacts),
    bind: pick('learnerId'),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof absenceModals> {}
}
