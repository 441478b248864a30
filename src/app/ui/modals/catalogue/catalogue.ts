import { datesModals } from '../../dates/dates-modals';
import { ModalTable } from '../modal-catalogue';
import { filesModals } from './files-modals';

/** The dialogs of rooms that do not list theirs themselves yet; a room that does takes its file over. */
export const catalogue: ModalTable = {
  ...datesModals,
  ...filesModals,
};
