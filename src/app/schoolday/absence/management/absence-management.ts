import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { TabMenuItem } from '../../../screens/services/navigation-service';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { DeviceService } from '../../../ui/layout/device-service';
import { absenceManagementStatesConstants } from '../absence-states';

const { ABSENCES, REGISTERS } = absenceManagementStatesConstants;

/** The tabs above the day's absences and the missing registers. Each brings its own sheet. */
@Component({
  selector: 'absence-management',
  imports: [PageFrame, PageTabs, UIView],
  template: `
    <page-frame>
      <!-- In a narrow window each of them would lead home. -->
      @if (!deviceService.isMobileScreen()) {
        <page-tabs [menu]="menu" />
      }
      <ui-view />
    </page-frame>
  `,
})
export class AbsenceManagement {
  protected readonly deviceService = inject(DeviceService);

  protected readonly menu: TabMenuItem[] = [
    { name: 'ABSENCE_MANAGEMENT.ABSENCES', state: ABSENCES },
    { name: 'REGISTER.REGISTERS', state: REGISTERS },
  ];
}
