import { PlanLearner } from './plan-records';

/** The names of the areas that the class is assessed in, from the first learner who has results. */
export function assessmentAreasOf(students: PlanLearner[] = []): string[] {
  return students.find(({ assessment }) => assessment?.length)?.assessment!.map(({ label }) => label) ?? [];
}
