import { Component, OnInit, inject } from '@angular/core';
import { loadSurely } from '../../core/faults/load-surely';
import { RouteClassService } from '../../core/routing/route-class-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { StatusService } from '../../core/session/status-service';
import { UserService } from '../../core/session/user-service';
import { untilRest } from '../../core/utilities/until-rest';
import { ComingPart } from '../../ui/layout/coming-part';
import { DeviceService } from '../../ui/layout/device-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { MSiteMobile } from '../menus/m-site-mobile/m-site-mobile';
import { LChildren } from '../selectors/l-children/l-children';
import { ChildChoice } from '../services/child-choice';
import { MenuService } from '../services/menu-service';
import { PageFrame } from '../shared/page-frame/page-frame';

/** The page that everybody arrives on. A phone's menu is part of it; in a wide window the circular menu stands above. */
@Component({
  selector: 'home',
  imports: [ComingPart, LChildren, MSiteMobile, PageFrame],
  templateUrl: './home.html',
  styleUrl: './home.scss',
  host: { class: 'squared' },
})
export class Home implements OnInit {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _statusService = inject(StatusService);
  private readonly _userService = inject(UserService);
  protected readonly childChoice = inject(ChildChoice);
  protected readonly deviceService = inject(DeviceService);
  protected readonly menuService = inject(MenuService);
  protected readonly roleFlagsService = inject(RoleFlagsService);

  protected readonly timetable = async () => {
    await untilRest();
    return (await loadSurely(() => import('./sl-timetable/sl-timetable'))).SlTimetable;
  };

  ngOnInit(): void {
    const notice = this.user?.notice;
    if (!this._userService.showUpdateVersionNotice || !notice) return;
    this._userService.showUpdateVersionNotice = false;
    this._modalDefaultService.showModalWithTemplates('modal-show-notice', notice, { title: 'HOME.NOTICE' });
  }

  protected get user() {
    return this._userService.user;
  }

  /** One's own lessons, while no child is looked at. */
  protected get hasTimetable(): boolean {
    const { isEmployee, isLearner } = this.roleFlagsService;
    return (isEmployee || isLearner) && !this.isLearnerPage && (this.user?.activeChildIndex ?? -1) < 0;
  }

  /** Where there are none, their room would go as soon as the strip has come, and move the menu. */
  protected get mayHaveLessons(): boolean {
    const { status } = this._statusService;
    return !status || !!(status.lessons?.current || status.lessons?.next);
  }

  /** The page also stands at the start of a learner's pages. */
  protected get isLearnerPage(): boolean {
    return this._routeClassService.rootStateName === 'student';
  }
}
