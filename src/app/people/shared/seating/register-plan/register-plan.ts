import { Component, inject } from '@angular/core';
import { loadSurely } from '../../../../core/faults/load-surely';
import { BLoader } from '../../../../ui/layout/b-loader/b-loader';
import { ChangeViewport } from '../../../../ui/layout/change-viewport';
import { ComingPart } from '../../../../ui/layout/coming-part';
import { DeviceService } from '../../../../ui/layout/device-service';
import { SeatingPlanService } from '../seating-plan-service';

/** The seating plan of the open register: a phone only shows it, and lets people zoom in. */
@Component({
  selector: 'register-plan',
  imports: [BLoader, ChangeViewport, ComingPart],
  template: `
    @if (seatingPlanService.seatingPlan; as plan) {
      <!-- One and the same at every width: it holds the plan as it was changed and saved. -->
      <coming-part [load]="seats" [inputs]="{ seatingPlan: plan, viewMode: deviceService.isMobileScreen() }">
        <b-loader />
      </coming-part>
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

    :host(.narrow) {
      padding: var(--s4);
    }
  `,
  host: { '[class.narrow]': 'deviceService.isMobileScreen()' },
})
export class RegisterPlan {
  protected readonly seats = () =>
    loadSurely(() => import('../../../seating/f-seating-plan/f-seating-plan')).then((file) => file.FSeatingPlan);
  protected readonly deviceService = inject(DeviceService);
  protected readonly seatingPlanService = inject(SeatingPlanService);
}
