import { Component, inject } from '@angular/core';
import { PrTeacher } from '../../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { DeviceService } from '../../../ui/layout/device-service';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { createDayChoice } from '../day-choice';

/** The teacher's card beside an open register; a phone has no room for it, and the list has its controls. */
@Component({
  selector: 'register-card',
  imports: [PrTeacher, UiPageContainer],
  template: `
    @if (!deviceService.isMobileScreen()) {
      <ui-page-container padded
        ><pr-teacher name="REGISTER.REGISTERS" backLink="registers.lobby" [data]="data" [submitMode]="true"
      /></ui-page-container>
    }
  `,
})
export class RegisterCard {
  protected readonly deviceService = inject(DeviceService);
  protected readonly data = createDayChoice();
}
