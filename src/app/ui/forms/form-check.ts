import { inject } from '@angular/core';
import { isFormComplete } from './is-form-complete';
import { NotificationService } from '../notifications/notification-service';

/** Gives the test before a form is taken: what is missing is marked, and a toast says so. */
export function injectFormCheck(text = 'FORM_FIELD.FILL_REQUIRED_FIELDS'): (form: HTMLFormElement) => boolean {
  const notificationService = inject(NotificationService);
  return (form) => {
    // Spaces alone are no answer.
    for (const box of form.querySelectorAll<HTMLInputElement>(':is(input[type=text], textarea):required'))
      box.value = box.value.trim();
    if (isFormComplete(form)) return true;
    void notificationService.showErrorNotification({ text });
    return false;
  };
}
