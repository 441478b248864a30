import { ModalTable, pick } from '../modal-catalogue';

/** Marksheets and their comment banks. */
export const assessmentModals: ModalTable = {
  'modal-available-grades': {
    load: () => import('../modal-available-grades/modal-available-grades').then((file) => file.ModalAvailableGrades),
    bind: pick('grades'),
  },
  'modal-comment-banks': { awaits: 'modalCommentBanks' },
  'modal-manage-area': { awaits: 'fManageArea' },
  'modal-manage-areas': { awaits: 'modalManageAreas' },
};
