import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { FTeacherSearch } from '../../../screens/shared/teacher-selector/f-teacher-search/f-teacher-search';
import { LTeachers } from '../../../screens/shared/teacher-selector/l-teachers/l-teachers';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { RegistersService } from '../../services/registers-service';

/** Finds the colleague whose registers are to be taken. */
@Component({
  selector: 'colleague-search',
  imports: [FTeacherSearch, UiPageContainer],
  template: `
    <ui-page-container padded>
      <f-teacher-search name="REGISTER.REGISTERS" backLink="registers.lobby" [data]="data" />
    </ui-page-container>
  `,
})
export class ColleagueSearch {
  protected readonly data = createData(inject(RegistersService));
}

/** The colleagues found; a tap leads to their registers of the same day. */
@Component({
  selector: 'colleague-list',
  imports: [LTeachers, UiPageContainer],
  template: `
    <ui-page-container padded>
      <l-teachers nextState="registers.lobby" [nextParams]="{ date: globals.params.date }" />
    </ui-page-container>
  `,
})
export class ColleagueList {
  protected readonly globals = inject(UIRouterGlobals);
}

function createData(registersService: RegistersService) {
  return {
    get date() {
      return registersService.date;
    },
    setDate: (date: Date) => registersService.setDate(date),
  };
}
