import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ModalHandle } from '../../../../ui/modals/modal-handle';

interface Recipient {
  name: string;
  is_read: boolean;
  is_reply: boolean;
}

/** To whom a message went, and who has read or answered it. */
@Component({
  selector: 'modal-show-copied',
  imports: [I18nPipe, SvgUse],
  template: `
    <ul class="modal__body modal__rows">
      @for (recipient of copied(); track $index) {
        @let state = stateOf(recipient);
        <li>
          <bdi>{{ recipient.name }}</bdi>
          <span [title]="state.hint | i18n">
            <svg-use [name]="state.icon" />
            <span class="hidden">{{ state.hint | i18n }}</span>
          </span>
        </li>
      }
    </ul>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.OK' | i18n }}</button>
    </div>
  `,
})
export class ModalShowCopied {
  protected readonly modalHandle = inject(ModalHandle);

  readonly copied = input<Recipient[]>();

  protected stateOf(recipient: Recipient): { icon: string; hint: string } {
    if (recipient.is_reply) return { icon: 'replied', hint: 'COMMUNICATOR.HAS_REPLIED' };
    if (recipient.is_read) return { icon: 'eyes', hint: 'COMMUNICATOR.HAS_READ' };
    return { icon: 'cross', hint: 'COMMUNICATOR.HAS_NOT_READ' };
  }
}
