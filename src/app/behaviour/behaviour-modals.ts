import { ModalTable, ScopesOf } from '../ui/modals/modal-catalogue';

/** Behaviour and achievement. */
export const behaviourModals = {
  'modal-register-write': {
    load: () => import('./record/modal-register-write/modal-register-write').then((file) => file.ModalRegisterWrite),
    size: 'wide',
  },
  'modal-report-card': {
    load: () => import('./report-card/modal-report-card/modal-report-card').then((file) => file.ModalReportCard),
    size: 'wide',
  },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof behaviourModals> {}
}
