/*
 * Takes the description and dates of a new calendar entry and sends them to the server. A submit
 * trims and checks the fields, builds the entry and hands it to a Creation together with the
 * request. The Creation can also ask for the entries known so far and for those on the server that
 * look like the new one, to tell whether a request without an answer got through. On success the
 * dialog closes and the opener is told through onAdded.
 */
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Creation } from '../../core/flow/creation';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../ui/dates/date-formats';
import { BCheckbox } from '../../ui/forms/b-checkbox/b-checkbox';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { injectFormCheck } from '../../ui/forms/form-check';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { NotificationService } from '../../ui/notifications/notification-service';
import { CalendarEntry, NewEntry, prepareEntry } from '../calendar-month/calendar-entries';
import { CalendarService } from '../calendar-month/calendar-service';
import { calendarOwner } from './calendar-owner';

/** Each source numbers its entries by itself. */
const listed = ({ source, event_id }: CalendarEntry) => ({ id: `${source} ${event_id}` });

/** A new entry for the calendar that is shown. */
@Component({
  selector: 'f-add-calendar-entry',
  imports: [BCheckbox, BDateTimeSelect, BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    @let format = allDayEvent ? formats.apiDate : formats.apiDateTime;
    @let shown = allDayEvent ? formats.libDate : formats.libDateTime;
    <form #form novalidate (submit)="$event.preventDefault(); addNewEntry(form, description)">
      <div class="modal__body">
        <b-input-container caption="EVENT.EVENT">
          <input #description withFloatLabel autocomplete="off" required />
        </b-input-container>
        <b-checkbox text="EVENT.ALL_DAY_EVENT" [model]="allDayEvent" (modelChange)="setAllDay($event)" />
        <b-date-time-select
          label="EVENT.FROM"
          placeholder="DATE_TIMING.SELECT_START_DATE"
          [format]="format"
          [visibleDateFormat]="shown"
          [isRequired]="true"
          [(date)]="startDate"
        />
        <b-date-time-select
          label="EVENT.TO"
          placeholder="DATE_TIMING.SELECT_END_DATE"
          [format]="format"
          [visibleDateFormat]="shown"
          [isRequired]="true"
          [(date)]="endDate"
        />
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving">{{ 'ACTION_WORD.ADD' | i18n }}</button>
      </div>
    </form>
  `,
})
export class FAddCalendarEntry {
  private readonly _calendarService = inject(CalendarService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _isComplete = injectFormCheck();
  private readonly _notificationService = inject(NotificationService);
  /**
   * Worked out once, as the dialog is created, so that the request and the later comparison name
   * the same person even if the page moves on to another child.
   */
  private readonly _owner = calendarOwner(inject(UserService));
  private readonly _isParent = inject(RoleFlagsService).isParent;

  readonly scope = input.required<{ onAdded: () => void }>();

  protected readonly formats = formats;
  protected readonly saving = new Creation<NewEntry>({
    // Gives undefined, not an empty list, when the service holds no entries for this owner: "not
    // known" must stay distinct from "none".
    known: () => this._calendarService.entriesOf(this._owner)?.map(listed),
    read: async (entry) => {
      // By the time that they come, the page may show another child.
      const isShown = () => !!this._calendarService.entriesOf(this._owner);
      const entries = await this._calendarService.getEventsFromDB(this._owner, isShown);
      // A new entry has no id yet, so an empty one fills the field; just the start is used from
      // the result. Both sides are compared as milliseconds, since two Date objects are never
      // equal by ===.
      const start = prepareEntry({ ...entry, event_id: '' }).startsAt.getTime();
      const isSame = ({ description, startsAt }: CalendarEntry) =>
        description === entry.description && startsAt.getTime() === start;
      return entries.filter(isSame).map(listed);
    },
  });
  protected allDayEvent = false;
  protected startDate: string | null = null;
  protected endDate: string | null = null;

  /** Dates that are picked already keep their day. */
  protected setAllDay(isAllDay: boolean): void {
    // Going to all day turns "2024-05-03 14:30" into "2024-05-03", and going back gives
    // "2024-05-03 00:00", so the picked time is lost. A date not yet picked stays null.
    const fit = (date: string | null) => date && `${date.split(' ')[0]}${isAllDay ? '' : ' 00:00'}`;
    this.allDayEvent = isAllDay;
    // Both dates are rewritten together with the flag, because the template switches the format of
    // the date fields by it.
    [this.startDate, this.endDate] = [fit(this.startDate), fit(this.endDate)];
  }

  protected addNewEntry(form: HTMLFormElement, description: HTMLInputElement): void {
    const { allDayEvent, startDate, endDate } = this;
    // Comes before the check, so that a description of mere blanks counts as empty for the
    // required field.
    description.value = description.value.trim();
    // Past this line both dates are strings, which the templates below rely on: a null would be
    // written out as the word "null".
    if (!this._isComplete(form) || !startDate || !endDate) return;
    // An all-day entry gets its times here: "2024-05-03" to "2024-05-04" is sent as "2024-05-03
    // 00:01" to "2024-05-04 23:59". For a parent the owner's fields are also put into the entry
    // itself; for others the spread of false adds nothing.
    const entry = {
      all_day_event: allDayEvent,
      start_date: allDayEvent ? `${startDate} 00:01` : startDate,
      end_date: allDayEvent ? `${endDate} 23:59` : endDate,
      description: description.value,
      ...(this._isParent && this._owner),
    };
    // The entry goes in twice: as the first argument it is what read later compares with, and
    // inside the callback it is what is sent.
    void this.saving.make(entry, (once) => this._calendarService.createEvent(entry, this._owner, once), {
      done: () => {
        void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.EVENT_CREATED' });
        this._modalHandle.close();
        this.scope().onAdded();
      },
      // The page shows the entry if only its answer was lost.
      undo: () => void (this.saving.isUncertain && this._calendarService.readAgain().catch(reportFault)),
    });
  }
}
