/*
 * Draws a form with one required input, whose save passes the typed text to add(); that wraps it
 * in a new entry and hands it to the addItem callback the opener supplied. The kind input settles
 * the input's type, its on-screen keyboard and the key that holds the text.
 */
import { Component, input } from '@angular/core';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../../ui/forms/edit-form';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { ContactDetailItem, DetailKind } from '../../services/data-collection-records';

/** Asks for one more e-mail address or telephone number; its location is chosen in the list. */
@Component({
  selector: 'f-create-field',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.ADD" [save]="() => add(box.value)">
      <b-input-container [caption]="label()">
        <input
          #box
          withFloatLabel
          required
          autocomplete="off"
          [type]="kind() === 'emails' ? 'email' : 'text'"
          [inputMode]="kind() === 'emails' ? 'email' : 'tel'"
        />
      </b-input-container>
    </edit-form>
  `,
})
export class FCreateField {
  readonly label = input.required<string>();
  readonly kind = input.required<DetailKind>();
  readonly addItem = input.required<(item: ContactDetailItem) => void>();

  /**
   * For 'telephones', the text '123' becomes { number: '123', location: null, main: false,
   * primary: false }. The computed key stands first in the literal, which puts it ahead of the
   * other members.
   */
  protected add(text: string): void {
    const name = this.kind() === 'emails' ? 'address' : 'number';
    // The office reads the members in this order.
    this.addItem()({ [name]: text, location: null, main: false, primary: false });
  }
}
