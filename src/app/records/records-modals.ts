import { ModalTable } from '../ui/modals/modal-catalogue';
import { childProtectionModals } from './child-protection/child-protection-modals';
import { dataCollectionModals } from './data-collection/data-collection-modals';
import { medicalTestsModals } from './medical-tests/medical-tests-modals';
import { senModals } from './sen/sen-modals';

/** The tables of the room's features, fetched as one file. */
export const recordsModals: ModalTable = {
  ...childProtectionModals,
  ...dataCollectionModals,
  ...medicalTestsModals,
  ...senModals,
};
