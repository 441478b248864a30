import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const absenceModals: ModalTable = {
  'modal-activity-log': { awaits: 'fActivityLog', bind: ({ scope }) => ({ onAdd: scope?.addActivity }) },
  'modal-students-contacts': { awaits: 'tStudentsContacts', bind: pick('learnerId') },
};
