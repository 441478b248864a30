import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { imagesConstants } from '../../../../core/images-constants';
import { planTags } from '../../../seating/learner-tags/plan-tags';
import type { AdditionalData } from '../seating-plan-service';

/** Says what the figures and colours on the learners' cards mean. */
@Component({
  selector: 'b-seating-plan-key',
  imports: [I18nPipe],
  template: `
    <span class="name">
      <img [src]="defaultPhoto" alt="" />
      {{ 'STUDENT_ACCOUNT_DETAILS.NAME' | i18n }}
    </span>
    @switch (additionalDataType()) {
      @case ('behaviour_achievement') {
        <span>{{ 'ACHIEVEMENT_BEHAVIOUR.BEHAVIOUR' | i18n }} · {{ 'ACHIEVEMENT_BEHAVIOUR.ACHIEVEMENT' | i18n }}</span>
      }
      @case ('assessment_areas') {
        <span>{{ assesmentAreasKeys().join(' · ') }}</span>
      }
      @case ('tags') {
        @for (tag of planTags; track tag.field) {
          <span><i [style.background]="tag.color"></i> {{ tag.label | i18n }}</span>
        }
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: var(--s1) var(--s4);
      font-size: var(--t-small);
    }

    .name {
      display: inline-flex;
      align-items: center;
      gap: var(--s2);
    }

    img {
      inline-size: 2rem;
      block-size: 2rem;
      border-radius: var(--r-small);
    }

    i {
      display: inline-block;
      inline-size: 0.75rem;
      block-size: 0.75rem;
      border-radius: 2px;
    }
  `,
})
export class BSeatingPlanKey {
  readonly additionalDataType = input<AdditionalData | null>(null);
  readonly assesmentAreasKeys = input<string[]>([]);

  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;
  protected readonly planTags = planTags;
}
