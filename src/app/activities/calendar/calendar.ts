/*
 * Loads the entries of the person being looked at and passes them to the schedule with the chosen
 * sources. The load tracks its status while the entries lie in CalendarService, so both are needed
 * to tell whether there is something to show. A failed load reaches the schedule as isMissing, and
 * an added entry then starts another attempt.
 */
import { Component, inject } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { CalendarEntry } from '../calendar-month/calendar-entries';
import { CalendarService } from '../calendar-month/calendar-service';
import { BCalendarService } from './b-calendar-service';
import { BSchedule } from './b-schedule';
import { calendarOwner } from './calendar-owner';

/** The calendar of the person being looked at. */
@Component({
  selector: 'calendar',
  imports: [BSchedule, PageFrame, PrChildSelector],
  template: `
    <page-frame>
      <pr-child-selector />
      <b-schedule
        [events]="events"
        [sources]="bCalendarService.currentEventSources"
        [isMissing]="load.status === 'failed'"
        (added)="showAdded()"
      />
    </page-frame>
  `,
})
export class Calendar {
  private readonly _calendarService = inject(CalendarService);
  private readonly _userService = inject(UserService);
  /**
   * The person that is handed in goes unused, because calendarOwner reads the one shown from
   * UserService at each call. The service gets isWanted along with the request, to ask about an
   * answer that comes late.
   */
  protected readonly load = loadForPerson(
    (_person, isWanted) => this._calendarService.getEventsFromDB(calendarOwner(this._userService), isWanted),
    { onFailure: 'stay' },
  );
  protected readonly bCalendarService = inject(BCalendarService);

  /** Until this person's have come, the service holds somebody else's. */
  protected get events(): CalendarEntry[] | null {
    return this.load.status === 'ready' ? this._calendarService.currentEvents : null;
  }

  /** Where the month is not there, the new entry comes with it. */
  protected showAdded(): void {
    if (this.load.status !== 'ready') void this.load.reload();
  }
}
