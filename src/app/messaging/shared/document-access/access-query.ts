/*
 * Turns the filters of the document access report into the parameters of its request, and holds
 * the types that the form and the service share.
 */
import { analyticsConstants } from '../../../assessment/shared/analytics-constants';
import { documentAccessConstants } from './document-access-constants';

export type Reader = 'parent' | 'learner' | 'employee';

/** Opened, not opened, or either. */
export type AccessChoice = boolean | typeof documentAccessConstants.N_A;

export interface DocumentType {
  id?: string | number;
  code?: string;
  description: string;
}

export interface AccessFilters {
  learners: readonly { id: string }[];
  documentType: DocumentType | null;
  documentName: string | null;
  accessed: Record<Reader, AccessChoice>;
}

export type AccessQuery = ReturnType<typeof accessQuery>;

/** What the report is asked for; a filter that narrows nothing is left out. */
export function accessQuery({ learners, documentType, documentName, accessed }: AccessFilters) {
  // Compares with N/A and not for truth, because false is a real choice: a parent set to false,
  // with the others at N/A, gives accessed { parent: false }.
  const asked = Object.entries(accessed).filter(([, choice]) => choice !== documentAccessConstants.N_A);
  // The entry for all types is known by its code. With no type chosen this is null, which adds
  // nothing when spread.
  const isOneType = documentType && documentType.code !== analyticsConstants.SELECT_ALL_CODE;
  return {
    learner_ids: learners.map(({ id }) => id),
    ...(asked.length > 0 && { accessed: Object.fromEntries(asked) }),
    ...(isOneType && { document_type_id: documentType.id }),
    ...(documentName && { summary: documentName }),
  };
}
