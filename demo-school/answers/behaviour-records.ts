/*
 * Builds and holds the behaviour and achievement records of a school's learners. pointsRecords
 * fills the book: for each learner it shuffles the stories, takes some of them and has recordOf
 * add a date, a class and its teacher. recordsOf then hands out one learner's list of one kind,
 * and figuresOf counts and adds up both lists. Both kinds draw their ids from the one counter
 * lastId, so whoever adds a record must raise it to keep ids unique.
 */
import { personOf } from '../accounts.ts';
import { addDays, dateText } from '../dates.ts';
import type { Random } from '../random.ts';
import { ownRecords } from '../records.ts';
import { findById, type Learner, type School } from '../school.ts';

export type Kind = 'behaviour' | 'achievement';

export interface PointsRecord {
  id: number;
  date: string;
  type_ids: number[];
  points: number;
  comments: string;
  recorded: { employee_id: number };
  lesson_information?: string;
  [detail: string]: unknown;
}

/** Type, points and comment, with what else was noted. */
type Story = [typeIds: number[], points: number, comments: string, details: Record<string, unknown>];

const stories: Record<Kind, Story[]> = {
  behaviour: [
    [
      [1],
      1,
      'Came in eight minutes after the bell, without a note.',
      { action_taken: { id: 1 }, location_id: 1, status_id: 2 },
    ],
    [
      [2],
      1,
      'Second time this month. To be handed in by Friday.',
      { action_taken: { id: 3 }, location_id: 1, status_id: 1 },
    ],
    [[3], 2, 'Kept talking during the silent reading.', { action_taken: { id: 2 }, location_id: 1, status_id: 2 }],
    [[1, 2], 2, 'Late, and the worksheet was left at home.', { action_taken: { id: 1 }, location_id: 1, status_id: 2 }],
    [[3], 2, 'Called through the door into another class.', { location_id: 2, status_id: 2 }],
  ],
  achievement: [
    [[1], 2, 'A clear and careful piece of work, well beyond what was asked.', { activity_id: 1, award: { id: 1 } }],
    [[2], 2, 'Helped a new learner to find their way all week.', { activity_id: 1 }],
    [[3], 1, 'Stayed with a hard problem until it came out.', { activity_id: 1 }],
    [[1, 3], 3, 'Gave a confident talk to the whole class.', { activity_id: 1, award: { id: 2 } }],
    [[2], 2, 'Stayed behind to put the equipment away.', { activity_id: 2 }],
    [[3], 1, 'Much better handwriting this term.', { activity_id: 1 }],
  ],
};

/** Each learner's records by their id, the newest first. Those whom one can sign in for have the most to show. */
export const pointsRecords = ownRecords('behaviour', (school, random) => {
  const book = { lastId: 0, byLearner: new Map<string, Record<Kind, PointsRecord[]>>() };
  const parentIds = school.accounts.map(({ parentId }) => parentId);
  for (const learner of school.learners) {
    // True for a learner with an account of their own, or with a parent who has one.
    const isKnown =
      school.accounts.some((account) => personOf(account, school) === learner) ||
      learner.parentIds.some((id) => parentIds.includes(id));
    // Ids rise along the list although its newest record comes first, so the order cannot be had
    // by sorting on ids. A learner without classes gets no records, because recordOf has to pick
    // one of their classes.
    const make = (kind: Kind, count: number) =>
      random
        .shuffled(stories[kind])
        .slice(0, learner.classIds.length ? count : 0)
        .map((story, place) => ({ id: ++book.lastId, ...recordOf(story, place, learner, school, random) }));
    // The repeats weight the draw: three of the seven entries give no behaviour record. Counts
    // stay within the five and six stories there are, as a story is used once at most for a
    // learner.
    book.byLearner.set(learner.id, {
      behaviour: make('behaviour', isKnown ? 4 : random.pick([0, 0, 0, 1, 1, 2, 3])),
      achievement: make('achievement', isKnown ? 6 : random.between(0, 5)),
    });
  }
  return book;
});

/**
 * Gives the held list itself, which the answers that write and delete change in place. For an
 * unknown learner it is a new empty list, and nothing added to that is kept.
 */
export function recordsOf(kind: Kind, learnerId: string, school: School): PointsRecord[] {
  return pointsRecords(school).byLearner.get(learnerId)?.[kind] ?? [];
}

/** What the list of learners says of a learner's records. */
export function figuresOf(learnerId: string, school: School): Record<string, number> {
  // Two achievements of 2 and 1 points give achievement_count 2 and achievement_points 3.
  const figures = (['behaviour', 'achievement'] as const).flatMap((kind) => {
    const records = recordsOf(kind, learnerId, school);
    return [
      [`${kind}_count`, records.length],
      [`${kind}_points`, records.reduce((sum, { points }) => sum + points, 0)],
    ] as const;
  });
  return Object.fromEntries(figures);
}

/** One for each week gone by, on a school day. */
function recordOf(
  [type_ids, points, comments, details]: Story,
  place: number,
  learner: Learner,
  school: School,
  random: Random,
) {
  const group = findById(school.classes, random.pick(learner.classIds))!;
  // getDay counts from Sunday as 0, so this goes back 2 days from a Wednesday (3 + 6 = 9, 9 % 7 =
  // 2) and 6 from a Sunday.
  const monday = addDays(school.now(), -((school.now().getDay() + 6) % 7));
  // Place 0 falls 7 to 3 days before this Monday and place 1 falls 14 to 10 days before it, so the
  // list runs from the newest back, with one record a week.
  return {
    date: dateText(addDays(monday, random.between(0, 4) - 7 * (place + 1))),
    type_ids,
    points,
    comments,
    recorded: { employee_id: Number(group.teacherId) },
    lesson_information: `${group.name}, Period ${random.between(1, 5)}`,
    ...details,
  };
}
