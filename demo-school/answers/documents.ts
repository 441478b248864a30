import { smallPdf } from '../pdf.ts';
import { Refusal, textOf, type Area } from './answer.ts';

/** The files that belong to the school's documents. */
export const documents: Area = {
  answers: {
    'Quorvel.Document': ({ document_id, attachment_identifier }, school) => {
      if (!textOf(document_id) || !textOf(attachment_identifier)) throw new Refusal('This file is no longer there.');
      const title = `${school.name}, document ${textOf(document_id)}, file ${textOf(attachment_identifier)}`;
      return { result: { mime_type: 'application/pdf', content: smallPdf(title) } };
    },
  },
  accountData: (_, { types }) => (types.includes('employee') ? { document: settings } : {}),
  files: [{ method: 'Quorvel.Document', params: { document_id: 1, attachment_identifier: 'a' } }],
};

const settings = {
  types: [
    { id: '1', description: 'School report' },
    { id: '2', description: 'Letter home' },
    { id: '3', description: 'Certificate' },
  ],
  report: { subject: 'A new document for you', body: 'Please log in to read it.' },
};
