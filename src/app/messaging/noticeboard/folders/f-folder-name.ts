/*
 * A form with a single text field that passes the entered name to the submit function. The
 * browser's own submission is prevented, then save tidies the value, checks the form and runs the
 * function under saving, which the button is bound to. The value lives in the DOM element and not
 * in a signal, so save is given the element.
 */
import { Component, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';

/** Asks for a folder's name, a first one or a new one; its opener closes it. */
@Component({
  selector: 'f-folder-name',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="$event.preventDefault(); save(field)">
      <div class="modal__body">
        <b-input-container caption="FOLDER.NAME">
          <input
            #field
            withFloatLabel
            type="text"
            name="folder_name"
            autocomplete="off"
            required
            [value]="name() ?? ''"
          />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FFolderName {
  readonly name = input<string>();
  /**
   * Held as a function so that its promise can be followed; an output could not return one.
   */
  readonly submit = input.required<(name: string) => Promise<unknown>>();

  protected readonly saving = new Action();

  protected save(field: HTMLInputElement): void {
    // Trimmed in the field itself and before the check, so that a name of blanks becomes empty and
    // fails required, and "  Plans " is sent as "Plans".
    field.value = field.value.trim();
    if (isFormComplete(field.form!)) void this.saving.run(() => this.submit()(field.value));
  }
}
