import { Component, inject, input } from '@angular/core';
import { UIRouterGlobals, UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { TabItem } from '../../../screens/services/navigation-service';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { FormList, staffQuery } from './form-list';
import { TPersonalForms } from './t-personal-forms';
import { TTeacherForms } from './t-teacher-forms';

/** The staff's page: the forms they have sent, and those sent to them. */
@Component({
  selector: 'staff-forms',
  imports: [I18nPipe, PageTabs, TPersonalForms, TTeacherForms, UIRouterModule, UiEmpty, UiPageContainer],
  template: `
    <page-tabs [menu]="menu" />
    <ui-page-container>
      @if (list(); as list) {
        @if (!list.forms.length) {
          <ui-empty icon="forms" text="FORM.NO_FORMS" />
        } @else if (page === 'personal') {
          <t-personal-forms [forms]="list.forms" (answered)="list.reload(ownQuery)" />
        } @else if (page === 'active' || page === 'archived') {
          <t-teacher-forms [forms]="list.forms" (modified)="list.reload()" />
        }
      }
      <a sheetBar class="button _main" uiSref="forms.createForm">{{ 'FORM.NEW' | i18n }}</a>
    </ui-page-container>
  `,
})
export class StaffForms {
  readonly list = input<FormList | null>();

  protected readonly page: string = inject(UIRouterGlobals).params['page'] || 'active';
  protected readonly ownQuery = staffQuery('personal');
  protected readonly menu: TabItem[] = [
    { name: 'FORM.ACTIVE', params: { page: 'active' } },
    { name: 'FORM.ARCHIVED', params: { page: 'archived' } },
    { name: 'FORM.PERSONAL', params: { page: 'personal' } },
  ];
}
