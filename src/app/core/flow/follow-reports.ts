import { DestroyRef, inject } from '@angular/core';
import { AppEvents } from '../events/app-events';
import { reportFault } from '../faults/faults';
import { UNSEEN } from '../request/once';
import { DemoModeService } from '../session/demo-mode-service';

/**
 * Has an open page hear what others do meanwhile: `read` follows each status report. Nobody has asked for it, so it tells
 * of no failure, and leaves alone what its user is about to change.
 */
export function followReports(read: (unseen: typeof UNSEEN) => Promise<unknown>): void {
  // The demo has nobody else, and each reading forgets what its user has done.
  if (inject(DemoModeService).isDemoMode) return;
  const stop = inject(AppEvents).on('status.reported', () => void read(UNSEEN).catch(reportFault));
  inject(DestroyRef).onDestroy(stop);
}
