import { Component, input } from '@angular/core';
import { FSeatingPlan } from '../f-seating-plan/f-seating-plan';
import { SeatingPlanRecord } from '../plan-records';

/** A seating plan to look at. */
@Component({
  selector: 'modal-view-seating',
  imports: [FSeatingPlan],
  template: `
    <div class="modal__body">
      <f-seating-plan [seatingPlan]="seatingPlan()" [viewMode]="viewMode()" />
    </div>
  `,
})
export class ModalViewSeating {
  readonly seatingPlan = input.required<SeatingPlanRecord>();
  readonly viewMode = input(true);
}
