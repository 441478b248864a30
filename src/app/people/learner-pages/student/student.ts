import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { sameId } from '../../../core/utilities/same-id';
import { LearnerStart } from '../../../screens/shared/learner-start/learner-start';
import { MenuService } from '../../../screens/services/menu-service';
import { OwnViewService } from '../../../screens/services/own-view-service';
import { PersonKeeper } from '../../../screens/services/person-keeper';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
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
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);
  private readonly _ownViewService = inject(OwnViewService);
  private readonly _personKeeper = inject(PersonKeeper);

  protected readonly isEmployee = inject(RoleFlagsService).isEmployee;

  constructor() {
    // The page does without either. Only staff change to another learner.
    this._loadPhoto().catch(reportFault);
    if (this.isEmployee) this._studentsService.getStudents().catch(reportFault);
  }

  protected get student() {
    return this._personKeeper.shownStudent;
  }

  /** The next page loads already, for somebody else: nothing may be sent from this one any more. */
  protected get isLeft(): boolean {
    return (this._userService.user?.activeStudent ?? null) !== this.student;
  }

  /** The way out shows only while the menu stands in the centre. */
  protected get hasWayOut(): boolean {
    return this.fullStateName === 'student' && this._menuService.isCentred;
  }

  protected get fullStateName(): string {
    return this._routeClassService.fullStateName;
  }

  protected get isSingleRecord(): boolean {
    return SINGLE_RECORDS.some((name) => this.fullStateName.includes(name));
  }

  protected goOnTeacher(): void {
    void this._ownViewService.show();
  }

  private async _loadPhoto(): Promise<void> {
    const student = this._userService.user?.activeStudent;
    if (!student || student.photo) return;
    const photos = await this._studentsService.students.getPhotos([student.id]);
    // The demo's reply holds every learner's photo.
    const own = photos.find(({ id }) => sameId(id, student.id));
    student.photo = own?.photo ? `data:image/png;base64,${own.photo}` : this._studentsService.getDefaultPhoto();
  }
}
