import { ModalTable } from '../ui/modals/modal-catalogue';
import { absenceModals } from './absence/absence-modals';
import { registersModals } from './registers/registers-modals';

/** The tables of the room's features, fetched as one file. */
export const schooldayModals: ModalTable = {
  ...absenceModals,
  ...registersModals,
};
