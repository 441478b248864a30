import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { Transition } from '@uirouter/core';
import { OVERTAKEN, reportFault } from '../../core/faults/faults';
import { DemoModeService } from '../../core/session/demo-mode-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { ActiveStudent } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { MenuService } from '../../screens/services/menu-service';
import { PersonKeeper } from '../../screens/services/person-keeper';
import { LearnerRecord } from '../services/learner-records';
import { StudentsService } from '../services/students-service';
import { keepProblem } from './kept-problem';

/** Brings the learner of the address into view before any of the learner pages opens. */
@Injectable({ providedIn: 'root' })
export class StudentArrival {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _menuService = inject(MenuService);
  private readonly _personKeeper = inject(PersonKeeper);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _stateService = inject(StateService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);

  async prepareStudent(transition: Transition): Promise<LearnerRecord | null> {
    const { studentId } = transition.params();
    if (!this._roleFlagsService.isEmployee) {
      // The person keeper has found the parent's child, unless it is another family's.
      if (!this._userService.user?.activeChild) {
        transition.abort();
        void this._stateService.go('home');
      }
      return null;
    }
    try {
      const [student] = await this._studentsService.getStudents(studentId);
      if (student) {
        this._personKeeper.admit(transition, student);
        return student;
      }
      this._turnBack(transition, () => this._startAgain(`Student with id ${studentId} not found`));
    } catch (failure) {
      reportFault(failure);
      // Whoever has a page open stays there, and can press again.
      const hasPage = failure === OVERTAKEN || !!transition.from().name;
      this._turnBack(transition, () => (hasPage ? undefined : this._stateService.go('home')));
    }
    return null;
  }

  /** The learner's photo stands in the centre of the menu; without one the school's crest does. */
  async prepareLogo(student: ActiveStudent | null): Promise<void> {
    if (!student || student.logo) return;
    const photos = await this._studentsService.students.getPhotos([student.id], this._menuService.config.LOGO_SIZE);
    // The demo's reply holds every learner's photo.
    const own = this._demoModeService.isDemoMode ? photos.filter(({ id }) => sameId(id, student.id)).pop() : photos[0];
    if (!own?.photo) return;
    const path = own.photo.includes('data:image/') ? own.photo : `data:image/gif;base64,${own.photo}`;
    student.logo = { path };
  }

  /** Without their learner the pages would show somebody else. */
  private _turnBack(transition: Transition, goOn: () => unknown): void {
    const isWanted = !!this._userService.user && this._personKeeper.isWanted(transition);
    transition.abort();
    if (isWanted) void goOn();
  }

  /** The message outlives the restart, so that it can be read. */
  private async _startAgain(message: string): Promise<void> {
    keepProblem(message);
    await this._stateService.go('home');
    setTimeout(() => location.reload());
  }
}
