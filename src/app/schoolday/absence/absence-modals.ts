import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const absenceModals = {
  'modal-activity-log': { awaits: 'fActivityLog', bind: ({ scope }) => ({ onAdd: scope?.addActivity }) },
  'modal-students-contacts': { awaits: 'tStudentsContacts', bind: pick('learnerId') },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof absenceModals> {}
}
