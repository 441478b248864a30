import { Component, inject } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { appStore } from '../../core/store/app-store';
import { formats } from '../../ui/dates/date-formats';
import { readAnyDate } from '../../ui/dates/dates';
import { watchClock } from '../../ui/dates/watch-clock';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { Busy } from '../../ui/forms/busy';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { BSelectResourceReservationDate } from '../date-bar/b-select-resource-reservation-date';
import { loadInTurn } from '../page/load-in-turn';
import { TableAction } from '../services/booking-records';
import { ResourceBookingService, RoomChange, RoomClosure } from '../services/resource-booking-service';
import { StblDate, ensureReservationApiDate, selectStblDate, selectStblUi, setAPIDate } from '../store/stbl-ui';
import { RoomColumn, TRoomList } from './t-room-list';

const closureColumns: RoomColumn<RoomClosure>[] = [
  ['TIMETABLE.ROOM', (row) => row.room],
  ['TIMETABLE.REASON', (row) => row.reason],
  ['TIMETABLE.FROM', (row) => row.start_time],
  ['TIMETABLE.UNTIL', (row) => row.end_time],
];

const changeColumns: RoomColumn<RoomChange>[] = [
  ['TIMETABLE.PERIOD', (row) => row.period?.name],
  ['TIMETABLE.CHANGED_IN', (row) => row.source],
  ['GROUP.TEACHING_GROUP', (row) => row.groups],
  ['ROLE.TEACHER', (row) => row.employees],
  ['TIMETABLE.OLD_ROOM', (row) => row.old_rooms],
  ['TIMETABLE.TO', (row) => row.new_rooms],
];

/** The rooms that are closed on the page's day, and the lessons that have moved. */
@Component({
  selector: 'b-changes',
  imports: [BSelectResourceReservationDate, Busy, I18nPipe, TRoomList, UiPageContainer],
  template: `
    <ui-page-container padded>
      <b-select-resource-reservation-date
        sheetHead
        [date]="date"
        [isLoading]="loads.isRunning"
        (onDateChange)="changeDay($event)"
      />
      @if (!loads.isRunning && !isDayShown) {
        <p role="status" class="outdated">
          {{ 'RESOURCE_BOOKING.OTHER_DAY_SHOWN' | i18n: { DATE: shown.date.displayString } }}
        </p>
      }
      <t-room-list heading="TIMETABLE.ROOM_CLOSURES" [columns]="closureColumns" [rows]="shown.changes?.closures" />
      <t-room-list heading="TIMETABLE.ROOM_CHANGES" [columns]="changeColumns" [rows]="shown.changes?.periods" />
      <button sheetBar type="button" class="button _main" [busy]="printing" (click)="print()">
        {{ 'ACTION_WORD.PRINT' | i18n }}
      </button>
    </ui-page-container>
  `,
  styleUrl: './outdated.scss',
})
export class BChanges {
  private readonly _service = inject(ResourceBookingService);
  private readonly _attachmentsService = inject(AttachmentsService);

  protected readonly closureColumns = closureColumns;
  protected readonly changeColumns = changeColumns;
  protected readonly printing = new Action('load');
  /** It stays when another day fails to load, and then says which day it is. */
  protected shown = { date: this.date, changes: this._service.changes };
  protected readonly loads = loadInTurn(async (date: StblDate) => {
    await this._service.getResourceChanges(date.apiString);
    this.shown = { date, changes: this._service.changes };
  });

  constructor() {
    ensureReservationApiDate();
    void this.loads.ask(this.date);
    // In the morning, yesterday's closures give way to today's, and so does what was known of today.
    watchClock(() => {
      const { setOn } = selectStblUi(appStore.getState());
      ensureReservationApiDate();
      if (selectStblUi(appStore.getState()).setOn !== setOn) void this.loads.ask(this.date);
    });
  }

  protected get date(): StblDate {
    return selectStblDate(appStore.getState());
  }

  protected get isDayShown(): boolean {
    return this.shown.date.apiString === this.date.apiString;
  }

  protected changeDay({ payload }: TableAction): void {
    const before = this.date.apiString;
    appStore.dispatch(setAPIDate(readAnyDate(payload)?.format(formats.apiDate)));
    if (ensureReservationApiDate() !== before || !this.isDayShown) void this.loads.ask(this.date);
  }

  protected print(): void {
    void this.printing.run(async () =>
      this._attachmentsService.downloadDocument(await this._service.getResourceChangesPDF(this.date.apiString)),
    );
  }
}
