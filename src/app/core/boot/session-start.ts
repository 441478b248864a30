import { inject } from '@angular/core';
import { followDays } from '../../screens/services/next-day';
import { steadyNumbers } from '../../ui/forms/steady-numbers';
import { loadDialogsAhead } from '../../ui/modals/dialogs-ahead';
import { reportFault } from '../faults/faults';
import { AuthService } from '../session/auth-service';
import { LogoutService } from '../session/logout-service';
import { keepPulledPage } from '../session/pulled-page';
import { coverWhileAway } from '../session/returned-page';
import { SessionRenewal } from '../session/session-renewal';
import { StatusService } from '../session/status-service';
import { UpdateStatus } from '../session/update-status';
import { UserService } from '../session/user-service';
import { PHONE_SHELL, onShellEvent } from '../shell/phone-shell';
import { prepareRenewal } from '../signin/sign-in-again/sign-in-again';

/** Starts what only the pages of somebody signed in need. It comes with the first user, and not before. */
export function startForUsers(): void {
  inject(SessionRenewal).renew = prepareRenewal();
  const statusService = inject(StatusService);
  inject(UserService).user$.subscribe((user) => user && void statusService.uploadStatus(0));
  inject(UpdateStatus).start();
  coverWhileAway();
  keepPulledPage();
  steadyNumbers();
  followDays();
  loadDialogsAhead();
  logOutOnPause();
}

/** Some schools want a phone that is put away to be signed out. */
function logOutOnPause(): void {
  const authService = inject(AuthService);
  const logoutService = inject(LogoutService);
  const userService = inject(UserService);
  const shell = inject(PHONE_SHELL);
  if (!shell) return;
  // Android's file picker covers the app, which is not put away by it. No press reaches the page while it is open.
  let isPicking = false;
  const follow = ({ type, target }: Event) => {
    isPicking = type === 'click' && target instanceof HTMLInputElement && target.type === 'file';
  };
  for (const type of ['pointerdown', 'click', 'change', 'cancel']) document.addEventListener(type, follow, true);
  onShellEvent(shell.platformId === 'ios' ? 'resign' : 'pause', () => {
    const isWanted = userService.user?.miscellaneous.app?.logout_on_pause;
    if (isWanted && !isPicking && authService.isAuthenticated) logoutService.logout().catch(reportFault);
  });
}
