import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** A field's name, and for a list the button that adds to it. */
@Component({
  selector: 'field-head',
  imports: [I18nPipe, SvgUse],
  template: `
    <b>{{ label() }}</b>
    @if (addCaption(); as caption) {
      <button
        type="button"
        class="button _quiet"
        aria-haspopup="dialog"
        [attr.aria-label]="caption | i18n: { LABEL: label() }"
        [disabled]="isAddDisabled()"
        (click)="add.emit()"
      >
        <svg-use name="plus" class="_small" />
        {{ 'ACTION_WORD.ADD' | i18n }}
      </button>
    }
  `,
  styles:
    ':host { display: flex; align-items: center; justify-content: space-between; gap: var(--s3) } button { flex: none }',
})
export class FieldHead {
  readonly label = input.required<string>();
  /** The button's spoken name, a translation key; without one there is no button. */
  readonly addCaption = input<string>();
  readonly isAddDisabled = input(false);
  readonly add = output<void>();
}
