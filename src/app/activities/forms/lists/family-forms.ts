import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { MenuService } from '../../../screens/services/menu-service';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { FormList } from './form-list';
import { TParentForms } from './t-parent-forms';

/** The page of learners and parents. */
@Component({
  selector: 'family-forms',
  imports: [I18nPipe, SvgUse, TParentForms, UiEmpty, UiPageContainer],
  template: `
    <ui-page-container>
      <h2 sheetHead>{{ 'FORM.YOUR_FORMS' | i18n }}</h2>
      <button
        sheetHead
        type="button"
        class="icon-button"
        [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n"
        (click)="menuService.goHome()"
      >
        <svg-use name="cross" />
      </button>
      @if (list(); as list) {
        @if (list.forms.length) {
          <t-parent-forms [forms]="list.forms" (answered)="list.reload()" />
        } @else {
          <ui-empty icon="forms" text="FORM.NO_FORMS" />
        }
      }
    </ui-page-container>
  `,
})
export class FamilyForms {
  protected readonly menuService = inject(MenuService);

  readonly list = input<FormList | null>();
}
