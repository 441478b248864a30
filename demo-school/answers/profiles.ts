/*
 * Serves the comments that staff write on learners, by session and class. Sessions, areas,
 * sections and their sentences are fixed lists; what staff write is kept apart in a map for each
 * school. Reading an entry lays the written text over the section's preset, and writing replaces
 * the stored text and ticks. Both use keyOf, so a comment is found again only under the same
 * session, class, learner and section.
 */
import { personOf } from '../accounts.ts';
import { ownRecords } from '../records.ts';
import { classIdsOf, findById, type Learner, type School } from '../school.ts';
import { Refusal, textOf, type Area, type Params } from './answer.ts';

/**
 * The comment as it stands and the ids of the bank sentences ticked for it. The two are stored
 * side by side, and neither is worked out from the other.
 */
interface Written {
  text: string;
  ticked: string[];
}

/** What has been written since the school was opened, by session, group, learner and section. */
const written = ownRecords('profiles', () => new Map<string, Written>());

/**
 * isTyped and wordLimit are passed on with an entry for the page to use; only the status 'Closed'
 * is enforced here, on writing.
 */
const sessions = [
  { id: '1', name: 'Autumn reports', status: 'Open', wordLimit: 60, isTyped: true },
  { id: '2', name: 'Interim comments', status: 'Open', wordLimit: null, isTyped: false },
  { id: '3', name: 'Settling in', status: 'Closed', wordLimit: 60, isTyped: true },
];

/**
 * Section ids must differ across all areas, since the key of a written comment does not hold the
 * area. A preset text has to equal one of its sentences, <name> included, for that sentence to
 * show as ticked.
 */
const areas = [
  {
    id: '1',
    name: 'In class',
    sections: [
      {
        id: '1',
        name: 'Progress',
        sentences: [
          'A strong start to the term.',
          '<name> works steadily and asks good questions.',
          'More practice at home would help <name> to remember the main terms.',
          'Written answers are clear and well organised.',
        ],
        text: 'A strong start to the term.',
      },
      {
        id: '2',
        name: 'Next steps',
        sentences: [
          'Read each question twice before answering.',
          'Check your units in every calculation.',
          'Bring your book to the Tuesday help session.',
        ],
        text: '',
      },
    ],
  },
  {
    id: '2',
    name: 'Around the school',
    sections: [
      {
        id: '3',
        name: 'Attitude',
        sentences: ['<name> is polite and helps others.', '<name> has taken part in the school play.'],
        text: '',
      },
    ],
  },
  { id: '3', name: 'Targets', sections: [] },
];

/** The comments that staff write on each learner of their classes. */
export const profiles: Area = {
  answers: {
    'Quorvel.ProfileSessions': ({ employee_id }, school, { account }) => ({
      profile_sessions: sessions.map(({ id, name, status }) => ({
        id,
        name,
        status,
        groups: classIdsOf(findById(school.employees, employee_id) ?? personOf(account, school), school).map(
          (classId) => ({
            id: classId,
            name: findById(school.classes, classId)!.name,
          }),
        ),
      })),
    }),
    'Quorvel.ProfileLearners': ({ group_id }, school) => ({
      learners: learnersOf(group_id, school).map(({ id, forename, surname, yearId, formId, houseId }) => ({
        id,
        forename,
        surname,
        year_group_id: yearId,
        form_group_id: formId,
        community_group_id: houseId,
      })),
    }),
    'Quorvel.ProfileSessionEntry': (params, school) => {
      const session = findById(sessions, params['session_id']);
      // Sought within the class, so a learner of another class is refused even if the id exists.
      const learner = learnersOf(params['group_id'], school).find(({ id }) => id === params['learner_id']);
      if (!session || !learner) throw new Refusal('This learner has no entry in the session.');
      const variables = { name: learner.forename };
      return {
        allow_inline_editing: session.isTyped,
        word_limit: session.wordLimit,
        variables,
        areas: areas.map(({ id, name, sections }) => ({
          id,
          name,
          sections: sections.map((section) => {
            // Undefined until something is written for this section. An empty text that was saved
            // still counts as written, so a cleared comment does not fall back to the preset.
            const own = written(school).get(keyOf(params, section.id));
            return {
              id: section.id,
              name: section.name,
              comment_text: own?.text ?? section.text.replaceAll('<name>', learner.forename),
              comment_bank: section.sentences.map((text, index) => {
                // Built from the section and the sentence's place: the third sentence of section 1
                // is '103'. Ticks are stored by these ids, so putting a sentence in the middle of
                // a bank would shift the ticks already saved.
                const sentenceId = `${section.id}0${index + 1}`;
                return {
                  id: sentenceId,
                  text,
                  is_selected: own ? own.ticked.includes(sentenceId) : text === section.text,
                };
              }),
            };
          }),
        })),
      };
    },
    'Quorvel.ProfileSessionEntryWrite': (params, school) => {
      if (findById(sessions, params['session_id'])?.status === 'Closed') {
        throw new Refusal('This session is closed.');
      }
      // Only the sections that are sent get replaced; the others keep what they had. An empty list
      // of areas, as in the example call below, writes nothing.
      for (const { sections } of params['areas'] as { sections: Params[] }[]) {
        for (const { section_id, comment_text, comment_bank_ids } of sections) {
          written(school).set(keyOf(params, section_id), {
            text: textOf(comment_text),
            ticked: comment_bank_ids as string[],
          });
        }
      }
      return {};
    },
  },
  // The demo has one entry for all learners.
  alwaysSent: ['profile_sessions', 'learners'],
  files: (school) => {
    // Relies on the first employee having at least one class, and on that class having a learner;
    // otherwise there is no id for the example calls.
    const groupIds = classIdsOf(school.employees[0], school);
    const [group_id] = groupIds;
    const params = { session_id: '1', group_id, learner_id: learnersOf(group_id, school)[0].id };
    return [
      { method: 'Quorvel.ProfileSessions' },
      { method: 'Quorvel.ProfileLearners', params, others: groupIds.map((id) => ({ when: { group_id: id } })) },
      { method: 'Quorvel.ProfileSessionEntry', params },
      { method: 'Quorvel.ProfileSessionEntryWrite', params: { ...params, areas: [] } },
    ];
  },
};

/**
 * Keeps the order of the class list. Every learner id of a class must belong to a learner of the
 * school, as the result is used without a test.
 */
function learnersOf(groupId: unknown, school: School): Learner[] {
  const group = findById(school.classes, groupId);
  if (!group) throw new Refusal('This class is no longer there.');
  return group.learnerIds.map((id) => findById(school.learners, id)!);
}

/**
 * join turns the ids into text, so 12 and '12' lead to the same key, such as '1/12/200007/3'.
 */
function keyOf({ session_id, group_id, learner_id }: Params, sectionId: unknown): string {
  return [session_id, group_id, learner_id, sectionId].join('/');
}
