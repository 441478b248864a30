import { Component, OnInit, inject } from '@angular/core';
import { deviceMarginConstants } from '../../core/constants';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { MenuItem } from '../../core/session/login-context';
import { UserService } from '../../core/session/user-service';
import { WindowWidthService } from '../../ui/layout/window-width-service';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { MSiteMobile } from '../menus/m-site-mobile/m-site-mobile';
import { LChildren } from '../selectors/l-children/l-children';
import { MenuService } from '../services/menu-service';
import { PageFrame } from '../shared/page-frame/page-frame';

/** The page that everybody arrives on: for a parent the children, and for all the menu. */
@Component({
  selector: 'home',
  imports: [LChildren, MSiteMobile, PageFrame],
  templateUrl: './home.html',
  styleUrl: './home.scss',
  host: { class: 'squared' },
})
export class Home implements OnInit {
  private readonly _windowWidthService = inject(WindowWidthService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _userService = inject(UserService);
  protected readonly menuService = inject(MenuService);
  protected readonly roleFlagsService = inject(RoleFlagsService);

  ngOnInit(): void {
    const notice = this.user?.notice;
    if (!this._userService.showUpdateVersionNotice || !notice) return;
    this._userService.showUpdateVersionNotice = false;
    this._modalDefaultService.showModalWithTemplates('modal-show-notice', notice, { title: 'HOME.NOTICE' });
  }

  protected get user() {
    return this._userService.user;
  }

  /** Where there is room the menu comes in halves, with buttons between them. */
  protected get currentMenu(): MenuItem[] | null {
    const isMobileScreen = this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
    return isMobileScreen ? this.menuService.mobileMenu : this.menuService.menu;
  }
}
