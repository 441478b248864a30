import { Component, inject } from '@angular/core';
import { PermissionService } from '../../../core/session/permission-service';
import { RegisterPlanExtras } from '../../../people/shared/seating/register-plan-extras/register-plan-extras';
import { NavigationService, TabItem } from '../../../screens/services/navigation-service';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { DeviceService } from '../../../ui/layout/device-service';

/** The three views of a class: its marks, its seats, its figures. */
@Component({
  selector: 'register-head',
  imports: [PageTabs, RegisterPlanExtras],
  template: `
    <page-tabs [menu]="menu" />
    @if (navigationService.currentTab === 'plan' && !deviceService.isMobileScreen()) {
      <register-plan-extras />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s4);
    }
    page-tabs {
      flex: 1;
      min-inline-size: 0;
    }
  `,
})
export class RegisterHead {
  protected readonly deviceService = inject(DeviceService);
  protected readonly navigationService = inject(NavigationService);

  protected readonly menu: TabItem[] = [
    { name: 'REGISTER.REGISTER', params: { page: 'marks' } },
    { name: 'SEATING_PLAN.SEATING_PLAN_CAPITALISE', params: { page: 'plan' } },
    ...(inject(PermissionService).hasCapability('classdashboard.enabled')
      ? [{ name: 'SEATING_PLAN.DASHBOARD', params: { page: 'dashboard' } }]
      : []),
  ];
}
