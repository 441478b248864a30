import { readRaw, removeRaw, writeRaw } from '../../core/store/browser-storage';
import { NotificationService } from '../../ui/notifications/notification-service';

const KEY = 'learnerProblem';

/** Keeps what went wrong with a learner until the client has started again. */
export const keepProblem = (message: string) => writeRaw('sessionStorage', KEY, message);

export function tellKeptProblem(notificationService: NotificationService): void {
  const message = readRaw('sessionStorage', KEY);
  if (message === null) return;
  removeRaw('sessionStorage', KEY);
  void notificationService.showErrorNotification({
    text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE',
    params: { ERROR_MESSAGE: message },
  });
}
