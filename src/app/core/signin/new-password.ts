/*
 * Renders two password inputs without judging them: what is typed leaves through two-way models,
 * and the parent returns the verdicts that switch the error texts on. The host uses display:
 * contents, so both containers join the parent's layout directly.
 */
import { Component, input, model } from '@angular/core';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../ui/forms/with-float-label';

/** The two fields for a new password. Each says what its form finds wrong with it. */
@Component({
  selector: 'new-password',
  imports: [BInputContainer, WithFloatLabel],
  template: `
    <b-input-container caption="LOGIN.NEW_PASSWORD" [help]="lengthHelp()" [error]="isTooShort() ? lengthHelp() : null">
      <input
        #first
        withFloatLabel
        type="password"
        name="new-password"
        autocomplete="new-password"
        [value]="password()"
        (input)="password.set(first.value)"
      />
    </b-input-container>
    <b-input-container
      caption="ACTION_WORD.CONFIRM"
      [error]="isDifferent() ? 'ERROR_NOTIFICATION.PASSWORD_MUST_BE_SAME' : null"
    >
      <input
        #second
        withFloatLabel
        type="password"
        name="confirm-password"
        autocomplete="new-password"
        [value]="confirmed()"
        (input)="confirmed.set(second.value)"
      />
    </b-input-container>
  `,
  styles: ':host { display: contents }',
})
export class NewPassword {
  /**
   * Set on each input event, so the parent has the current text before any submit.
   */
  readonly password = model.required<string>();
  readonly confirmed = model.required<string>();
  /** How long it has to be: a text or its key. */
  readonly lengthHelp = input.required<string>();
  /**
   * While true, the first field shows lengthHelp as its error as well, so that text has to read
   * well in both places.
   */
  readonly isTooShort = input.required<boolean>();
  readonly isDifferent = input.required<boolean>();
}
