import { Component, computed, inject } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { assessmentAreasOf } from '../../../seating/assessment-areas';
import { BSeatingPlanKey } from '../b-seating-plan-key/b-seating-plan-key';
import { PlanExtras } from '../plan-extras/plan-extras';
import { SeatingPlanService } from '../seating-plan-service';

/** Beside the register's tabs: what the plan tells of each learner, and its key while it is pointed at or tapped. */
@Component({
  selector: 'register-plan-extras',
  imports: [BSeatingPlanKey, I18nPipe, PlanExtras, SvgUse],
  template: `
    <plan-extras placeholder="REGISTER.SHOW_ADDITIONAL_DATA" />
    @if (seatingPlanService.additionalData) {
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="'SEATING_PLAN.KEY' | i18n"
        [attr.aria-expanded]="isKeyShown"
        (pointerenter)="isPointedAt = $event.pointerType === 'mouse'"
        (pointerleave)="isPointedAt = false"
        (click)="pin()"
      >
        <svg-use name="info" />
      </button>
      @if (isKeyShown) {
        <b-seating-plan-key
          [additionalDataType]="seatingPlanService.additionalData"
          [assesmentAreasKeys]="assesmentAreasKeys()"
        />
      }
    }
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      align-items: center;
      gap: var(--s2);
    }

    b-seating-plan-key {
      position: absolute;
      inset-block-start: calc(100% + var(--s2));
      inset-inline-end: 0;
      z-index: var(--z-dial);
      inline-size: max-content;
      max-inline-size: 22rem;
      padding: var(--s3) var(--s4);
      border-radius: var(--r-field);
      background: var(--paper);
      box-shadow: var(--lift-2);
    }
  `,
})
export class RegisterPlanExtras {
  protected readonly seatingPlanService = inject(SeatingPlanService);
  protected readonly assesmentAreasKeys = computed(() =>
    assessmentAreasOf(this.seatingPlanService.seatingPlan?.students),
  );
  protected isPointedAt = false;
  protected isPinned = false;

  protected get isKeyShown(): boolean {
    return this.isPointedAt || this.isPinned;
  }

  /** The next click anywhere puts the key away. */
  protected pin(): void {
    if (this.isKeyShown) return;
    this.isPinned = true;
    setTimeout(() => window.addEventListener('click', () => (this.isPinned = false), { once: true }));
  }
}
