import { inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { UNSEEN } from '../../core/request/once';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { watchClock } from '../../ui/dates/watch-clock';

/**
 * Has an open page hear what others do meanwhile: `read` runs each minute for as long as the page is in view, also beside
 * the window that its user works in. Nobody has asked for it, so it tells of no failure, and leaves alone what its user
 * is about to change.
 */
export function followOthers(read: (unseen: typeof UNSEEN) => Promise<unknown>): void {
  // The demo has nobody else, and each reading forgets what its user has done.
  if (!inject(DemoModeService).isDemoMode) watchClock(() => void read(UNSEEN).catch(reportFault));
}
