import { ElementRef, Injector, afterNextRender, inject } from '@angular/core';
import { leadTo } from '../../ui/forms/is-form-complete';
import { NotificationService } from '../../ui/notifications/notification-service';

/** For a form that is not complete: says so, and leads to the first field that the component then marks. */
export function injectTellMissing(): () => void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  const notificationService = inject(NotificationService);
  const showFirst = () => leadTo(element.querySelector<HTMLElement>('[aria-invalid="true"]'));
  return () => {
    void notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_REQUIRED_FIELDS' });
    afterNextRender(showFirst, { injector });
  };
}
