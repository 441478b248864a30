import { joinName } from '../core/utilities/join-name';
import { LearnerContact } from '../records/services/contacts-data-service';

/** As a parent is addressed: "Mrs Ada Okafor". */
export function parentName(parent: LearnerContact): string {
  return [parent.title, joinName(parent)].filter(Boolean).join(' ');
}
