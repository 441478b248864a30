import { Injectable, inject } from '@angular/core';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { dayjs } from '../../ui/dates/dates';
import { CalendarDayCell, CalendarEntry, CalendarScope } from './month-cells';

/** Keeps which month the calendars show, and marks the day that is chosen in them. */
@Injectable({ providedIn: 'root' })
export class CalendarService implements Resettable {
  /** Any day of the month that is shown. */
  config!: { viewDate: Date };

  constructor() {
    this.initValues(true);
    inject(RestoreService).register('calendarService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.config = { viewDate: new Date() };
  }

  resetCalendar(): void {
    this.config.viewDate = new Date();
  }

  handleClick(
    cells: CalendarDayCell<CalendarEntry>[],
    cell: CalendarDayCell<CalendarEntry>,
    { setDate, handleClick }: Partial<CalendarScope>,
  ): void {
    for (const other of cells) other.selected = other === cell;
    setDate?.(cell.date);
    handleClick?.({ data: cell, date: cell.date, events: cell.events });
  }

  /** Whenever a month is built, its chosen day is marked and handed to whoever shows that day's entries. */
  handleModifier(cell: CalendarDayCell<CalendarEntry>, { getDate, handleCurrentDay }: Partial<CalendarScope>): void {
    const chosen = getDate?.();
    cell.selected = !!chosen && dayjs(chosen).isSame(cell.date, 'day');
    if (cell.selected) handleCurrentDay?.({ day: cell, events: cell.events, date: cell.date.getTime() });
  }
}
