import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LearnerNeeds } from '../plan-records';
import { tagsOf } from './plan-tags';

/** Coloured markers for what a teacher should know of a learner; the key beside the plan names them. */
@Component({
  selector: 'learner-tags',
  imports: [I18nPipe],
  template: `
    @for (tag of tags; track tag.field) {
      <i [style.background]="tag.color">
        <span class="hidden">{{ tag.label | i18n }}</span>
      </i>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 1px;
    }

    i {
      position: relative;
      inline-size: var(--tag, 0.625rem);
      block-size: var(--tag, 0.625rem);
      border-radius: 2px;
    }
  `,
})
export class LearnerTags {
  readonly student = input.required<LearnerNeeds>();

  protected get tags() {
    return tagsOf(this.student());
  }
}
