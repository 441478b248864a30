import { Component, inject } from '@angular/core';
import { PrTeacher } from '../../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { RegistersService } from '../../services/registers-service';
import { createDayChoice } from '../day-choice';

/** Whose registers are listed, and of which day. */
@Component({
  selector: 'lobby-card',
  imports: [PrTeacher, UiPageContainer],
  template: `
    <ui-page-container padded>
      <pr-teacher name="REGISTER.REGISTERS" searchLink="registers.change-teacher" [data]="data" />
    </ui-page-container>
  `,
})
export class LobbyCard {
  private readonly _registersService = inject(RegistersService);

  protected readonly data = createDayChoice(
    () => this._registersService.date,
    (date) => this._registersService.updateData(date),
  );
}
