import { ModalTable } from '../ui/modals/modal-catalogue';

/** Behaviour, achievement and detentions. */
export const behaviourModals: ModalTable = {
  'modal-report-card': {
    load: () => import('./report-card/modal-report-card/modal-report-card').then((file) => file.ModalReportCard),
    size: 'wide',
  },
};
