import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { TabItem } from '../../screens/services/navigation-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { TChildProtectionManage } from './lists/t-child-protection-manage';
import { TChildProtection } from './lists/t-child-protection';

/** One's own referrals and, for the safeguarding team, everybody's. */
@Component({
  selector: 'childprotection',
  imports: [PageFrame, PageTabs, TChildProtection, TChildProtectionManage],
  template: `
    <page-frame>
      <page-tabs [menu]="menu" [inactive]="!currentTab" />
      @if (currentTab === 'manage') {
        <t-child-protection-manage />
      } @else if (currentTab) {
        <t-child-protection [teamTab]="menu.at(1)" />
      }
    </page-frame>
  `,
})
class ChildProtection {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _permissionService = inject(PermissionService);
  private readonly _isOfTeam = ['child_protection.manager', 'child_protection.team'].some((name) =>
    this._permissionService.hasCapability(name),
  );

  protected readonly menu: TabItem[] = [
    { name: 'CHILD_PROTECTION.MY_REFERRALS', params: { page: 'referrals' } },
    ...(this._isOfTeam ? [{ name: 'ACTION_WORD.MANAGE', params: { page: 'manage' } }] : []),
  ];

  /** The address names a tab only for those who have it. */
  protected get currentTab(): string | undefined {
    const page = this._globals.params['page'] || 'referrals';
    return this.menu.find(({ params }) => params.page === page)?.params.page;
  }
}

export const childProtectionPage: PagePart = { component: ChildProtection };
