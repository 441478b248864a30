import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { SeatingPlanService } from '../seating-plan-service';

/** Chooses what learners' cards show besides the name, on every plan that is open. */
@Component({
  selector: 'plan-extras',
  imports: [I18nPipe],
  template: `
    <select class="select" [attr.aria-label]="placeholder() | i18n" (change)="choose($event)">
      <option value="" disabled [selected]="!seatingPlanService.additionalData">{{ placeholder() | i18n }}</option>
      @for (type of seatingPlanService.additionalDataTypes; track type.value) {
        <option [value]="type.value" [selected]="type.value === seatingPlanService.additionalData">
          {{ type.name | i18n }}
        </option>
      }
    </select>
  `,
  styles: ':host { min-inline-size: 0; max-inline-size: 100%; } select { max-inline-size: 100%; }',
})
export class PlanExtras {
  protected readonly seatingPlanService = inject(SeatingPlanService);

  readonly placeholder = input('SEATING_PLAN.SHOW_ADDITIONAL_DATA');

  protected choose({ target }: Event): void {
    this.seatingPlanService.additionalData = (target as HTMLSelectElement).value as never;
  }
}
