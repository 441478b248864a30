import { ModalTable, ScopesOf } from '../../ui/modals/modal-catalogue';

export const medicalTestsModals = {
  'modal-add-time-test': { awaits: 'fAddTimeTest' },
  'modal-medical-test-submit': { awaits: 'modalMedicalTestSubmit' },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof medicalTestsModals> {}
}
