import { Component, input, linkedSignal } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';

/** Changes one text, or one yes or no. */
@Component({
  selector: 'f-update-field',
  imports: [BInputContainer, EditForm, I18nPipe, WithFloatLabel],
  template: `
    <edit-form [isUnchanged]="isUnchanged" [save]="save">
      @if (isBoolean()) {
        <label for="updated-switch">
          {{ title() | i18n }}
          <button
            type="button"
            id="updated-switch"
            role="switch"
            [attr.aria-label]="title() | i18n"
            class="switch"
            [attr.aria-checked]="value() === true"
            (click)="value.set(!value())"
          ></button>
        </label>
      } @else {
        <b-input-container [caption]="title()" [isRequired]="true">
          <textarea
            #text
            withFloatLabel
            required
            [value]="initialValue() ?? ''"
            (input)="value.set(text.value)"
          ></textarea>
        </b-input-container>
      }
    </edit-form>
  `,
  styles: 'label { display: flex; align-items: center; justify-content: space-between; cursor: pointer; }',
})
export class FUpdateField {
  readonly title = input.required<string>();
  readonly isBoolean = input<boolean>();
  readonly initialValue = input<string | boolean | null>();
  readonly update = input.required<(value: string | boolean) => unknown>();

  protected readonly value = linkedSignal(() => this.initialValue());
  protected readonly save = () => this.update()(this.value()!);

  protected get isUnchanged(): boolean {
    return this.value() === this.initialValue();
  }
}
