import { Component, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { NotificationService } from '../../ui/notifications/notification-service';

/** Adds a resource or a category by its name; further fields go inside. A refusal keeps what was typed. */
@Component({
  selector: 'f-add-name',
  imports: [BInputContainer, Busy, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="submit($event, name)">
      <div class="modal__body">
        <b-input-container [caption]="caption()">
          <textarea #name withFloatLabel name="description" rows="3" required></textarea>
        </b-input-container>
        <ng-content />
      </div>
      <div class="modal__foot">
        <button type="submit" class="button _main" [busy]="adding">{{ button() | i18n }}</button>
      </div>
    </form>
  `,
  // The foot can then stick to the dialog's edge from the top of the list on.
  styles: ':host, form { display: contents; }',
})
export class FAddName {
  private readonly _notificationService = inject(NotificationService);

  readonly caption = input.required<string>();
  readonly button = input.required<string>();
  readonly add = input.required<(description: string) => Promise<void>>();

  protected readonly adding = new Action();

  protected submit(event: Event, name: HTMLTextAreaElement): void {
    event.preventDefault();
    const description = name.value.trim();
    if (description) void this.adding.run(() => this.add()(description), { done: () => (name.value = '') });
    else void this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELDS' });
  }
}
