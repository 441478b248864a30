import { Injectable, inject } from '@angular/core';
import { Once } from '../../core/request/once';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { isEqual } from '../../core/utilities/is-equal';
import { sameId } from '../../core/utilities/same-id';
import { dayjs } from '../../ui/dates/dates';
import { calendarEventSourceConstants } from '../calendar/event-sources';
import { CalendarEntry, CalendarOwner, NewEntry, SentEntry, byStart, prepareEntry } from './calendar-entries';
import { CalendarDayCell, TimeSpan, CalendarScope } from './month-cells';

/** Keeps a person's entries and which month the calendars show, and marks the day that is chosen in them. */
@Injectable({ providedIn: 'root' })
export class CalendarService implements Resettable {
  private readonly _requestService = inject(RequestService);
  /** Whose entries are held. */
  private _owner: CalendarOwner | null = null;

  /** Those of the person last loaded, by their start; a change makes a new list. */
  currentEvents!: CalendarEntry[];
  /** Any day of the month that is shown. */
  config!: { viewDate: Date };

  constructor() {
    this.initValues(true);
    inject(RestoreService).register('calendarService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this.config = { viewDate: new Date() };
    this.currentEvents = [];
    this._owner = null;
  }

  /** What is held of a person's entries; null while it is somebody else's. */
  entriesOf(owner: CalendarOwner): CalendarEntry[] | null {
    return isEqual(this._owner, owner) ? this.currentEvents : null;
  }

  /** The entries are kept only if they are still wanted when they come. */
  async getEventsFromDB(owner: CalendarOwner, isWanted: () => boolean): Promise<CalendarEntry[]> {
    const reply = await this._requestService.getData<{ calendar?: SentEntry[] | null }>(
      'calendar',
      'calendarGet',
      owner,
    );
    const entries = byStart((reply.calendar ?? []).map(prepareEntry));
    if (isWanted()) Object.assign(this, { currentEvents: entries, _owner: owner });
    return entries;
  }

  /** After a deletion that failed: the entry may have gone all the same. */
  async readAgain(): Promise<void> {
    const owner = this._owner;
    if (owner) await this.getEventsFromDB(owner, () => !!this.entriesOf(owner));
  }

  /** `owner` is whose calendar the entry goes into; somebody else's may be shown by the time it is saved. */
  async createEvent(entry: NewEntry, owner: CalendarOwner, once: Once): Promise<void> {
    const before = new Set(this.currentEvents);
    const { event_id } = await this._requestService.getData<SentEntry>(
      'calendar',
      'calendarEventCreate',
      { ...entry },
      once,
    );
    const isLoaded = this.currentEvents.some((held) => !before.has(held) && sameId(held.event_id, event_id));
    if (isLoaded || !this.entriesOf(owner)) return;
    const made = prepareEntry({ ...entry, event_id, source: calendarEventSourceConstants.QUORVEL });
    this.currentEvents = byStart([...this.currentEvents, made]);
  }

  async deleteEvent(entry: CalendarEntry): Promise<void> {
    const { event_id, source } = entry;
    await this._requestService.getData('calendar', 'calendarEventDelete', { event_id });
    // Each source numbers its entries by itself, and the list may have been loaded again meanwhile.
    const gone = this.currentEvents.includes(entry)
      ? entry
      : this.currentEvents.find((held) => held.source === source && sameId(held.event_id, event_id));
    if (gone) this.currentEvents = this.currentEvents.filter((held) => held !== gone);
  }

  resetCalendar(): void {
    this.config.viewDate = new Date();
  }

  handleClick(
    cells: CalendarDayCell<TimeSpan>[],
    cell: CalendarDayCell<TimeSpan>,
    { setDate, handleClick }: Partial<CalendarScope>,
  ): void {
    for (const other of cells) other.selected = other === cell;
    setDate?.(cell.date);
    handleClick?.({ data: cell, date: cell.date, events: cell.events });
  }

  /** Whenever a month is built, its chosen day is marked. */
  handleModifier(cell: CalendarDayCell<TimeSpan>, { getDate }: Partial<CalendarScope>): void {
    const chosen = getDate?.();
    cell.selected = !!chosen && dayjs(chosen).isSame(cell.date, 'day');
  }
}
