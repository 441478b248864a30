import { Injectable, inject } from '@angular/core';
import { Latest } from '../../core/flow/latest';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { ActiveStudent as Profile } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';

/** The teacher whose registers, marksheets and profiles are shown; nobody means oneself. */
@Injectable({ providedIn: 'root' })
export class PrTeacherService implements Resettable {
  private readonly _userService = inject(UserService);
  /** Runs while a page loads for another teacher. What it shows of the one before gives way to the loader. */
  readonly turning = new Latest();
  data: { currentTeacher: Profile | null } = { currentTeacher: null };

  constructor() {
    inject(RestoreService).register('prTeacherService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.data = { currentTeacher: null };
  }

  /** A colleague, or the signed-in person's own record. */
  get currentTeacher(): Profile | null {
    return this.data.currentTeacher;
  }

  set currentTeacher(teacher: Profile | null) {
    this.data.currentTeacher = teacher;
    const { user } = this._userService;
    if (user && 'lastActiveProfile' in user) user.lastActiveProfile = teacher;
  }
}
