import { ModalTable, ScopesOf, pick } from '../../ui/modals/modal-catalogue';

const marks = () => import('./l-marks/l-marks').then((file) => file.LMarks);

export const registersModals = {
  'modal-add-comment': {
    load: () => import('./f-add-comment/f-add-comment').then((file) => file.FAddComment),
    bind: pick('isRequired', 'onSave', 'onCancel'),
  },
  'modal-add-marks': {
    load: marks,
    bind: pick(),
    titleRow: {
      load: () => import('./l-add-marks/l-add-marks').then((file) => file.LAddMarks),
      bind: pick(),
    },
  },
  'modal-comment': {
    load: () => import('./f-comment/f-comment').then((file) => file.FComment),
    bind: pick(),
  },
  'modal-confirm-registers': {
    load: () => import('./f-confirm-registers/f-confirm-registers').then((file) => file.FConfirmRegisters),
    bind: pick(),
  },
  'modal-details': {
    load: () => import('../details/modal-details/modal-details').then((file) => file.ModalDetails),
    size: 'wide',
  },
  'modal-marks': { load: marks, bind: () => ({ isFloodfill: true }) },
  'modal-show-message': {
    load: () => import('./modal-show-message/modal-show-message').then((file) => file.ModalShowMessage),
    bind: pick('comment', 'statutoryExplanation', 'onEdit', 'onCancel'),
  },
  'modal-statutory-explanation': {
    load: () => import('./f-statutory-explanation/f-statutory-explanation').then((file) => file.FStatutoryExplanation),
    bind: pick('student'),
  },
} satisfies ModalTable;

declare module '../../ui/modals/modal-catalogue' {
  interface ModalScopes extends ScopesOf<typeof registersModals> {}
}
