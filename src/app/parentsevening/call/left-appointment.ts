import { inject } from '@angular/core';
import { RestoreService } from '../../core/session/restore-service';
import { StorageService } from '../../core/session/storage-service';

/** Where the session's store keeps the video appointment that the user has ended last. */
export const LEFT_APPOINTMENT = 'leftAppointment';

/** It outlives a reload, so it must go with the user also when no call has been opened since. */
export function forgetLeftAppointmentWithUser(): void {
  const { sessionStorage } = inject(StorageService);
  inject(RestoreService).register(LEFT_APPOINTMENT, { initValues: () => sessionStorage.remove(LEFT_APPOINTMENT) });
}
