import { Injectable, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { delayConstantsService } from '../../../core/constants';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { ActiveStudent } from '../../../core/session/user-models';
import { sameId } from '../../../core/utilities/same-id';

/** Opens the learner pages that are open for another learner. */
@Injectable({ providedIn: 'root' })
export class LearnerSwitch {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private _timer: ReturnType<typeof setTimeout> | undefined;

  /** A page has its time to leave; of two learners chosen meanwhile the later one counts. */
  changeUser(student: ActiveStudent): void {
    clearTimeout(this._timer);
    const { fullStateName } = this._routeClassService;
    const isStartPage = fullStateName === 'student';
    const isShown = sameId(student.id, this._globals.params['studentId']);
    this._routeClassService.isMenuIn = isStartPage || !isShown;
    if (isStartPage || isShown) {
      this.show(student);
      return;
    }
    this._timer = setTimeout(() => {
      if (fullStateName === this._routeClassService.fullStateName) this.show(student);
    }, delayConstantsService.WAIT_END_OF_STATE_ANIMATION_OUT);
  }

  /** Choosing the learner who is shown calls off the move to another. */
  show(student: ActiveStudent): void {
    void this._stateService.go(this._routeClassService.fullStateName, { studentId: student.id });
  }
}
