import { inject } from '@angular/core';
import { joinName } from '../../core/utilities/join-name';
import { NotificationService } from '../../ui/notifications/notification-service';
import { BookingEntries } from './booking-requests';

/** What the two forms that book have in common. */
export abstract class SlotForm {
  private readonly _notificationService = inject(NotificationService);
  protected readonly entries: BookingEntries = {};
  protected readonly joinName = joinName;

  protected tellIncomplete(): void {
    void this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELDS' });
  }
}
