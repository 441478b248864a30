import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ClosePage } from '../../../screens/shared/close-page';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { SeatingPlanSummary } from '../../shared/seating/seating-plan-service';
import { TStudentSeatingPlans } from '../t-student-seating-plans/t-student-seating-plans';

/** A learner's page with the seating plans that they are on. */
@Component({
  selector: 'student-seating-plans',
  imports: [ClosePage, I18nPipe, PageFrame, TStudentSeatingPlans, UiPageContainer],
  template: `
    <page-frame>
      <ui-page-container>
        <h2 sheetHead>{{ 'SEATING_PLAN.SEATING_PLANS' | i18n }}</h2>
        <button sheetHead closePage></button>
        <t-student-seating-plans [studentSeatingPlans]="studentSeatingPlans()" />
      </ui-page-container>
    </page-frame>
  `,
})
export class StudentSeatingPlans {
  readonly studentSeatingPlans = input.required<SeatingPlanSummary[]>();
}
