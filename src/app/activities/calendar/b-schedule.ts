/*
 * Ties a month to the list of one day's entries. The entries and the chosen sources come in as
 * inputs; they are filtered by source first and then by day, and both steps follow their signals.
 * The chosen day is held here, and the month reads and sets it through the callbacks of the scope.
 * New entries and the choice of sources are left to dialogs, and an added entry is reported to the
 * parent, which supplies the list.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PermissionService } from '../../core/session/permission-service';
import { UserService } from '../../core/session/user-service';
import { joinName } from '../../core/utilities/join-name';
import { MenuService } from '../../screens/services/menu-service';
import { DateFilter } from '../../ui/dates/date-filter';
import { BTitle } from '../../ui/forms/b-title/b-title';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../ui/layout/device-service';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { BCalendar } from '../calendar-month/b-calendar/b-calendar';
import { CalendarEntry, filterBySource } from '../calendar-month/calendar-entries';
import { CalendarService } from '../calendar-month/calendar-service';
import { CalendarScope, entriesOn } from '../calendar-month/month-cells';
import { LScheduleEvents } from './l-schedule-events';

/** A month, and beside it the entries of the chosen day. */
@Component({
  selector: 'b-schedule',
  imports: [BCalendar, BTitle, DateFilter, I18nPipe, LScheduleEvents, SvgUse, UiEmpty, UiPageContainer],
  templateUrl: './b-schedule.html',
  styleUrl: './b-schedule.scss',
})
export class BSchedule {
  private readonly _deviceService = inject(DeviceService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _permissionService = inject(PermissionService);
  private readonly _userService = inject(UserService);
  private readonly _own = ownDialogs();
  protected readonly calendarService = inject(CalendarService);
  protected readonly menuService = inject(MenuService);

  /** Null until they are loaded. */
  readonly events = input.required<CalendarEntry[] | null>();
  readonly sources = input.required<readonly string[]>();
  /** They could not be loaded. */
  readonly isMissing = input(false);
  readonly added = output<void>();

  /**
   * Worked out once, when the component is created: a later change of route or permission doesn't
   * alter it.
   */
  protected readonly canAdd =
    this._permissionService.hasCapability('calendar.event_create') &&
    inject(UIRouterGlobals).current.name !== 'student.calendar';
  /**
   * This capability takes something away: whoever has it can't filter.
   */
  protected readonly canFilter = !this._permissionService.hasCapability('calendar.hide_sourcecog');
  /**
   * Starting with today gives the list a day before anything is clicked.
   */
  protected readonly date = signal(new Date());
  /**
   * Entries that aren't loaded yet count as an empty list here, so `events` itself has to be asked
   * whether loading is over.
   */
  protected readonly filteredEvents = computed(() => filterBySource(this.events() ?? [], this.sources()));
  /**
   * An entry from 22:00 on the 10th to 07:00 on the 11th is listed on both days.
   */
  protected readonly eventsFromCurrentDay = computed(() => entriesOn(this.date(), this.filteredEvents()));
  /**
   * The object stays the same while the day changes; its callbacks read and write the signal at
   * the moment they are called.
   */
  protected readonly scope: CalendarScope = { getDate: () => this.date(), setDate: (date) => this.date.set(date) };

  /** A phone, also one held sideways, has no room for a head of the page's own. */
  protected get isSmall(): boolean {
    // Measured anew at each read. A window 480 pixels high counts as small at the usual font size
    // of 16, however wide it is.
    return this._deviceService.isMobileScreen() || matchMedia('(height <= 30em)').matches;
  }

  protected addEntry(): void {
    const title = 'CALENDAR.ADD_NEW_ENTRY';
    const about = joinName(this._userService.user?.activeChild);
    const scope = { onAdded: () => this.added.emit() };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-add-calendar-entry', scope, { title, about }));
  }

  /**
   * The dialog gets no callback, so a new choice arrives here through the `sources` input.
   */
  protected chooseSources(): void {
    const title = 'EVENT.CHOOSE_EVENT_SOURCES';
    this._own(this._modalDefaultService.showModalWithTemplates('modal-select-event-source', undefined, { title }));
  }
}
