import { ModalTable } from '../../ui/modals/modal-catalogue';

export const medicalTestsModals: ModalTable = {
  'modal-add-time-test': { awaits: 'fAddTimeTest' },
  'modal-medical-test-submit': { awaits: 'modalMedicalTestSubmit' },
};
