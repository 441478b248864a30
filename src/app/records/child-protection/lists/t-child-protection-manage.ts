import { Component, OnDestroy, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { Answer } from '../../../core/flow/answer';
import { Latest } from '../../../core/flow/latest';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { StatusService } from '../../../core/session/status-service';
import { joinName } from '../../../core/utilities/join-name';
import { TeachersService } from '../../../people/services/teachers-service';
import { DateFilter } from '../../../ui/dates/date-filter';
import { Busy } from '../../../ui/forms/busy';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { AskAgain } from '../../../ui/layout/ask-again';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { ChildProtectionService } from '../child-protection-service';
import { Decision, RecordId, ReferralRecord, StaffMember, groupsOf, statusOf } from '../referrals';
import { ReferralRow, ReferralRows } from './referral-rows';

/** Every referral that the safeguarding team handles. */
@Component({
  selector: 't-child-protection-manage',
  imports: [
    AskAgain,
    BLoader,
    Busy,
    ChangeLimitOnScroll,
    ColonPipe,
    DateFilter,
    I18nPipe,
    SvgUse,
    UiEmpty,
    UiPageContainer,
    UiSortButton,
    UiTable,
  ],
  templateUrl: './t-child-protection-manage.html',
  styleUrls: ['./referral-table.scss', './t-child-protection-manage.scss'],
})
export class TChildProtectionManage implements OnDestroy {
  private readonly _childProtectionService = inject(ChildProtectionService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();
  private readonly _statusService = inject(StatusService);
  private readonly _teachersService = inject(TeachersService);
  private readonly _opening = new Latest();
  private _employees = new Map<string, StaffMember>();

  protected readonly groupsOf = groupsOf;
  protected readonly referrals = new ReferralRows({
    referrer: { value: (row) => this._employee(row.referral_employee_id)?.surname },
    referredTo: { value: (row) => this._employee(row.referred_to_employee_id)?.surname },
    status: { value: (row) => this.statusOf(row) },
  });
  protected readonly rows = this.referrals.sorts;
  /** The ids of the rows that are ticked for export. */
  protected selected = new Set<RecordId>();
  protected readonly loading = new Answer<string, void>(async (_, isWanted) => {
    void this._loadEmployees();
    const referrals = await this._childProtectionService.getManageReferralsFromDB();
    if (!isWanted()) return;
    // After a decision the rows stand as the school sends them.
    this.referrals.take(referrals, !this.referrals.all);
    this.selected = new Set(this._tickedOf(referrals));
  });
  protected readonly exporting = new Action('load');

  constructor() {
    this._load();
  }

  ngOnDestroy(): void {
    this.loading.reset();
    this._opening.drop();
  }

  protected get isAllSelected(): boolean {
    return this.selected.size === this.referrals.all?.length;
  }

  protected nameOf(employeeId: RecordId | undefined): string {
    return joinName(this._employee(employeeId));
  }

  protected statusOf(row: ReferralRow): string | undefined {
    return statusOf(row, this._childProtectionService.statusOptions)?.name;
  }

  protected onStudentSelect({ id }: ReferralRow): void {
    if (!this.selected.delete(id)) this.selected.add(id);
  }

  protected onSelectAllClick(): void {
    this.selected = new Set(this.isAllSelected ? [] : this.rows.items.map(({ id }) => id));
  }

  protected export(): void {
    const ids = this._tickedOf(this.rows.items);
    void this.exporting.run(() => this._childProtectionService.downloadRefFile(ids), {
      done: () => this.selected.clear(),
    });
  }

  protected openStatuses(): void {
    const title = 'CHILD_PROTECTION.STATUSES';
    this._opening.drop();
    this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-statuses', null, { title }));
  }

  protected showStudentDetails(row: ReferralRow): void {
    const options = { title: 'CHILD_PROTECTION.REFERRAL_DETAILS', about: row.learner?.name };
    const onSave = (decision: Decision) => {
      Object.assign(row, { acknowledged: decision.acknowledged, status_id: decision.status_id });
      this._load();
      // The menu counts those that wait.
      void this._statusService.uploadStatus(0);
    };
    this._opening
      .run(
        () => this._childProtectionService.getReferral(row.id),
        (details) => {
          const scope = { ...details, learner: row.learner, nameOf: (id?: RecordId) => this.nameOf(id), onSave };
          this._own(this._modalDefaultService.showModalWithTemplates('modal-child-protection', scope, options));
        },
      )
      .catch(reportFault);
  }

  private _load(): void {
    this.loading.ask('all').catch(reportFault);
  }

  /** The referrals matter more than the colleagues' names, and show before them. */
  private async _loadEmployees(): Promise<void> {
    try {
      const { employees } = await this._teachersService.getEmployeesFromDb();
      this._employees = new Map(employees?.map((employee) => [String(employee.id), employee]));
    } catch (failure) {
      reportFault(failure);
    }
  }

  private _tickedOf(referrals: ReferralRecord[]): RecordId[] {
    return referrals.map(({ id }) => id).filter((id) => this.selected.has(id));
  }

  private _employee(id: RecordId | undefined): StaffMember | undefined {
    return this._employees.get(String(id));
  }
}
