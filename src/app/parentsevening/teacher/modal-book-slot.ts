import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { OfferedSlot, SlotDay } from '../services/evening-records';
import { TBookSlot } from './t-book-slot';

/** The slots that a parent may have with a teacher; a tap books one. */
@Component({
  selector: 'modal-book-slot',
  imports: [CancelDialog, TBookSlot, UiEmpty],
  template: `
    <div class="modal__body">
      @for (session of scope().sessions; track $index) {
        <t-book-slot [session]="session" [select]="select" [sending]="sending" />
      } @empty {
        <ui-empty />
      }
    </div>
    <div class="modal__foot">
      <button cancelDialog="ACTION_WORD.CLOSE"></button>
    </div>
  `,
})
export class ModalBookSlot {
  readonly scope = input.required<{
    sessions: SlotDay<OfferedSlot>[];
    select: (slot: OfferedSlot) => Promise<unknown>;
  }>();

  protected sending: OfferedSlot | null = null;

  constructor() {
    inject(ModalHandle).addSender(() => !!this.sending);
  }

  protected readonly select = async (slot: OfferedSlot): Promise<void> => {
    if (this.sending) return;
    this.sending = slot;
    await this.scope().select(slot).catch(reportFault);
    this.sending = null;
  };
}
