/*
 * Logs a quick check-in for a learner, or undoes one, through the service. Both functions only
 * name their fields and pass them to save, which sends them, then refreshes the bell or shows an
 * error before it calls the matching callback.
 */
import type { Fields } from '../shared/form-fields.ts';
import { type StatusReply, isSuccess } from '../shared/replies.ts';
import { updateNotifications } from './bell.ts';
import { showError } from './messages.ts';

type Callback = ((reply: StatusReply | null) => void) | null;

function save(path: string, data: Fields, onSuccess?: Callback, onFailure?: Callback): void {
  // This runs only when a JSON reply arrives; a request that fails outright calls neither
  // callback.
  const tell = (reply: StatusReply | null) => {
    if (isSuccess(reply)) updateNotifications();
    else showError('Sorry, an error occurred when saving this check-in. Please try again.');
    const callback = isSuccess(reply) ? onSuccess : onFailure;
    if (typeof callback === 'function') callback(reply);
  };
  window.authenticatedAPIRequest(path, tell, 'put', data);
}

export function logQuickCheckIn(userId: number, onSuccess?: Callback, onFailure?: Callback): void {
  save('users/quickcheckin/', { student_user_id: userId }, onSuccess, onFailure);
}

export function undoQuickCheckIn(
  userId: number,
  checkInIds: number[],
  logIds: number[],
  onSuccess?: Callback,
  onFailure?: Callback,
): void {
  const data = { student_user_id: userId, check_in_ids: checkInIds, conversation_log_ids: logIds };
  save('users/undoquickcheckin/', data, onSuccess, onFailure);
}
