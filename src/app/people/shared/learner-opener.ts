import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { RouteClassService } from '../../core/routing/route-class-service';
import { UserService } from '../../core/session/user-service';
import { MenuService } from '../../screens/services/menu-service';
import { DeviceService } from '../../ui/layout/device-service';
import { StudentsService } from '../services/students-service';

/** Leads from a list of learners into one learner's pages; the menu comes back with what there is to see of them. */
@Injectable({ providedIn: 'root' })
export class LearnerOpener {
  private readonly _deviceService = inject(DeviceService);
  private readonly _menuService = inject(MenuService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _userService = inject(UserService);

  open(id: string): void {
    if (this._deviceService.isMobileScreen()) this.goToStudentMobile(id);
    else void this.goToStudent(id);
  }

  /** The circle leaves the window, and returns with the learner's items. */
  async goToStudent(id: string): Promise<void> {
    // The request layer has told a failure.
    const [student] = await this._studentsService.getStudents(id).catch(() => []);
    if (!student) return;
    const { innerWidth, innerHeight } = window;
    const place = innerHeight > innerWidth ? { x: 0, y: innerHeight } : { x: -innerWidth, y: 0 };
    const { MENU_TO, MENU_ROTATE, MENU_DEINIT, MENU_EMPTY, MENU_INIT } = this._menuService.eventsName;
    this._menuService.setEvents(
      [MENU_TO, MENU_ROTATE, MENU_DEINIT, MENU_EMPTY, MENU_INIT, MENU_EMPTY],
      [
        [1, place],
        [10, 0],
      ],
      [
        () => (this._routeClassService.isMenuIn = true),
        null,
        null,
        () => void this._stateService.go('student', { studentId: student.id }),
        () => (this._menuService.menu = this._itemsOf('mainMenu')),
        ['bindEvents', () => this._menuService.showLearnerPanel(true)],
      ],
    );
  }

  goToStudentMobile(id: string): void {
    const student = this._studentsService.students.findStudentFromId(id);
    const { user } = this._userService;
    if (!student || !user) return;
    user.activeStudent = student;
    this._menuService.mobileMenu = this._itemsOf('fullMenu');
    void this._stateService.go('student', { studentId: student.id });
  }

  private _itemsOf(half: 'mainMenu' | 'fullMenu') {
    const items = this._menuService.availableMenu?.learner_menu[half] ?? [];
    return items.filter(({ id }) => !this._menuService.hiddenMenusForRoles.employee.includes(id));
  }
}
