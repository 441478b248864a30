import { Component, input, linkedSignal } from '@angular/core';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';

interface InputOptions {
  type?: string;
  required?: boolean;
  min?: number;
  max?: number;
  step?: number;
}

type Value = string | number | null;

/** Changes one number or one line; a number that is emptied becomes null. */
@Component({
  selector: 'f-update-input-field',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    @let given = options() ?? {};
    <edit-form [isUnchanged]="text() === initialText" [save]="save">
      <b-input-container [caption]="title()" [isRequired]="!!given.required">
        <input
          #field
          withFloatLabel
          [type]="given.type ?? 'text'"
          [required]="!!given.required"
          [attr.min]="isNumber ? (given.min ?? 0) : null"
          [attr.max]="isNumber ? (given.max ?? 1000) : null"
          [attr.step]="isNumber ? (given.step ?? 1) : null"
          [value]="initialText"
          (input)="text.set(field.value)"
        />
      </b-input-container>
    </edit-form>
  `,
})
export class FUpdateInputField {
  readonly title = input.required<string>();
  readonly initialValue = input<Value>();
  readonly options = input<InputOptions>();
  readonly update = input.required<(value: any) => unknown>();

  protected readonly text = linkedSignal(() => this.initialText);
  protected readonly save = () => this.update()(this._value);

  protected get initialText(): string {
    return String(this.initialValue() ?? '');
  }

  protected get isNumber(): boolean {
    return this.options()?.type === 'number';
  }

  private get _value(): Value {
    if (!this.isNumber) return this.text();
    return this.text() ? Number(this.text()) : null;
  }
}
