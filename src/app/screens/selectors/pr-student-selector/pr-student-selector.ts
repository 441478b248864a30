import { Component, inject } from '@angular/core';
import { imagesConstants } from '../../../core/images-constants';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { UserService } from '../../../core/session/user-service';
import { StudentsService } from '../../../people/services/students-service';
import { DeviceService } from '../../../ui/layout/device-service';
import { Person } from '../f-autocomplete/find-people';
import { LearnerSwitch } from '../f-autocomplete/learner-switch';
import { PrUserSelector } from '../../shared/pr-user-selector/pr-user-selector';

/** Lets staff on a phone turn the open learner pages to another learner. */
@Component({
  selector: 'pr-student-selector',
  imports: [PrUserSelector],
  template: `
    @if (isVisible) {
      <pr-user-selector
        text="FORM_SELECT.SELECT_STUDENTS"
        [photo]="photo"
        [usersList]="students"
        [changeCallback]="selectStudent"
      />
    }
  `,
  styles: 'pr-user-selector { margin: var(--s4) var(--s4) 0 }',
})
export class PrStudentSelector {
  private readonly _deviceService = inject(DeviceService);
  private readonly _learnerSwitch = inject(LearnerSwitch);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);

  protected get isVisible(): boolean {
    return this._deviceService.isMobileScreen() && this._routeClassService.firstPartOfCurrentState === 'student';
  }

  protected get photo(): string {
    return this._userService.user?.activeStudent?.photo || imagesConstants.DEFAULT_IMAGE;
  }

  protected get students(): Person[] {
    return this._studentsService.students.students;
  }

  protected readonly selectStudent = (student: Person): void => void this._learnerSwitch.show(student);
}
