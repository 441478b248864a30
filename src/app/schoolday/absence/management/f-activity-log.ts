import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';

/** A note of what was done about an absence. */
@Component({
  selector: 'f-activity-log',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="submit($event, notes)">
      <div class="modal__body">
        <b-input-container caption="ABSENCE_MANAGEMENT.ACTIVITY">
          <textarea #notes withFloatLabel name="notes" rows="4" required></textarea>
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FActivityLog {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);

  /** Gives true once the note is saved. */
  readonly onAdd = input.required<(notes: string) => Promise<boolean>>();
  protected readonly saving = new Action();

  protected submit(event: Event, notes: HTMLTextAreaElement): void {
    event.preventDefault();
    notes.value = notes.value.trim();
    if (isFormComplete(event.target as HTMLFormElement)) {
      void this.saving.run(() => this.onAdd()(notes.value), {
        done: (isSaved) => isSaved && this._modalHandle.close(),
      });
    } else {
      void this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELD' });
    }
  }
}
