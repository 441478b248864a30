import { Component, input } from '@angular/core';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { SeatingPlanSummary } from '../../shared/seating/seating-plan-service';
import { TStudentSeatingPlans } from '../t-student-seating-plans/t-student-seating-plans';

/** A learner's page with the seating plans that they are on. */
@Component({
  selector: 'student-seating-plans',
  imports: [PageFrame, TStudentSeatingPlans, UiPageContainer],
  template: `
    <page-frame>
      <ui-page-container><t-student-seating-plans [studentSeatingPlans]="studentSeatingPlans()" /></ui-page-container>
    </page-frame>
  `,
})
export class StudentSeatingPlans {
  readonly studentSeatingPlans = input.required<SeatingPlanSummary[]>();
}
