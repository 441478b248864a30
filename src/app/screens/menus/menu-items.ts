import { Injectable, inject } from '@angular/core';
import { StateService } from '@uirouter/angular';
import { PageData } from '../../core/routing/page-state';
import { MenuItem } from '../../core/session/login-context';
import { StatusService } from '../../core/session/status-service';
import { menuBadge } from '../services/menu-badges';
import { MenuService } from '../services/menu-service';
import { PaymentsService } from '../services/payments-service';
import { PrTeacherService } from '../services/pr-teacher-service';

const HOMES: (string | undefined)[] = [undefined, 'home', 'student'];

/** Ids of the items that open a payment provider's page. */
const SQUID = 'payments_squid';
const I_PAY_IMPACT = 'payments_ipayimpact';

/** The browser opens such a click in a window of its own. */
export const isForNewWindow = ({ ctrlKey, metaKey, shiftKey }: MouseEvent) => ctrlKey || metaKey || shiftKey;

/** What both menus show of an item, and what a tap on it does. */
@Injectable({ providedIn: 'root' })
export class MenuItems {
  private readonly _menuService = inject(MenuService);
  private readonly _paymentsService = inject(PaymentsService);
  private readonly _prTeacherService = inject(PrTeacherService);
  private readonly _stateService = inject(StateService);
  private readonly _statusService = inject(StatusService);

  /** What the item's page declares; nothing for an item whose page the client does not have. */
  pageOf({ sref }: MenuItem): PageData | null {
    if (HOMES.includes(sref)) return null;
    const state = this._stateService.get(sref!);
    return state && ((state.data as PageData | undefined) ?? {});
  }

  /** These do something themselves, where the others lead to a page. */
  isButton({ id, isButton }: MenuItem): boolean {
    return isButton === true || id === SQUID || id === I_PAY_IMPACT;
  }

  isBusy({ id }: MenuItem): boolean {
    const { isLoadingSSOURL, isLoadingIPayImpact } = this._paymentsService;
    return (id === SQUID && isLoadingSSOURL) || (id === I_PAY_IMPACT && isLoadingIPayImpact);
  }

  press({ id, onClick }: MenuItem): void {
    if (id === SQUID) void this._paymentsService.openSSOURL();
    else if (id === I_PAY_IMPACT) void this._paymentsService.openIPayImpactWindow();
    else onClick!();
  }

  hrefOf({ sref }: MenuItem): string | null {
    return this._stateService.href(sref!);
  }

  /** Opens the item's page, for oneself and not for a colleague. */
  open({ sref }: MenuItem): void {
    this._prTeacherService.currentTeacher = null;
    this._menuService.openPage(sref!);
  }

  badgeOf(item: MenuItem): number {
    return menuBadge(item.id, this._statusService.status);
  }
}
