import { ModalTable } from '../ui/modals/modal-catalogue';
import { marksheetsModals } from './marksheets/marksheets-modals';

/** The tables of the room's features, fetched as one file. */
export const assessmentModals: ModalTable = {
  ...marksheetsModals,
};
