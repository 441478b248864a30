/*
 * Lists a learner's documents, hands out their files, and keeps count of who has opened them. Each
 * request for a file adds an opening to the stored attachment, and the access log and the report
 * are read from those same openings. The log names each person who opened one file, while the
 * report only says for many learners which roles have opened what.
 */
import { personOf, type Account } from '../accounts.ts';
import { dateText, timeText } from '../dates.ts';
import { documentTypes, documentsOf, learnerDocuments, type LearnerDocument, type Opening } from '../documents.ts';
import { smallPdf } from '../pdf.ts';
import { fullName, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type Params } from './answer.ts';
import { forSiblings } from './children.ts';
import { askedLearner } from './learners.ts';
import { checkReport } from './report-rights.ts';

/**
 * The keys are the roles stored with each opening, and the report makes one mark for each of them;
 * the values are the names shown in the log.
 */
const ROLE_NAMES = { employee: 'Staff', learner: 'Learner', parent: 'Parent' };

/** The learners' documents, their files, and who has opened them. */
export const documents: Area = {
  answers: {
    'Quorvel.Documents': ({ learner_id }, school, { account }) => ({
      documents: documentsOf(askedLearner(learner_id, account, school).id, school).map((document) => ({
        ...headOf(document),
        attachments: document.attachments.map(({ identifier, name }) => ({ identifier, name })),
      })),
    }),
    // Other areas name files too, such as care plans, of which no record is kept.
    'Quorvel.Document': (params, school, { account }) => {
      const { document_id, attachment_identifier } = params;
      if (!textOf(document_id) || !textOf(attachment_identifier)) throw new Refusal('This file is no longer there.');
      // An account with several types is recorded under its first one only.
      const opening = { at: school.now(), role: account.types[0], name: fullName(personOf(account, school)) };
      // Recorded before the file is returned, on each request, so opening a file twice leaves two
      // entries.
      fileOf(params, school)?.openings.push(opening);
      const title = `${school.name}, document ${textOf(document_id)}, file ${textOf(attachment_identifier)}`;
      return { result: { mime_type: 'application/pdf', content: smallPdf(title) } };
    },
    'Quorvel.DocumentAccessLog': (params, school, { account }) => {
      mustBeStaff(account);
      return { log: (fileOf(params, school)?.openings ?? []).map(logEntry) };
    },
    'Quorvel.DocumentAccessReport': (params, school, { account }) => {
      checkReport(account, 'documentaccessreport');
      // Without ids the report is empty; it does not fall back to the whole school.
      const ids = idsOf(params['learner_ids']) ?? [];
      return { learners: ids.map((id) => ({ id: Number(id), documents: reportOn(documentsOf(id, school), params) })) };
    },
  },
  accountData: (_, { types }) => (types.includes('employee') ? { document: settings } : {}),
  files: (school) => {
    const [learner] = school.learners;
    // Flattens the attachments of the first learner together with their number of openings, to
    // find a good example below.
    const files = documentsOf(learner.id, school).flatMap(({ id, attachments }) =>
      attachments.map(({ identifier, openings }) => ({ id, identifier, count: openings.length })),
    );
    // The file opened most often is taken, so that the log has something to show if any file was
    // opened at all. The first learner must have at least one attachment, or read is undefined
    // below.
    const [read] = files.sort((one, other) => other.count - one.count);
    return [
      { method: 'Quorvel.Documents', params: { learner_id: learner.id }, others: forSiblings(school) },
      { method: 'Quorvel.DocumentAccessLog', params: { document_id: read.id, attachment_identifier: read.identifier } },
      {
        method: 'Quorvel.DocumentAccessReport',
        params: { learner_ids: school.learners.slice(0, 6).map(({ id }) => id) },
      },
      { method: 'Quorvel.Document', params: { document_id: 1, attachment_identifier: 'a' } },
    ];
  },
};

/**
 * Sent to staff with the account: the types to choose from, and a draft for messages about
 * documents.
 */
const settings = {
  types: documentTypes,
  report: { subject: 'A new document for you', body: 'Please log in to read it.' },
};

function mustBeStaff({ types }: Account): void {
  if (!types.includes('employee')) throw new Refusal('Only staff may see who has opened a document.');
}

function headOf({ id, summary, type, date }: LearnerDocument): object {
  return { id, summary, type, date };
}

/**
 * Searches the documents of all learners, since the request does not say whose it is. The
 * document's id is compared as text, but the attachment's must be equal as sent. Returns undefined
 * if either is not found, which the callers allow for.
 */
function fileOf({ document_id, attachment_identifier }: Params, school: School) {
  const document = [...learnerDocuments(school).values()].flat().find(({ id }) => id === textOf(document_id));
  return document?.attachments.find(({ identifier }) => identifier === attachment_identifier);
}

function logEntry({ at, role, name }: Opening): object {
  return { accessed: `${dateText(at)} ${timeText(at)}`, user_type: ROLE_NAMES[role], name };
}

/**
 * Narrows by type and summary first and by openings last. In accessed, a role can be true, false
 * or left out: { learner: true, parent: false } keeps files that a learner has opened and no
 * parent has. An empty one keeps all files.
 */
function reportOn(all: LearnerDocument[], { document_type_id, summary, accessed = {} }: Params): object[] {
  const wanted = Object.entries(accessed as Record<string, boolean>);
  return all
    .filter(({ typeId }) => document_type_id === undefined || typeId === textOf(document_type_id))
    .filter((document) => document.summary.toLowerCase().includes(textOf(summary).toLowerCase()))
    .flatMap((document) => {
      const attachments = document.attachments
        .map(({ openings, ...file }) => {
          // One yes or no for each role takes the place of the openings, so the names and times of
          // readers are not part of the report.
          const marks = Object.keys(ROLE_NAMES).map((asked) => [asked, openings.some(({ role }) => role === asked)]);
          return { ...file, accessed: Object.fromEntries(marks) };
        })
        .filter((file) => wanted.every(([role, isOpened]) => file.accessed[role] === isOpened));
      // A document whose attachments have all been filtered out is left out altogether.
      return attachments.length ? [{ ...headOf(document), attachments }] : [];
    });
}
