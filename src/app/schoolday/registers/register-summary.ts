import { markOf } from '../services/registers-marks';
import {
  MarkCode,
  RecordId,
  RegisterLearner,
  RegisterRecord,
  RegisterSubmission,
  RegisterSummaryGroup,
} from '../services/registers-records';

/** Groups the class by mark, and notes whose mark needs an explanation. */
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
    const group = groups.get(mark.mark) ?? { code: mark.mark, codeName: '', learners: [] };
    groups.set(mark.mark, group);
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

/** What is sent to the school: everybody who has a mark, though it be "-". */
export function submissionOf(
  registerId: string,
  register: Pick<RegisterRecord, 'meals'>,
  groups: Map<string, RegisterSummaryGroup>,
): RegisterSubmission {
  const marked = [...groups.values()].filter(({ code }) => code);
  return {
    register_id: registerId,
    learners: marked.flatMap(({ code, learners }) =>
      learners.map((learner) => ({
        id: learner.id,
        mark: code,
        comments: learner.comment,
        minutes_late: learner.minutes_late,
        meal_type_id: learner.mealTypeId,
        statutory_explanation: learner.statutory_explanation,
      })),
    ),
    ...(register.meals && { meals: true }),
  };
}
