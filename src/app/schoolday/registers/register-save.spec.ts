import { marksTaken } from '../services/registers-marks';
import { MarkCode, RegisterLearner } from '../services/registers-records';
import { groupByMark, isExplanationMissing, listShown, submissionOf } from './register-save';

const codes: MarkCode[] = [
  { code: '/', name: 'Present', type: 'Present' },
  { code: '1', name: 'One' },
  { code: 'T', name: 'Travelling', statutory_explanation_required: true },
];
const findCode = (wanted: string) => codes.find(({ code }) => code === wanted);
const learner = (id: number, mark: string | null, more: Partial<RegisterLearner> = {}): RegisterLearner => ({
  id,
  forename: `F${id}`,
  surname: `S${id}`,
  marks: mark === null ? [] : [{ period_id: 7, name: 'Period 3', mark }],
  ...more,
});
const group = (...learners: RegisterLearner[]) => groupByMark(learners, 7, findCode);

it('groups the class by mark, in the order in which the marks are met', () => {
  const groups = group(learner(1, '/'), learner(2, '1'), learner(3, '-'), learner(4, '/'), learner(5, null));
  expect(
    [...groups.values()].map(({ code, codeName, learners }) => [code, codeName, learners.map(({ id }) => id)]),
  ).toEqual([
    ['/', 'Present', [1, 4]],
    ['1', 'One', [2]],
    ['-', 'Period 3', [3]],
  ]);
});

it('opens the groups in which an explanation is missing, and asks for none that is no longer needed', () => {
  const [missing, given, marked] = [
    learner(1, 'T'),
    learner(2, 'T', { statutory_explanation: 'Fair' }),
    learner(3, 'T'),
  ];
  marked.marks[0].statutory_explanation = 'On its mark';
  expect(group(missing, given, marked).get('T')?.isVisible).toBe(true);
  expect([missing, given, marked].map(isExplanationMissing)).toEqual([true, false, false]);
  missing.marks[0].mark = '/';
  expect(group(missing).get('/')?.isVisible).toBe(false);
  expect(isExplanationMissing(missing)).toBe(false);
});

/** What is sent of a class, by default as it was entered. */
function sent(learners: RegisterLearner[], merged = learners, more: object = { meals: true }) {
  const shown = listShown(group(...learners).values());
  const now = marksTaken(merged, 7);
  const marks = { now, merged: [...now, ...marksTaken(learners, 7)], standing: new Set<string>() };
  return JSON.parse(JSON.stringify(submissionOf({ requestedId: '88', ...more }, shown, marks, findCode)));
}

it('sends what was touched, a cleared comment too, an explanation that is needed, and nobody without a code', () => {
  const notes = { comment: '', minutes_late: null, mealTypeId: 4, statutory_explanation: 'No bus' };
  expect(
    sent([learner(3, ''), learner(4, '-'), learner(1, '/'), learner(2, '/', notes), learner(5, 'T', notes)]),
  ).toEqual({
    register_id: '88',
    meals: true,
    learners: [
      { id: 4, mark: '-' },
      { id: 1, mark: '/' },
      { id: 2, mark: '/', comments: '', minutes_late: null, meal_type_id: 4 },
      { id: 5, mark: 'T', comments: '', minutes_late: null, meal_type_id: 4, statutory_explanation: 'No bus' },
    ],
  });
  expect(sent([], [], {})).not.toHaveProperty('meals');
});

it('sends no default for whom a colleague has left without a mark meanwhile, nor for who has left the class', () => {
  const byDefault = [1, 2].map((id) => learner(id, '/'));
  for (const { marks } of byDefault) marks[0].reassignedMark = true;
  const marksOf = (...now: RegisterLearner[]) =>
    sent(byDefault, now).learners.map(({ mark }: { mark: string }) => mark);
  expect(marksOf(learner(1, '-'), learner(2, '-'))).toEqual(['/', '/']);
  expect(marksOf(learner(1, '-'), learner(2, '/'))).toEqual(['-', '/']);
  expect(marksOf(learner(1, '-'))).toEqual(['/']);
  // So may the office before the lesson, as for a trip.
  expect(marksOf(learner(1, '-'), learner(2, '1'))).toEqual(['/', '1']);
});

it('sends with a new mark the meal that it brings, unless a colleague has chosen one meanwhile', () => {
  const codes = { '/': { meal_type: { source: 'Default' } } };
  const mealSent = (before: object, mealTypeId: number | null) => {
    const mine = learner(1, mealTypeId ? 'T' : '?', { mealTypeId, meal: { default_type_id: 1 } });
    const now = [{ id: 1, mark: '', meal_type_id: null, ...before }];
    const merged = [{ ...now[0], mark: mine.marks[0].mark }];
    const register = { requestedId: '88', meals: true, meal_attendance_link: true, codes };
    const shown = listShown(group(mine).values());
    return submissionOf(register as never, shown, { now, merged, standing: new Set() } as never, findCode).learners[0]
      .meal_type_id;
  };
  // Somebody had cleared the mark of a late-comer.
  expect(mealSent({}, 1)).toBe(1);
  expect(mealSent({ mark: '/', meal_type_id: 3 }, 1)).toBe(3);
  expect(mealSent({ mark: '/', meal_type_id: 1 }, 2)).toBe(2);
  expect(mealSent({ mark: '/', meal_type_id: 3 }, null)).toBeNull();
});
