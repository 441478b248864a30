import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { isMoving } from '../../../core/routing/last-move-wins';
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
  private readonly _globals = inject(UIRouterGlobals);
  protected readonly registersService = inject(RegistersService);

  protected readonly data = createDayChoice(
    () => this.registersService.date,
    async (date) => (await this.registersService.updateData(date)) && !isMoving(this._globals),
  );

  /** The day that was chosen before the colleague counts, though its list may not have come yet. */
  protected reload(): void {
    this.data.calendarScope.handleClick({ date: this.registersService.askedDate });
  }
}
