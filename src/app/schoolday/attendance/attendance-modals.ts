import { ModalTable, pick } from '../../ui/modals/modal-catalogue';

export const attendanceModals: ModalTable = {
  'modal-attendance-overview': { awaits: 'tAttendanceOverview', bind: pick('data'), size: 'wide' },
};
