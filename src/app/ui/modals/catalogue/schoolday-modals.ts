import { ModalTable, pick } from '../modal-catalogue';

/** Registers, attendance and absence. */
export const schooldayModals: ModalTable = {
  'modal-activity-log': { awaits: 'fActivityLog', bind: ({ scope }) => ({ onAdd: scope?.addActivity }) },
  'modal-attendance-overview': { awaits: 'tAttendanceOverview', bind: pick('data'), size: 'wide' },
  'modal-show-message': {
    load: () => import('../modal-show-message/modal-show-message').then((file) => file.ModalShowMessage),
    bind: pick('comment', 'statutoryExplanation', 'onEdit', 'onCancel'),
  },
  'modal-students-contacts': { awaits: 'tStudentsContacts', bind: pick('learnerId') },
};
