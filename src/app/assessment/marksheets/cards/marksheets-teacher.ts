import { Component, inject } from '@angular/core';
import { UIRouterGlobals, UIRouterModule } from '@uirouter/angular';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { loadTeachers } from '../../../people/services/load-employees';
import { TeachersService } from '../../../people/services/teachers-service';
import { InputSwitch } from '../../../screens/shared/teacher-selector/input-switch';
import { PrTeacher } from '../../../screens/shared/teacher-selector/pr-teacher/pr-teacher';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { MarksheetService } from '../marksheet-service';

/** The teacher whose marksheets are shown, how marks are entered, and the way to the comment bank. */
@Component({
  selector: 'marksheets-teacher',
  imports: [I18nPipe, InputSwitch, PrTeacher, UIRouterModule, UiPageContainer],
  template: `
    <ui-page-container padded>
      <pr-teacher
        name="MARKSHEET.MARKSHEETS"
        [searchLink]="canChange ? 'marksheets.search' : ''"
        [backLink]="isSheetOpen ? 'marksheets.selections' : ''"
      >
        @if (isSheetOpen) {
          <p>{{ marksheetService.marksheetData?.name }}</p>
        }
        <input-switch [keeper]="marksheetService" [signs]="signs" />
        @if (canEditBank) {
          <a class="button _quiet" uiSref="marksheets.comment-banks">{{ 'COMMENT_BANK.EDIT_COMMENT_BANK' | i18n }}</a>
        }
      </pr-teacher>
    </ui-page-container>
  `,
  styles: `
    p {
      color: var(--ink-soft);
      text-align: center;
      overflow-wrap: anywhere;
    }

    /* There is no room for the grid. */
    @media (width <= 740px) {
      input-switch {
        display: none;
      }
    }
  `,
})
export class MarksheetsTeacher {
  private readonly _permissionService = inject(PermissionService);
  protected readonly marksheetService = inject(MarksheetService);
  protected readonly isSheetOpen = inject(UIRouterGlobals).current.name === 'marksheets.learners';
  protected readonly signs = {
    touch: { icon: 'single-user', label: 'MARKSHEET.ONE_LEARNER' },
    keyboard: { icon: 'several-users', label: 'MARKSHEET.ALL_LEARNERS' },
  };
  protected readonly canChange = this._permissionService.hasCapability('marksheets.change_teacher');
  protected readonly canEditBank =
    this._permissionService.hasCapability('marksheets.commentbank.manager') &&
    this._permissionService.hasCapability('marksheets.commentbank.enabled');

  constructor() {
    loadTeachers(inject(TeachersService)).catch(reportFault);
  }
}
