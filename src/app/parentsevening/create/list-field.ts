import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** A field of a form that needs at least one entry: its button adds some, and its content shows them. */
@Component({
  selector: 'list-field',
  imports: [BInputContainer, I18nPipe, SvgUse, WithFloatLabel],
  template: `
    <b-input-container [caption]="caption()" [isRequired]="true">
      <button
        withFloatLabel
        type="button"
        role="combobox"
        aria-haspopup="dialog"
        aria-expanded="false"
        class="field__value"
        [attr.aria-controls]="null"
        (click)="add.emit()"
      >
        {{ addLabel() | i18n }}
      </button>
      <svg-use name="plus" />
      <input class="field__proof" tabindex="-1" aria-hidden="true" required [value]="count() || ''" />
    </b-input-container>
    <ng-content />
  `,
})
export class ListField {
  /** A translation key, as is `addLabel`. */
  readonly caption = input.required<string>();
  readonly addLabel = input.required<string>();
  readonly count = input.required<number>();
  readonly add = output<void>();
}
