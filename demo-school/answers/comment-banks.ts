/*
 * Serves a bank of ready-made report comments, filed on shelves by year, subject and area. A
 * reader narrows the choice step by step, and the comments come once all three are named. A shelf
 * is filled when it is first opened, and later changes are made on it in place. Calls that update
 * or delete a comment send only its id, so the shelf is found by searching all that are open.
 */
import { nextId, ownRecords } from '../records.ts';
import { findById, type School } from '../school.ts';
import { Refusal, textOf, type Area, type Params } from './answer.ts';

/** They suit every year and subject, and the demo's one file every area. */
const COMMENTS = [
  '{forename} listens well and asks good questions.',
  '{forename} has made a confident start.',
  'Homework is on time and carefully done.',
  'Checking answers before handing in would lift the marks further.',
];

/**
 * Tells the client which placeholders a comment may hold. `spokenOf` replaces the same three, so a
 * new one has to be added in both places.
 */
const VARIABLES = {
  Learner: { '{forename}': 'First name', '{surname}': 'Surname' },
  Class: { '{subject}': 'Subject' },
};

interface Comment {
  id: string;
  comment: string;
}

/**
 * `lastId` is shared by all shelves, which keeps comment ids unique across the bank; `shelfWith`
 * depends on that.
 */
const bank = ownRecords('comment banks', () => ({
  areas: ['Attitude to learning', 'Progress', 'Working habits'].map((name, index) => ({ id: `${index + 1}`, name })),
  /** By year, subject and area. */
  shelves: new Map<string, Comment[]>(),
  lastId: 0,
}));

const FIRST = { year_id: '7', subject_id: '1', area_id: '1' };

/** Ready-written comments for marksheets, and the areas under which they are filed. */
export const commentBanks: Area = {
  answers: {
    'Quorvel.MarksheetCommentBank': (params, school) => {
      // The order matters: the first choice still missing decides what is offered next, first
      // years, then subjects, then areas.
      if (!params['year_id']) return { year_groups: school.years };
      if (!params['subject_id']) return { subjects: school.subjects.map(({ id, name }) => ({ id, name })) };
      if (!params['area_id']) return { areas: bank(school).areas };
      // With a learner the placeholders are filled in for reading; without one they stay as
      // written, so that the comment can be edited.
      const comments = shelfOf(params, school).map(({ id, comment }) => ({
        id,
        comment: params['learner_id'] ? spokenOf(comment, params, school) : comment,
      }));
      return { comments, variables: VARIABLES };
    },
    'Quorvel.MarksheetCommentBankCommentAdd': (params, school) => {
      // The shelf is opened before the id is drawn. In a fresh bank, adding to area 1 first gives
      // the four ready comments ids 1 to 4, and the new one gets 5.
      shelfOf(params, school).push({ id: String(++bank(school).lastId), comment: textOf(params['comment']) });
      return {};
    },
    'Quorvel.MarksheetCommentBankCommentUpdate': ({ comment_id, comment }, school) => {
      // The `!` holds because `shelfWith` has already refused an id that is on no shelf.
      findById(shelfWith(comment_id, school), comment_id)!.comment = textOf(comment);
      return {};
    },
    'Quorvel.MarksheetCommentBankCommentDelete': ({ comment_id }, school) =>
      remove(shelfWith(comment_id, school), comment_id),
    'Quorvel.MarksheetCommentBankCommentAreas': (_params, school) => ({ areas: bank(school).areas }),
    'Quorvel.MarksheetCommentBankCommentAreaAdd': ({ name }, school) => {
      const { areas } = bank(school);
      areas.push({ id: nextId(areas), name: textOf(name) });
      return {};
    },
    'Quorvel.MarksheetCommentBankCommentAreaUpdate': ({ area_id, name }, school) => {
      const area = findById(bank(school).areas, area_id);
      if (!area) throw new Refusal('This area is no longer there.');
      area.name = textOf(name);
      return {};
    },
    'Quorvel.MarksheetCommentBankCommentAreaDelete': ({ area_id }, school) => remove(bank(school).areas, area_id),
  },
  files: [
    ...Object.entries({
      default: {},
      year: { year_id: '7' },
      subject: { year_id: '7', subject_id: '1' },
      area: FIRST,
      // One file speaks of every learner, so it names none.
      learner: { ...FIRST, learner_id: 'anybody' },
    }).map(([level, params]) => ({
      method: 'Quorvel.MarksheetCommentBank',
      path: `Quorvel/MarksheetCommentBank/${level}/Quorvel.MarksheetCommentBank.json`,
      params,
    })),
    { method: 'Quorvel.MarksheetCommentBankCommentAreas' },
    { method: 'Quorvel.MarksheetCommentBankCommentAdd', params: { ...FIRST, comment: 'Well done.' } },
    { method: 'Quorvel.MarksheetCommentBankCommentUpdate', params: { comment_id: '1', comment: 'Well done.' } },
    { method: 'Quorvel.MarksheetCommentBankCommentDelete', params: { comment_id: '1' } },
    { method: 'Quorvel.MarksheetCommentBankCommentAreaAdd', params: { name: 'Reading' } },
    { method: 'Quorvel.MarksheetCommentBankCommentAreaUpdate', params: { area_id: '4', name: 'Writing' } },
    { method: 'Quorvel.MarksheetCommentBankCommentAreaDelete', params: { area_id: '4' } },
  ],
};

/** The school's own three areas start with comments; one that was added starts empty. */
function shelfOf({ year_id, subject_id, area_id }: Params, school: School): Comment[] {
  const held = bank(school);
  // Turned into text, so that 7 and "7" lead to the same shelf, for example "7/1/1".
  const key = [year_id, subject_id, area_id].map(textOf).join('/');
  // Asks whether the shelf exists, not whether it holds anything, so one whose comments were all
  // deleted is not filled again.
  if (!held.shelves.has(key)) {
    // Each shelf gets entries of its own, so rewording a comment in one subject leaves the others
    // alone. Ids follow the order of opening: 1 to 4 for the first filled shelf, 5 to 8 for the
    // next.
    const texts = Number(area_id) <= 3 ? COMMENTS : [];
    held.shelves.set(
      key,
      texts.map((comment) => ({ id: String(++held.lastId), comment })),
    );
  }
  return held.shelves.get(key)!;
}

/**
 * Knows only shelves that have been opened, which is enough, since a comment has no id before
 * that.
 */
function shelfWith(commentId: unknown, school: School): Comment[] {
  const shelf = [...bank(school).shelves.values()].find((comments) => findById(comments, commentId));
  if (!shelf) throw new Refusal('This comment is no longer there.');
  return shelf;
}

/**
 * An entry that is already gone is no error here, so deleting an area twice gives the same answer.
 * For a comment, `shelfWith` refuses the second time.
 */
function remove(list: { id: string }[], id: unknown): object {
  const entry = findById(list, id);
  if (entry) list.splice(list.indexOf(entry), 1);
  return {};
}

/**
 * An id that matches no learner, such as "anybody", turns "{forename} has made a confident start."
 * into "Your child has made a confident start." An unknown surname or subject is replaced by
 * nothing.
 */
function spokenOf(comment: string, { learner_id, subject_id }: Params, school: School): string {
  const learner = findById(school.learners, learner_id);
  return comment
    .replaceAll('{forename}', learner?.forename ?? 'Your child')
    .replaceAll('{surname}', learner?.surname ?? '')
    .replaceAll('{subject}', findById(school.subjects, subject_id)?.name ?? '');
}
