import { inject } from '@angular/core';
import { RestoreService } from '../../core/session/restore-service';
import { StorageService } from '../../core/session/storage-service';

/** Where the session's store keeps the video appointment that the user has ended last. */
export const LEFT_APPOINTMENT = 'leftAppointment';
/** And what the names of the user's call windows begin with: a window that the last user left open is not theirs. */
export const CALL_WINDOWS = 'callWindows';

/** What the page tells a call window that is open already: there may be new bookings. */
export const APPOINTMENTS_CHANGED = 'appointmentsChanged';

/** Both outlive a reload, so they must go with the user also when no call has been opened since. */
export function forgetCallsWithUser(): void {
  const { sessionStorage } = inject(StorageService);
  const initValues = () => [LEFT_APPOINTMENT, CALL_WINDOWS].forEach((key) => sessionStorage.remove(key));
  inject(RestoreService).register('calls', { initValues });
}
