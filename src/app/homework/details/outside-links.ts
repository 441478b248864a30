/*
 * Offers a button for each outside address that a homework has, so there may be two, one or none.
 * The host makes no box of its own, which lets the buttons line up as if they stood directly in
 * the surrounding element.
 */
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { openSafely } from '../../core/utilities/safe-url';
import { AnyHomeworkItem } from '../services/homework-records';

/** Leads to a homework in the other system in which it was set. */
@Component({
  selector: 'outside-links',
  imports: [I18nPipe],
  template: `
    @if (homework().google_link; as address) {
      <button type="button" class="button" (click)="open(address)">{{ 'HOMEWORK.GO_TO_GOOGLE' | i18n }}</button>
    }
    @if (homework().web_url; as address) {
      <button type="button" class="button" (click)="open(address)">{{ 'HOMEWORK.GO_TO_TEAMS' | i18n }}</button>
    }
  `,
  styles: ':host { display: contents }',
})
export class OutsideLinks {
  private readonly _shell = inject(PHONE_SHELL);

  readonly homework = input.required<AnyHomeworkItem>();

  /**
   * An address that is neither web nor telephone opens nothing, as `openSafely` drops it.
   */
  protected open(address: string): void {
    openSafely(address, this._shell);
  }
}
