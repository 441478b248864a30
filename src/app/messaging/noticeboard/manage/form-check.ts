import { inject } from '@angular/core';
import { isFormComplete } from '../../../ui/forms/is-form-complete';
import { NotificationService } from '../../../ui/notifications/notification-service';

/** Tells whether a form may be sent, and says so when not; blanks alone fill no field. Called where fields are set. */
export function formCheck(): (form: HTMLFormElement) => boolean {
  const notificationService = inject(NotificationService);
  return (form) => {
    for (const field of form.querySelectorAll<HTMLInputElement>('[required]')) field.value = field.value.trim();
    if (isFormComplete(form)) return true;
    void notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_FIELDS' });
    return false;
  };
}
