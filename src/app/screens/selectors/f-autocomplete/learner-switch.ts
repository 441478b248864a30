import { Injectable, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { delayConstantsService } from '../../../core/constants';
import { imagesConstants } from '../../../core/images-constants';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { ActiveStudent } from '../../../core/session/user-models';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { MenuService } from '../../services/menu-service';

/** Opens the learner pages that are open for another learner. */
@Injectable({ providedIn: 'root' })
export class LearnerSwitch {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _userService = inject(UserService);
  private _timer: ReturnType<typeof setTimeout> | undefined;

  changeUser(student: ActiveStudent): void {
    clearTimeout(this._timer);
    if (sameId(student.id, this._globals.params['studentId'])) return;
    if (this._routeClassService.fullStateName === 'student') this._changeUserOnStudentPage(student);
    else this._changeUserOnOtherPage(student);
  }

  /** The learner comes first: the page that opens reads whose data to load. */
  show(student: ActiveStudent): void {
    this._userService.user!.activeStudent = student;
    void this._stateService.go(this._routeClassService.fullStateName, { studentId: student.id });
  }

  /** The circle takes the learner's photo while it is out of sight. */
  private _changeUserOnStudentPage(student: ActiveStudent): void {
    const { MENU_HIDE, MENU_INIT, MENU_EMPTY } = this._menuService.eventsName;
    this._menuService.setEvents([MENU_HIDE, MENU_INIT, MENU_EMPTY], undefined, [
      () => this._menuService.showLearnerPanel(false),
      () => this._showWithLogo(student),
      ['bindEvents', () => this._menuService.showLearnerPanel(true)],
    ]);
  }

  /** The page has its time to leave; of two learners chosen meanwhile the later one counts. */
  private _changeUserOnOtherPage(student: ActiveStudent): void {
    const { fullStateName } = this._routeClassService;
    this._routeClassService.isMenuIn = true;
    this._timer = setTimeout(() => {
      if (fullStateName === this._routeClassService.fullStateName) this._showWithLogo(student);
    }, delayConstantsService.WAIT_END_OF_STATE_ANIMATION_OUT);
  }

  private _showWithLogo(student: ActiveStudent): void {
    this.show(student);
    this._menuService.logo = { path: student.photo || imagesConstants.DEFAULT_IMAGE };
  }
}
