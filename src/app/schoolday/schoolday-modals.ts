import { ModalTable, pick } from '../ui/modals/modal-catalogue';

const marks = () => import('./registers/l-marks/l-marks').then((file) => file.LMarks);

/** Taking a register. */
export const schooldayModals: ModalTable = {
  'modal-add-comment': {
    load: () => import('./registers/f-add-comment/f-add-comment').then((file) => file.FAddComment),
    bind: pick('comment', 'isLoading', 'isRequired', 'maxLength', 'onSave', 'onCancel'),
  },
  'modal-add-marks': {
    load: marks,
    bind: pick(),
    titleRow: {
      load: () => import('./registers/l-add-marks/l-add-marks').then((file) => file.LAddMarks),
      bind: pick(),
    },
  },
  'modal-comment': {
    load: () => import('./registers/f-comment/f-comment').then((file) => file.FComment),
    bind: pick(),
  },
  'modal-confirm-registers': {
    load: () => import('./registers/f-confirm-registers/f-confirm-registers').then((file) => file.FConfirmRegisters),
    bind: pick(),
  },
  'modal-details': {
    load: () => import('./details/modal-details/modal-details').then((file) => file.ModalDetails),
    size: 'wide',
  },
  'modal-marks': { load: marks, bind: () => ({ isFloodfill: true }) },
  'modal-statutory-explanation': {
    load: () =>
      import('./registers/f-statutory-explanation/f-statutory-explanation').then((file) => file.FStatutoryExplanation),
    bind: pick('onComplete', 'student'),
  },
};
