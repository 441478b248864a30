import { StateService } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { SeatingPlanService } from '../shared/seating/seating-plan-service';
import { StudentSeatingPlans } from './student-seating-plans/student-seating-plans';

export const seatingPlansPage: PagePart = {
  views: { studentPage: { component: StudentSeatingPlans } },
  resolve: [
    pageLoad(
      'studentSeatingPlans',
      async ({ get, params }) =>
        (await get(SeatingPlanService).fetchStudentSeatingPlans(params['studentId'])).seating_plans,
      { otherwise: [], onFailure: ({ get, params: { studentId } }) => get(StateService).go('student', { studentId }) },
    ),
  ],
};
