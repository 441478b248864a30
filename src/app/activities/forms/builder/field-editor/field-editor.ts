import { Component, input, output } from '@angular/core';
import { ColonPipe } from '../../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BCheckbox } from '../../../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { FRichText } from '../../../../ui/rich-text/f-rich-text/f-rich-text';
import { FormField } from '../../form-records';
import { TrimmedText } from '../../trimmed-text';
import { FieldLack, fieldLacks } from '../form-model';

/** One field of a form in the builder. */
@Component({
  selector: 'field-editor',
  imports: [BCheckbox, BInputContainer, ColonPipe, FRichText, I18nPipe, SvgUse, TrimmedText, WithFloatLabel],
  templateUrl: './field-editor.html',
  styleUrl: './field-editor.scss',
})
export class FieldEditor {
  readonly field = input.required<FormField>();
  readonly isFirst = input(false);
  readonly isLast = input(false);
  readonly isLocked = input(false);
  readonly isMarking = input(false);
  readonly moved = output<1 | -1>();
  readonly removed = output<void>();

  protected errorOf(member: FieldLack): string | null {
    if (!this.isMarking() || !fieldLacks(this.field()).includes(member)) return null;
    return member === 'options' ? 'FORM.TWO_OPTIONS' : 'FORM_FIELD.FILL_FIELD';
  }

  /** An option that is there already stays in the box. */
  protected addOption(box: HTMLInputElement): void {
    const field = this.field();
    const options = (field.options ??= []);
    if (!field.newOption || options.includes(field.newOption)) return;
    options.push(field.newOption);
    field.newOption = '';
    box.focus();
  }

  protected removeOption(index: number, box: HTMLInputElement): void {
    this.field().options?.splice(index, 1);
    box.focus();
  }
}
