import { Component, input, linkedSignal } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { EditForm } from '../../ui/forms/edit-form';
import { TextForm } from '../../ui/forms/text-form';

/** Changes one text, or one yes or no. */
@Component({
  selector: 'f-update-field',
  imports: [EditForm, I18nPipe, TextForm],
  template: `
    @if (isBoolean()) {
      <edit-form [isUnchanged]="value() === initialValue()" [save]="save" [reload]="reload()">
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
      </edit-form>
    } @else {
      <text-form
        [scope]="{
          label: title(),
          action: 'ACTION_WORD.UPDATE',
          text: $any(initialValue() ?? ''),
          isLong: true,
          save: update(),
          reload: reload(),
        }"
      />
    }
  `,
  styles: 'label { display: flex; align-items: center; justify-content: space-between; cursor: pointer; }',
})
export class FUpdateField {
  readonly title = input.required<string>();
  readonly isBoolean = input<boolean>();
  readonly initialValue = input<string | boolean | null>();
  readonly update = input.required<(value: string | boolean) => unknown>();
  readonly reload = input<() => unknown>();

  protected readonly value = linkedSignal(() => this.initialValue());
  protected readonly save = () => this.update()(this.value()!);
}
