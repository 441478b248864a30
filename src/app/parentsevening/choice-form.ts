import { Component, inject, input } from '@angular/core';
import { Action } from '../core/flow/action';
import { I18nPipe } from '../core/i18n/i18n-pipe';
import { Busy } from '../ui/forms/busy';
import { isFormComplete } from '../ui/forms/is-form-complete';
import { ModalHandle } from '../ui/modals/modal-handle';
import { NotificationService } from '../ui/notifications/notification-service';
import { BSelect } from '../ui/selects/b-select/b-select';

/** A dialog's form with one required choice. It closes when `onChoice` has worked. */
@Component({
  selector: 'choice-form',
  imports: [BSelect, Busy, I18nPipe],
  template: `
    <form novalidate (submit)="submit($event)">
      <div class="modal__body">
        <b-select
          [label]="label()"
          [isSearchable]="false"
          [isRequired]="true"
          [items]="items()"
          [itemLabel]="itemLabel()"
          [value]="chosen"
          (valueChange)="chosen = $event"
        />
      </div>
      <div class="modal__foot">
        <button type="button" class="button _quiet" (click)="modalHandle.cancel()">
          {{ 'ACTION_WORD.CANCEL' | i18n }}
        </button>
        <button type="submit" class="button _main" [busy]="saving">{{ submitText() | i18n }}</button>
      </div>
    </form>
  `,
})
export class ChoiceForm<T> {
  private readonly _notificationService = inject(NotificationService);
  protected readonly modalHandle = inject(ModalHandle);

  /** A translation key, as is `submitText`. */
  readonly label = input.required<string>();
  readonly submitText = input.required<string>();
  readonly items = input.required<T[]>();
  readonly itemLabel = input.required<(item: T) => string>();
  readonly onChoice = input.required<(item: T) => unknown>();

  protected readonly saving = new Action();
  protected chosen: T | null = null;

  protected submit(event: Event): void {
    event.preventDefault();
    const { chosen } = this;
    if (isFormComplete(event.target as HTMLFormElement) && chosen) {
      void this.saving.run(() => this.onChoice()(chosen), { done: () => this.modalHandle.close() });
    } else {
      this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELDS' });
    }
  }
}
