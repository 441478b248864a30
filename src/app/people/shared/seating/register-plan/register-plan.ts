import { Component, inject } from '@angular/core';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { ChangeViewport } from '../../../../ui/layout/change-viewport';
import { DeviceService } from '../../../../ui/layout/device-service';
import { FSeatingPlan } from '../../../seating/f-seating-plan/f-seating-plan';
import { SeatingPlanService } from '../seating-plan-service';

/** The seating plan of the open register: a phone only shows it, and lets people zoom in. */
@Component({
  selector: 'register-plan',
  imports: [BLoader, ChangeViewport, FSeatingPlan],
  template: `
    @if (seatingPlanService.seatingPlan; as plan) {
      @defer (on immediate) {
        <!-- One and the same at every width: it holds the plan as it was changed and saved. -->
        <f-seating-plan
          [class.narrow]="deviceService.isMobileScreen()"
          [seatingPlan]="plan"
          [viewMode]="deviceService.isMobileScreen()"
        />
      } @loading {
        <b-loader />
      }
      @if (deviceService.isMobileScreen()) {
        <ng-container changeViewport />
      }
    }
  `,
  styles: `
    :host {
      display: block;
      margin-block-start: var(--s4);
    }

    .narrow {
      padding: var(--s4);
    }
  `,
})
export class RegisterPlan {
  protected readonly deviceService = inject(DeviceService);
  protected readonly seatingPlanService = inject(SeatingPlanService);
}
