import { ModalTable, ScopesOf } from '../ui/modals/modal-catalogue';

/** Behaviour, achievement and detentions. */
export const behaviourModals = {
  'modal-report-card': {
    load: () => import('./report-card/modal-report-card/modal-report-card').then((file) => file.ModalReportCard),
    size: 'wide',
  },
  'modal-select-detention': {
    load: () => import('./detentions/f-select-detention/f-select-detention').then((file) => file.FSelectDetention),
  },
} satisfies ModalTable;

declare module '../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof behaviourModals> {}
}
