/*
 * Draws an icon-only button with a spoken name and passes its press on through an output; the
 * parent does the removing.
 */
import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** The bin at the end of a list's row. */
@Component({
  selector: 'remove-button',
  imports: [I18nPipe, SvgUse],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="('ACTION_WORD.REMOVE' | i18n) + ': ' + (name() ?? '')"
      [disabled]="isDisabled()"
      (click)="remove.emit()"
    >
      <svg-use name="bin" />
    </button>
  `,
})
export class RemoveButton {
  /** What the row holds. */
  readonly name = input.required<string | undefined>();
  /**
   * Takes undefined as well, so a parent can bind an optional flag directly; the button is then
   * enabled.
   */
  readonly isDisabled = input<boolean | undefined>();
  readonly remove = output<void>();
}
