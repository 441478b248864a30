import { StateService, Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { SeatingPlanService, SeatingPlanSummary } from '../shared/seating/seating-plan-service';
import { StudentSeatingPlans } from './student-seating-plans/student-seating-plans';

/** Whoever can't be shown the plans is led back to the learner; the request layer has told why. */
async function loadPlans(
  seatingPlanService: SeatingPlanService,
  stateService: StateService,
  transition: Transition,
): Promise<SeatingPlanSummary[]> {
  const { studentId } = transition.params();
  try {
    return (await seatingPlanService.fetchStudentSeatingPlans(studentId)).seating_plans ?? [];
  } catch {
    if (transition.isActive()) void stateService.go('student', { studentId });
    return [];
  }
}

export const seatingPlansPage: PagePart = {
  views: { studentPage: { component: StudentSeatingPlans } },
  resolve: [
    { token: 'studentSeatingPlans', deps: [SeatingPlanService, StateService, Transition], resolveFn: loadPlans },
  ],
};
