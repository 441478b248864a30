import { Component, inject } from '@angular/core';
import { UIView } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ClosePage } from '../../../screens/shared/close-page';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { DateService } from '../../../ui/dates/date-service';
import { BTabsNav, TabMenuItem } from '../../../ui/forms/b-tabs-nav/b-tabs-nav';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { AbsenceService } from '../absence-service';
import { absenceManagementStatesConstants } from '../absence-states';

const { ABSENCES, REGISTERS } = absenceManagementStatesConstants;

/** The sheet around the day's absences and the missing registers. */
@Component({
  selector: 'absence-management',
  imports: [BTabsNav, ClosePage, I18nPipe, PageFrame, UIView, UiPageContainer],
  template: `
    <page-frame>
      <ui-page-container>
        <div sheetHead>
          @if (!deviceService.isMobileScreen()) {
            <b-tabs-nav [menu]="menu" />
          }
        </div>
        @if (service.age_in_seconds; as age) {
          <span sheetHead>{{ 'ABSENCE_MANAGEMENT.LAST_UPDATED' | i18n }} {{ dateService.getFormattedDate(age) }}</span>
        }
        <button sheetHead closePage></button>
        <ui-view />
      </ui-page-container>
    </page-frame>
  `,
  styles: 'span { color: var(--ink-soft); }',
})
export class AbsenceManagement {
  protected readonly dateService = inject(DateService);
  protected readonly deviceService = inject(DeviceService);
  protected readonly service = inject(AbsenceService);

  protected readonly menu: TabMenuItem[] = [
    { name: 'ABSENCE_MANAGEMENT.ABSENCES', state: ABSENCES },
    { name: 'REGISTER.REGISTERS', state: REGISTERS },
  ];
}
