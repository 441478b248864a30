import { Component, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { InputSwitch } from '../../../screens/shared/teacher-selector/input-switch';
import { PrTeacher } from '../../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { RegistersService } from '../../services/registers-service';
import { createDayChoice } from '../day-choice';

/** Whose registers are listed, and of which day. */
@Component({
  selector: 'lobby-card',
  imports: [InputSwitch, PrTeacher, UiPageContainer],
  template: `
    <ui-page-container padded>
      <pr-teacher
        name="REGISTER.REGISTERS"
        searchLink="registers.change-teacher"
        [data]="data"
        (teacherChange)="reload()"
      >
        <input-switch [keeper]="registersService" />
      </pr-teacher>
    </ui-page-container>
  `,
})
export class LobbyCard {
  protected readonly registersService = inject(RegistersService);

  protected readonly data = createDayChoice(
    () => this.registersService.date,
    (date) => this.registersService.updateData(date),
  );

  /** The request layer tells a failure, and the list stays as it was. */
  protected reload(): void {
    this.registersService.updateData(this.data.date.value).catch(reportFault);
  }
}
