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
  private _choice: ActiveStudent | null = null;

  /** A page has its time to leave; of two learners chosen meanwhile the later one counts. */
  async changeUser(student: ActiveStudent): Promise<void> {
    this._choice = student;
    const { fullStateName } = this._routeClassService;
    const isStartPage = fullStateName === 'student';
    const isShown = sameId(student.id, this._globals.params['studentId']);
    this._routeClassService.isMenuIn = isStartPage || !isShown;
    if (isStartPage || isShown) {
      await this.show(student);
      return;
    }
    const goOn = () => {
      const isWanted = this._choice === student && fullStateName === this._routeClassService.fullStateName;
      return isWanted ? this.show(student) : undefined;
    };
    await new Promise<void>((end) =>
      setTimeout(() => end(goOn()), delayConstantsService.WAIT_END_OF_STATE_ANIMATION_OUT),
    );
  }

  /** Choosing the learner who is shown calls off the move to another. */
  async show(student: ActiveStudent): Promise<void> {
    await Promise.allSettled([this._stateService.go(this._routeClassService.fullStateName, { studentId: student.id })]);
  }
}
