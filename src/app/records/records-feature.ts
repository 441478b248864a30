import { Feature } from '../core/feature';
import { childProtectionFeature } from './child-protection/child-protection-feature';
import { contactsFeature } from './contacts/contacts-feature';
import { dataCollectionFeature } from './data-collection/data-collection-feature';
import { medicalFeature } from './medical/medical-feature';
import { medicalTestsFeature } from './medical-tests/medical-tests-feature';
import { senFeature } from './sen/sen-feature';

/** What the school holds on its learners. */
export const recordsFeatures: Feature[] = [
  contactsFeature,
  medicalFeature,
  senFeature,
  dataCollectionFeature,
  childProtectionFeature,
  medicalTestsFeature,
  { modals: () => import('./records-modals').then((file) => file.recordsModals) },
];
