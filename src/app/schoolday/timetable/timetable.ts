import { Component, inject } from '@angular/core';
import { isSamePerson } from '../../core/session/person-ref';
import { ActiveStudent } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { EmployeeRecord } from '../../people/services/teachers-service';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { PrTeacher } from '../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { DeviceService } from '../../ui/layout/device-service';
import { BTimetable } from './b-timetable';
import { TimetableService } from './timetable-service';

/** The timetable of the person shown, and on a phone the choice of another. */
@Component({
  selector: 'timetable',
  imports: [BTimetable, PageFrame, PrChildSelector, PrTeacher],
  template: `
    <page-frame>
      <pr-child-selector />
      <b-timetable [isLoading]="page.status === 'loading'">
        @if (hasTeacherChoice) {
          <pr-teacher [ownChoice]="{ teacher, onPick }" />
        }
      </b-timetable>
    </page-frame>
  `,
})
export class Timetable {
  private readonly _deviceService = inject(DeviceService);
  private readonly _service = inject(TimetableService);
  private readonly _userService = inject(UserService);

  protected readonly onPick = (teacher: ActiveStudent) => this._service.showTeacher(teacher as EmployeeRecord);

  protected readonly page = loadForPerson(async (person) =>
    isSamePerson(person, this._service.person) ? undefined : this._service.loadShownPerson(),
  );

  protected get hasTeacherChoice(): boolean {
    const { user } = this._userService;
    const isOwn = this._userService.hasRole('employee') && !user?.activeChild && !user?.activeStudent;
    return isOwn && this._deviceService.isMobileScreen();
  }

  protected get teacher(): ActiveStudent {
    return this._service.shownTeacher ?? this._userService.user!.data;
  }
}
