import { sameId } from '../../core/utilities/same-id';
import { NO_MARK, isTaken, markOf, mealOfMark } from '../services/registers-marks';
import {
  MarkCode,
  RecordId,
  RegisterLearner,
  RegisterRecord,
  RegisterSubmission,
  RegisterSummaryGroup,
  TakenMark,
} from '../services/registers-records';

/** Groups the class by mark, with all who have none under "-", and notes whose mark needs an explanation. */
export function groupByMark(
  learners: RegisterLearner[],
  periodId: RecordId | null,
  findCode: (code: string) => MarkCode | undefined,
): Map<string, RegisterSummaryGroup> {
  const groups = new Map<string, RegisterSummaryGroup>();
  for (const learner of learners) {
    const mark = markOf(learner, periodId);
    const code = mark && findCode(mark.mark);
    const isRequired = !!code?.statutory_explanation_required;
    learner.statutoryExplanationRequired = isRequired;
    learner.currentPeriodMark = mark;
    if (!mark) continue;
    const key = mark.mark || NO_MARK;
    const group = groups.get(key) ?? { code: key, codeName: '', learners: [] };
    groups.set(key, group);
    group.codeName ||= code?.name ?? mark.name ?? '';
    group.statutoryExplanationRequired = isRequired;
    group.isVisible ||= isExplanationMissing(learner);
    group.learners.push(learner);
  }
  return groups;
}

export function explanationOf(learner: RegisterLearner): string {
  return learner.statutory_explanation || learner.currentPeriodMark?.statutory_explanation || '';
}

export function isExplanationMissing(learner: RegisterLearner): boolean {
  return !!learner.statutoryExplanationRequired && !explanationOf(learner);
}

/** Who is shown with a mark, though it be "-", as they are now: marking may go on while they are being saved. */
export function listShown(groups: Iterable<RegisterSummaryGroup>): RegisterLearner[] {
  return [...groups]
    .flatMap(({ learners }) => learners)
    .filter(({ currentPeriodMark }) => currentPeriodMark?.mark)
    .map((learner) => ({ ...learner, currentPeriodMark: { ...learner.currentPeriodMark! } }));
}

export interface MarksNow {
  /** What the school has by now. */
  now: TakenMark[];
  /** The same, with what was entered here laid over it; those shown are all in it. */
  merged: TakenMark[];
  /** Colleagues' marks that stay though others were entered here. */
  standing: TakenMark[];
}

type SubmittedRegister = Pick<RegisterRecord, 'requestedId' | 'meals' | 'meal_attendance_link' | 'codes'>;

/**
 * What is sent to the school of those shown. A field that nobody has touched is left out, as is an explanation that the
 * mark does not need, and beside a colleague's mark that stays all but its meal.
 */
export function submissionOf(
  { requestedId, meals, meal_attendance_link, codes }: SubmittedRegister,
  shown: RegisterLearner[],
  { now, merged, standing }: MarksNow,
  findCode: (code: string) => MarkCode | undefined,
): RegisterSubmission {
  const hasDefaults = !isTaken(
    now.map(({ mark }) => mark),
    findCode,
  );
  const learners = shown.flatMap((learner) => {
    const { id, comment, minutes_late, mealTypeId, statutory_explanation, currentPeriodMark, newStudent } = learner;
    const [theirs, before, taken] = [standing, now, merged].map((marks) => marks.find((one) => sameId(one.id, id))!);
    if (theirs) return { id, mark: theirs.mark || NO_MARK, meal_type_id: theirs.meal_type_id };
    const { mark: code, reassignedMark } = currentPeriodMark!;
    // Who has left the class meanwhile is neither present nor at lunch by default.
    if (!taken.mark && !newStudent && !before) return [];
    const mark = taken.mark || (reassignedMark && hasDefaults && !taken.locked ? code : NO_MARK);
    // A new mark brings its meal, unless a colleague has chosen one for a learner who eats.
    const meal = before?.meal_type_id;
    const isChosen = !!meal && !sameId(meal, mealOfMark(before.mark, codes, learner.meal));
    const isNewMark = !!taken.mark && taken.mark !== before?.mark;
    const bringsMeal = meal_attendance_link && isNewMark && !(mealTypeId && isChosen);
    const needsExplanation = findCode(mark)?.statutory_explanation_required;
    return {
      id,
      mark,
      comments: comment === undefined ? undefined : (taken.comments ?? ''),
      minutes_late: minutes_late === undefined ? undefined : (taken.minutes_late ?? null),
      meal_type_id: mealTypeId === undefined || bringsMeal ? mealTypeId : (taken.meal_type_id ?? null),
      statutory_explanation: statutory_explanation && needsExplanation ? taken.statutory_explanation : undefined,
    };
  });
  return { register_id: requestedId, learners, ...(meals && { meals: true }) };
}
