import { Component, DestroyRef, inject } from '@angular/core';
import { StateService, TransitionService, UIView } from '@uirouter/angular';
import { Transition } from '@uirouter/core';
import { deviceMarginConstants } from '../../../core/constants';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { LearnerStart } from '../../../screens/shared/learner-start/learner-start';
import { MenuService } from '../../../screens/services/menu-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { StudentsService } from '../../services/students-service';

/** Pages that show one record or one booking: another learner has none there. */
const SINGLE_RECORDS = [
  'student.behaviour.single-behaviour-points',
  'student.behaviour.single-achievement-points',
  'student.parentevent.parentEvent',
];

/** Holds the pages of one learner, and leads staff back to their own. */
@Component({
  selector: 'student',
  imports: [I18nPipe, LearnerStart, SvgUse, UIView],
  templateUrl: './student.html',
  styleUrl: './student.scss',
})
export class Student {
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);
  private readonly _windowWidthService = inject(WindowWidthService);
  /** The way back runs a programme of its own. */
  private _goingToTeachersPage = false;

  constructor() {
    const stop = inject(TransitionService).onBefore({}, (transition) => this.onBeforeStateChange(transition));
    inject(DestroyRef).onDestroy(stop as () => void);
    // The request layer tells a failure; the page does without the photo or the list of others.
    this._loadPeople().catch(() => undefined);
  }

  protected get activeStudent() {
    return this._userService.user?.activeStudent;
  }

  protected get fullStateName(): string {
    return this._routeClassService.fullStateName;
  }

  protected get isSingleRecord(): boolean {
    return SINGLE_RECORDS.some((name) => this.fullStateName.includes(name));
  }

  protected onBeforeStateChange(transition: Transition): void {
    const { name = '' } = transition.to();
    if (this._goingToTeachersPage || name.split('.')[0] === 'student') return;
    const isMobileScreen = this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
    if (name === 'learners' && !isMobileScreen) this.hideLearnerMenu();
    // The browser's own buttons lead out of the learner pages without a programme.
    else if (transition.originalTransition().options().source === 'url')
      transition.onSuccess({}, () => this._clearLearner());
  }

  /** The list of learners comes with one's own menu. */
  protected hideLearnerMenu(): void {
    const { MENU_DEINIT, MENU_EMPTY, MENU_INIT, MENU_OUT } = this._menuService.eventsName;
    const atOnce = [this._menuService.config.MENU_FAST_ANIMATION, null, { isOut: true }];
    this._menuService.setEvents(
      [MENU_DEINIT, MENU_EMPTY, MENU_INIT, MENU_OUT, MENU_EMPTY],
      [null, null, atOnce],
      [null, () => this._clearLearner(), null, 'bindEvents'],
    );
  }

  protected goOnTeacher(): void {
    this._goingToTeachersPage = true;
    this._menuService.showLearnerPanel(false);
    const { MENU_HIDE, MENU_INIT, MENU_EMPTY } = this._menuService.eventsName;
    const leave = () => {
      this._clearLearner();
      void this._stateService.go('home');
    };
    this._menuService.setEvents([MENU_HIDE, MENU_INIT, MENU_EMPTY], undefined, [null, leave, 'bindEvents']);
  }

  private _clearLearner(): void {
    this._menuService.showLearnerPanel(false);
    if (this._userService.user) this._userService.user.activeStudent = null;
    this._menuService.toHome = true;
    this._menuService.showOwnMenu();
  }

  private async _loadPeople(): Promise<void> {
    const student = this._userService.user?.activeStudent;
    if (!student) return;
    if (!student.photo) student.photo = await this._getPhoto(student.id);
    await this._studentsService.getStudents();
  }

  private async _getPhoto(learnerId: string): Promise<string> {
    const [own] = await this._studentsService.students.getPhotos([learnerId]);
    return own?.photo ? `data:image/png;base64,${own.photo}` : this._studentsService.getDefaultPhoto();
  }
}
