/*
 * Shows the registers it is handed in a sortable table and can fetch them anew on a button. The
 * `registers` input feeds `listed`, which both the template and the table read, so a refresh that
 * writes to `listed` redraws them together. An empty list shows the empty notice, while null or
 * undefined shows neither notice nor table. The parent is not told of a refresh.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ClosePage } from '../../../screens/shared/close-page';
import { formats } from '../../../ui/dates/date-formats';
import { Busy } from '../../../ui/forms/busy';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { compareDatesIn } from '../../../ui/tables/comparators';
import { forgetOrder } from '../../../ui/tables/use-sortable-items';
import { TextColumn, TextTable, sortedTexts } from '../../parts/text-table';
import { MissingRegister } from '../absence-records';
import { AbsenceService } from '../absence-service';

/**
 * Times are compared as dates, since text that begins with the day sorts wrongly: 01/11 would
 * stand before 02/10.
 */
const COLUMNS: TextColumn<MissingRegister>[] = [
  { key: 'date_time', title: 'DATE_TIMING.TIME', compare: compareDatesIn(formats.dayFirstDateTime) },
  { key: 'reg_tutor', title: 'ROLE.TEACHER' },
  { key: 'register', title: 'GROUP.CLASS' },
  { key: 'room', title: 'TIMETABLE.ROOM' },
  { key: 'description', title: 'REGISTER.DESCRIPTION' },
];

/** The registers that have not been taken yet. */
@Component({
  selector: 't-registers-missing',
  imports: [Busy, ClosePage, I18nPipe, TextTable, UiEmpty, UiPageContainer],
  template: `
    <ui-page-container>
      <h2 sheetHead>{{ 'ABSENCE_MANAGEMENT.MISSING_REGISTERS' | i18n }}</h2>
      <button sheetHead closePage></button>
      @if (listed()?.length) {
        <text-table [table]="table" />
      } @else if (listed()) {
        <ui-empty icon="registers" text="ABSENCE_MANAGEMENT.NO_MISSING_REGISTERS" />
      }
      <button sheetBar type="button" class="button" [busy]="refreshing" (click)="refresh()">
        {{ 'ACTION_WORD.REFRESH' | i18n }}
      </button>
    </ui-page-container>
  `,
  styles: 'text-table { padding: var(--s1) var(--inset) var(--s4); }',
})
export class TRegistersMissing {
  private readonly _absenceService = inject(AbsenceService);
  private readonly _notificationService = inject(NotificationService);

  readonly registers = input<MissingRegister[] | null>();
  /**
   * Writable, unlike the input, and set back to the input's value whenever that changes, so a new
   * list from the parent replaces a refreshed one.
   */
  protected readonly listed = linkedSignal(this.registers);
  protected readonly table = sortedTexts(this.listed, COLUMNS, { key: 'date_time' });
  protected readonly refreshing = new Action('load');

  /**
   * The answer goes to `listed` and not to the input, which a component can't write itself. The
   * button is bound to the same `refreshing` action to show that it is busy.
   */
  protected refresh(): void {
    void this.refreshing.run(() => this._absenceService.getAbsenceRegisterMissing(), {
      done: (registers) => {
        this.listed.set(registers);
        forgetOrder(this.table.rows.state);
        void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.SUCCESS' });
      },
    });
  }
}
