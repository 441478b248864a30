import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { OfferedSlot, SlotDay } from '../services/evening-records';
import { TBookSlot } from './t-book-slot';

/** The slots that a parent may have with a teacher; a tap books one. */
@Component({
  selector: 'modal-book-slot',
  imports: [I18nPipe, TBookSlot, UiEmpty],
  template: `
    <div class="modal__body">
      @for (session of scope().sessions; track $index) {
        <t-book-slot [session]="session" [select]="select" [sending]="sending" />
      } @empty {
        <ui-empty />
      }
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.cancel()">
        {{ 'ACTION_WORD.CLOSE' | i18n }}
      </button>
    </div>
  `,
})
export class ModalBookSlot {
  protected readonly modalHandle = inject(ModalHandle);

  readonly scope = input.required<{
    sessions: SlotDay<OfferedSlot>[];
    select: (slot: OfferedSlot) => Promise<unknown>;
  }>();

  protected sending: OfferedSlot | null = null;

  protected readonly select = async (slot: OfferedSlot): Promise<void> => {
    if (this.sending) return;
    this.sending = slot;
    await this.scope().select(slot).catch(reportFault);
    this.sending = null;
  };
}
