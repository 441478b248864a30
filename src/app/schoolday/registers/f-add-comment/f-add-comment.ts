import { Component, ElementRef, OnInit, inject, input, viewChild } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { NotificationService } from '../../../ui/notifications/notification-service';

/** A comment for whoever opened the form; what follows is up to them. */
@Component({
  selector: 'f-add-comment',
  imports: [Busy, I18nPipe],
  template: `
    <form novalidate (submit)="onFormSubmit($event)">
      <div class="modal__body">
        <div class="field">
          <label for="added-comment">{{ 'COMMENT_BANK.ADD_COMMENT' | i18n }}</label>
          <textarea
            id="added-comment"
            #field
            [required]="!!isRequired()"
            [value]="text"
            (input)="text = field.value"
          ></textarea>
        </div>
      </div>
      <div class="modal__foot">
        <button type="button" class="button _quiet" (click)="onCancel()?.()">
          {{ 'ACTION_WORD.CANCEL' | i18n }}
        </button>
        <button type="submit" class="button _main" [busy]="saving">
          {{ 'ACTION_WORD.SUBMIT' | i18n }}
        </button>
      </div>
    </form>
  `,
})
export class FAddComment implements OnInit {
  private readonly _notificationService = inject(NotificationService);
  private readonly _field = viewChild.required<ElementRef<HTMLTextAreaElement>>('field');

  readonly isRequired = input<boolean>();
  readonly onSave = input<(comment: string) => unknown>();
  readonly onCancel = input<() => unknown>();
  protected readonly saving = new Action();
  protected text = '';

  ngOnInit(): void {
    setTimeout(() => this._field().nativeElement.focus());
  }

  protected onFormSubmit(event: Event): void {
    event.preventDefault();
    const comment = this.text.trim();
    if (this.isRequired() && !comment) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.COMMENT_FIELD_REQUIRED' });
    } else {
      void this.saving.run(() => this.onSave()?.(comment));
    }
  }
}
