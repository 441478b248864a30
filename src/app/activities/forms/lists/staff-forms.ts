import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { UIRouter } from '@uirouter/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UNSEEN } from '../../../core/request/once';
import { callsOff } from '../../../core/routing/last-move-wins';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { UserService } from '../../../core/session/user-service';
import { EmployeeRecord, TeachersService } from '../../../people/services/teachers-service';
import { TabItem } from '../../../screens/services/navigation-service';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { WaitsElsewhere } from '../../../screens/shared/waits-elsewhere';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { FormsQuery } from '../form-records';
import { FormsService } from '../forms-service';
import { FormList, shownColleague, staffQuery } from './form-list';
import { TPersonalForms } from './t-personal-forms';
import { TTeacherForms } from './t-teacher-forms';

/** The staff's page: the forms they have sent, and those sent to them. */
@Component({
  selector: 'staff-forms',
  imports: [
    BLoader,
    I18nPipe,
    PageTabs,
    TPersonalForms,
    TTeacherForms,
    UIRouterModule,
    UiEmpty,
    UiPageContainer,
    WaitsElsewhere,
  ],
  template: `
    <page-tabs [menu]="menu" />
    <ui-page-container>
      @if (list(); as list) {
        @if (!isCurrent) {
          <b-loader />
        } @else if (!list.forms.length) {
          <ui-empty icon="forms" text="FORM.NO_FORMS">
            <waits-elsewhere [count]="waiting" [tab]="personalTab" />
            <waits-elsewhere [count]="waitingForChildren" [tab]="childrenPage" [hasState]="true" />
          </ui-empty>
        } @else if (page === 'personal') {
          <t-personal-forms [forms]="list.forms" [colleague]="colleague?.fullName" [reload]="list.reload" />
        } @else if (page === 'active' || page === 'archived') {
          <t-teacher-forms [forms]="list.forms" (modified)="list.reload()" />
        }
      }
      <a sheetBar class="button _main" uiSref="forms.createForm">{{ 'FORM.NEW' | i18n }}</a>
    </ui-page-container>
  `,
})
export class StaffForms implements OnInit {
  private readonly _formsService = inject(FormsService);
  private readonly _isParent = inject(RoleFlagsService).isParent;
  private readonly _router = inject(UIRouter);
  private readonly _teachersService = inject(TeachersService);
  private readonly _userService = inject(UserService);

  readonly list = input<FormList | null>();

  protected readonly page: string = this._router.globals.params['page'] || 'active';
  protected readonly personalTab: TabItem = { name: 'FORM.PERSONAL', params: { page: 'personal' } };
  protected readonly childrenPage: TabItem = { name: 'ROLE.CHILDREN', params: { page: 'forms.list' } };
  protected readonly menu: TabItem[] = [
    { name: 'FORM.ACTIVE', params: { page: 'active' } },
    { name: 'FORM.ARCHIVED', params: { page: 'archived' } },
    this.personalTab,
  ];

  /** How many of the user's own forms wait for an answer, while the page has nothing to list. */
  protected waiting = 0;
  /** Staff who are parents have one for each child. */
  protected waitingForChildren = 0;

  constructor() {
    const { stateService, transitionService } = this._router;
    // Whoever presses the open tab calls off the load for the colleague just chosen.
    const stop = transitionService.onError({}, (move) => {
      if (callsOff(move) && !this.isCurrent) void stateService.reload(stateService.current.name);
    });
    inject(DestroyRef).onDestroy(() => void stop());
  }

  ngOnInit(): void {
    if (this.page === 'personal' || this.colleague || this.list()?.forms.length !== 0) return;
    const count = async (query: FormsQuery) =>
      (await this._formsService.getFormsDataFromDb(query, UNSEEN)).filter(({ submitted }) => !submitted).length;
    count(staffQuery('personal'))
      .then((found) => (this.waiting = found))
      .catch(reportFault);
    if (!this._isParent) return;
    count({ for: 'parent' })
      .then((found) => (this.waitingForChildren = found))
      .catch(reportFault);
  }

  protected get colleague(): EmployeeRecord | undefined {
    return shownColleague(this._teachersService, this._userService);
  }

  /** The list is that of the person whom the header names; another one is on its way. */
  protected get isCurrent(): boolean {
    return this.list()?.query.employee_id === this.colleague?.id;
  }
}
