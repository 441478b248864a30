import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ClosePage } from '../../../screens/shared/close-page';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { FormList } from './form-list';
import { TParentForms } from './t-parent-forms';

/** The page of learners and parents. */
@Component({
  selector: 'family-forms',
  imports: [ClosePage, I18nPipe, TParentForms, UiEmpty, UiPageContainer],
  template: `
    <ui-page-container>
      <h2 sheetHead>{{ 'FORM.YOUR_FORMS' | i18n }}</h2>
      <button sheetHead closePage></button>
      @if (list(); as list) {
        @if (list.forms.length) {
          <t-parent-forms [forms]="list.forms" [reload]="list.reload" />
        } @else {
          <ui-empty icon="forms" text="FORM.NO_FORMS" />
        }
      }
    </ui-page-container>
  `,
})
export class FamilyForms {
  readonly list = input<FormList | null>();
}
