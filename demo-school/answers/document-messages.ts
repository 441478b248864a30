/*
 * Finds which learners have a certain document, and writes to their families about it. The search
 * gives one line per learner, and the client sends learners back with a subject and a text. The
 * recipients are then worked out for each learner, and the request ends either in a preview or in
 * one e-mail to everybody. Both answers are for staff only.
 */
import { documentsOf } from '../documents.ts';
import { correspondents, type Correspondent } from '../messages/post.ts';
import { fillVariables } from '../messages/variables.ts';
import { reachOf } from '../people/reach.ts';
import { findById, type School } from '../school.ts';
import { Refusal, idsOf, textOf, type Area, type Params } from './answer.ts';
import { sendMessage } from './message-sending.ts';

/** Messages about one document of each learner; they arrive in the families' mailboxes. */
export const documentMessages: Area = {
  answers: {
    'Quorvel.DocumentFind': ({ learner_ids, document_type_id, summary }, school, { account }) => {
      if (!account.types.includes('employee')) throw new Refusal('Only staff can look for documents.');
      // Both sides are put in lower case, so 'REPORT' finds 'Report'. An empty text is contained
      // in every summary and so narrows nothing.
      const words = textOf(summary).toLowerCase();
      return {
        learners: (idsOf(learner_ids) ?? school.learners.map(({ id }) => id)).flatMap((learner_id) => {
          const found = documentsOf(learner_id, school)
            .filter(({ typeId }) => !document_type_id || typeId === textOf(document_type_id))
            .filter((document) => document.summary.toLowerCase().includes(words));
          // The first match stands for all of them, and matches tells how many there are. A
          // learner without any returns an empty list, which flatMap removes from the answer.
          const [first] = found;
          return first ? { learner_id, matches: found.length, document: { id: first.id, summary: first.summary } } : [];
        }),
      };
    },
    'Quorvel.DocumentMessageParents': (params, school, { account }) => {
      if (!account.types.includes('employee')) throw new Refusal('Only staff can send documents.');
      const families = ((params['learners'] ?? []) as Params[]).map(({ learner_id }) => {
        const id = textOf(learner_id);
        return { id, recipients: recipientsFor(id, params, school) };
      });
      const example = families.flatMap(({ recipients }) => recipients)[0];
      if (!families.length) throw new Refusal('None of these learners has such a document.');
      if (!params['preview']) {
        // Brothers and sisters share parents, and the Set makes sure that each gets one message.
        // It compares objects, so correspondents must return the same object for the same person
        // each time.
        const recipients = [...new Set(families.flatMap((family) => family.recipients))];
        // The type and the use of variables come after the spread, so the request cannot override
        // them.
        sendMessage({ ...params, type: 'email', using_variables: true }, recipients, account, school);
        return {};
      }
      // The first recipient serves as the example for the variables. If nobody can be reached
      // through these learners, the text is shown as it was written.
      const filled = (text: unknown) => (example ? fillVariables(textOf(text), example, school) : textOf(text));
      return {
        example_message: { subject: filled(params['subject']), body: filled(params['body']) },
        learners: families.map(({ id, recipients }) => ({
          id,
          cansend: recipients.some(({ person }) => !!reachOf(person!).email),
          parents: recipients.filter(({ type }) => type === 'parent').map(({ id, name }) => ({ id, name })),
        })),
      };
    },
  },
  // With preview set, preparing this file sends no message.
  files: ({ learners }) => [
    { method: 'Quorvel.DocumentFind', params: { document_type_id: '3' } },
    {
      method: 'Quorvel.DocumentMessageParents',
      params: {
        subject: 'A new document for you',
        body: 'Please log in to read it.',
        learners: learners.map(({ id }) => ({ learner_id: id })),
        preview: true,
      },
    },
  ],
};

/** The parents, unless the learners alone are asked for. */
function recipientsFor(learnerId: string, { to_parents, to_learners }: Params, school: School): Correspondent[] {
  const learner = findById(school.learners, learnerId);
  // If to_parents is missing, to_learners decides: neither sent means the parents, to_learners
  // alone means only the learners. A to_parents that is sent has the last word, so false leaves
  // the parents out in any case. An unknown learner yields no recipients.
  const parents =
    (to_parents ?? !to_learners) ? school.parents.filter(({ id }) => learner?.parentIds.includes(id)) : [];
  return [...parents, ...(to_learners && learner ? [learner] : [])].map((one) => correspondents(school).get(one)!);
}
