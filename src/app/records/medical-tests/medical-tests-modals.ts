import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

export const medicalTestsModals = {
  'modal-add-time-test': {
    load: async () => (await import('./dialogs/f-add-time-test')).FAddTimeTest,
    bind: pick('sessions', 'hasLearners', 'saving', 'onSubmit'),
  },
  'modal-medical-test-submit': {
    load: async () => (await import('./dialogs/modal-medical-test-submit')).ModalMedicalTestSubmit,
    bind: pick('name', 'test'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof medicalTestsModals> {}
}
