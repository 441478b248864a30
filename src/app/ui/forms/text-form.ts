import { Component, input, linkedSignal } from '@angular/core';
import { BInputContainer } from './b-input-container/b-input-container';
import { EditForm } from './edit-form';
import { WithFloatLabel } from './with-float-label';

const TYPES = { text: 'text', email: 'email', tel: 'text', numeric: 'number' };

/** Label, main button and complaint are translation keys. */
interface AskedText {
  label: string;
  action?: string;
  /** What is said while there is no text. */
  complaint?: string;
  /** What is to be changed; a new text has none. */
  text?: string;
  isLong?: boolean;
  isOptional?: boolean;
  keyboard?: keyof typeof TYPES;
  save: (text: string) => unknown;
  /** Fetches what the save has changed. */
  reload?: () => unknown;
}

/** Asks for one text, such as a name. The dialog closes once `save` has worked. */
@Component({
  selector: 'text-form',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    @let asked = scope();
    <edit-form
      [action]="asked.action ?? 'ACTION_WORD.SAVE'"
      [complaint]="asked.complaint ?? 'FORM_FIELD.FILL_REQUIRED_FIELDS'"
      [isUnchanged]="typed() === asked.text"
      [save]="save"
      [reload]="asked.reload"
    >
      <b-input-container [caption]="asked.label">
        @if (asked.isLong) {
          <textarea
            #area
            withFloatLabel
            rows="4"
            [required]="!asked.isOptional"
            [value]="asked.text ?? ''"
            (input)="typed.set(area.value)"
          ></textarea>
        } @else {
          @let keyboard = asked.keyboard ?? 'text';
          <input
            #line
            withFloatLabel
            autocomplete="off"
            [type]="types[keyboard]"
            [inputMode]="keyboard"
            [attr.min]="keyboard === 'numeric' ? 0 : null"
            [attr.max]="keyboard === 'numeric' ? 1000 : null"
            [attr.step]="keyboard === 'numeric' ? 1 : null"
            [required]="!asked.isOptional"
            [value]="asked.text ?? ''"
            (input)="typed.set(line.value)"
          />
        }
      </b-input-container>
    </edit-form>
  `,
})
export class TextForm {
  readonly scope = input.required<AskedText>();

  protected readonly types = TYPES;
  protected readonly typed = linkedSignal(() => this.scope().text ?? '');
  protected readonly save = () => this.scope().save(this.typed().trim());
}
