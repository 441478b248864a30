import { Component, inject, input } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { joinName } from '../../../core/utilities/join-name';
import { PersonalDataService } from '../../services/personal-data-service';
import { BPhoto } from '../../../ui/photos/b-photo/b-photo';
import { YearGroupIdFilter } from '../../../ui/pipes/year-group-id-filter';
import { LearnerRecord } from '../../services/learner-records';

interface Named {
  forename?: string;
  surname?: string;
}

/** Pages on which the block names the one learner who is picked. */
const studentPhotoStates = [
  'behaviour.points-behaviour',
  'student.behaviour.points-behaviour',
  'documents-message.types',
  'registers.register',
  'behaviour.points-achievement',
  'student.behaviour.points-achievement',
  'clubs.register',
];
const personalPages = ['account', 'contact', 'sen'];
const childPages = ['absence-reporting', 'medical'];

/** The photo and name of the person whom a page is about. */
@Component({
  selector: 'b-student-title',
  imports: [BPhoto, YearGroupIdFilter],
  templateUrl: './b-student-title.html',
  styleUrl: './b-student-title.scss',
})
export class BStudentTitle {
  protected readonly joinName = joinName;
  private readonly _personalDataService = inject(PersonalDataService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _userService = inject(UserService);
  protected readonly defaultPhoto = imagesConstants.DEFAULT_IMAGE;

  /** The learner who is picked. */
  readonly user = input<LearnerRecord | null>();

  protected get picked(): LearnerRecord | null | undefined {
    return studentPhotoStates.includes(this._routeClassService.fullStateName) ? this.user() : null;
  }

  /** Whoever looks at their own medical page or reports their own absence needs no name. */
  protected get people(): Named[] | null {
    const user = this._userService.user;
    const page = this._routeClassService.secondPartOfCurrentState;
    if (!user) return null;
    if (childPages.includes(page)) return [user.activeChild, user.activeStudent].filter((person) => !!person);
    if (!personalPages.includes(page)) return null;
    // Until their record is there, the name by which the user model knows them.
    const personal = this._personalDataService.of(user.shownPerson);
    return [personal ?? user.activeChild ?? user.activeStudent ?? user];
  }

  protected get photo(): string {
    const user = this._userService.user;
    const child = user?.activeChild;
    const photo = child
      ? (child.photo ?? child.logo?.path)
      : user?.activeStudent
        ? user.activeStudent.photo
        : user?.photo;
    return photo || this.defaultPhoto;
  }
}
