import { Component, inject } from '@angular/core';
import { StateService, Transition, TransitionService } from '@uirouter/angular';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { PermissionService } from '../../../core/session/permission-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { StatusLesson, StatusService, StatusSnapshot } from '../../../core/session/status-service';
import { UserService } from '../../../core/session/user-service';
import { OwnViewService } from '../../services/own-view-service';
import { ParkedMenu } from '../../services/parked-menu';
import { PrTeacherService } from '../../services/pr-teacher-service';
import { PageTarget } from '../footer-card';
import { PrLesson } from '../pr-lesson/pr-lesson';
import { PrMessages } from '../pr-messages/pr-messages';
import { PrRegister } from '../pr-register/pr-register';

/** The cards at the foot of a wide window: what is going on, what comes next, and what waits to be read. */
@Component({
  selector: 's-footer',
  imports: [PrLesson, PrMessages, PrRegister],
  templateUrl: './s-footer.html',
  styleUrl: './s-footer.scss',
})
export class SFooter {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _ownViewService = inject(OwnViewService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _prTeacherService = inject(PrTeacherService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _stateService = inject(StateService);
  private readonly _statusService = inject(StatusService);
  private readonly _transitionService = inject(TransitionService);
  private readonly _userService = inject(UserService);
  protected readonly parkedMenu = inject(ParkedMenu);

  protected get isDataExist(): boolean {
    return !!this._statusService.status;
  }

  protected get currentLesson(): StatusLesson | null {
    return this._lessons?.current ?? null;
  }

  protected get nextLesson(): StatusLesson | null {
    return this._lessons?.next ?? null;
  }

  /** The report does not say which child's lessons it brings, so a parent of several sees none. */
  private get _lessons(): StatusSnapshot['lessons'] {
    const isOfOne = this.isEmployee || (this._userService.user?.children?.length ?? 0) < 2;
    return isOfOne ? this._statusService.status?.lessons : undefined;
  }

  protected get newMessages(): number | undefined {
    return this._statusService.status?.new_messages;
  }

  protected get isEmployee(): boolean {
    return this._roleFlagsService.isEmployee;
  }

  protected hasCapability(key: string): boolean {
    return this._permissionService.hasCapability(key);
  }

  /** The menu follows the page that opens. */
  protected goToPage(event: Event, { state, params }: PageTarget): void {
    event.preventDefault();
    // The lessons of staff are their own, whichever child they look at.
    if (this.isEmployee && state === 'timetable.list') return void this._ownViewService.show(state);
    this._blockedTransitionService.leave(() => {
      const move = this._stateService.go(state, params);
      // The page that opens is one's own, and not that of the colleague looked at before.
      const follow = (opened: Transition) => {
        if (opened.originalTransition() === move.transition) this._prTeacherService.currentTeacher = null;
      };
      const stop = this._transitionService.onSuccess({}, follow, { priority: 1 });
      return move.finally(() => stop());
    });
  }
}
