/*
 * Words the question for one or for many by recipientsNumber and passes the answer to one of two
 * callbacks. It closes nothing itself: the callbacks that FSend hands in do that.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RecipientNames } from '../../../shared/recipient-names';

/** The last question before a message goes out: it names those who get it. */
@Component({
  selector: 'f-confirm-message',
  imports: [I18nPipe, RecipientNames],
  template: `
    @let isMany = recipientsNumber() > 1;
    <div class="modal__body">
      @if (isMany) {
        <h3>{{ 'COMMUNICATOR.SEND_MESSAGES_CONFIRMATION' | i18n: { COUNT: recipientsNumber() } }}</h3>
      } @else {
        <h3>{{ 'COMMUNICATOR.SEND_MESSAGE_CONFIRMATION' | i18n }}</h3>
      }
      @if (names().length) {
        <recipient-names [names]="names()" />
      }
      <p>{{ (isMany ? 'COMMUNICATOR.SEND_MESSAGES_QUOTED' : 'COMMUNICATOR.SEND_MESSAGE_QUOTED') | i18n }}</p>
    </div>
    <div class="modal__foot">
      <button type="button" class="button _quiet" (click)="cancel()()">{{ 'ACTION_WORD.CANCEL' | i18n }}</button>
      <button type="button" class="button _main" (click)="send()()">
        {{ (isMany ? 'COMMUNICATOR.SEND_MESSAGES' : 'COMMUNICATOR.SEND_MESSAGE') | i18n }}
      </button>
    </div>
  `,
})
export class FConfirmMessage {
  /**
   * May be empty, which leaves the list out. Its length has no say in the wording.
   */
  readonly names = input.required<string[]>();
  readonly recipientsNumber = input.required<number>();
  /**
   * The input holds a function, so the template writes cancel()(): the first call reads the input,
   * the second runs what it holds. The same goes for send.
   */
  readonly cancel = input.required<() => unknown>();
  readonly send = input.required<() => unknown>();
}
