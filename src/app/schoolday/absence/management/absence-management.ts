import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { BTabsNav, TabMenuItem } from '../../../ui/forms/b-tabs-nav/b-tabs-nav';
import { DeviceService } from '../../../ui/layout/device-service';
import { absenceManagementStatesConstants } from '../absence-states';

const { ABSENCES, REGISTERS } = absenceManagementStatesConstants;

/** The tabs above the day's absences and the missing registers. Each brings its own sheet. */
@Component({
  selector: 'absence-management',
  imports: [BTabsNav, PageFrame, UIView],
  template: `
    <page-frame>
      @if (!deviceService.isMobileScreen()) {
        <b-tabs-nav [menu]="menu" />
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
