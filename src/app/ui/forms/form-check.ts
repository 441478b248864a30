import { inject } from '@angular/core';
import { isFormComplete } from './is-form-complete';
import { NotificationService } from '../notifications/notification-service';

/** Gives the test before a form is taken: what is missing is marked, and a toast says so. */
export function injectFormCheck(
  text: string | (() => string) = 'FORM_FIELD.FILL_REQUIRED_FIELDS',
): (form: HTMLFormElement) => boolean {
  const notificationService = inject(NotificationService);
  return (form) => {
    // Spaces alone are no answer.
    for (const box of form.querySelectorAll<HTMLInputElement>(':is(input[type=text], textarea):required'))
      box.value = box.value.trim();
    const isComplete = isFormComplete(form);
    if (!isComplete) void notificationService.showErrorNotification({ text: typeof text === 'string' ? text : text() });
    return isComplete;
  };
}
