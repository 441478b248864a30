/*
 * Builds the day cells of one month from the view date in the calendar service and the entries
 * passed in. A change of inputs or a step to another month builds the cells anew, and the service
 * then marks the chosen day in them. A click goes back to the service, which moves the mark and
 * calls the scope's callbacks. The view date is shared through the service, so it is set to today
 * again when this component is destroyed.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, OnChanges, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { dayjs, formatDate, writeDate } from '../../../ui/dates/dates';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CalendarService } from '../calendar-service';
import { CalendarDayCell, TimeSpan, CalendarScope, monthCells } from '../month-cells';

/** Letters of a day's name that fit above its column; languages with longer ones, such as Farsi, show the first. */
const LONGEST_DAY = 7;

/** A month in which a day can be chosen; days with entries carry a dot. */
@Component({
  selector: 'b-calendar',
  imports: [I18nPipe, SvgUse],
  templateUrl: './b-calendar.html',
  styleUrl: './b-calendar.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BCalendar implements OnChanges {
  private readonly _calendarService = inject(CalendarService);

  readonly scope = input<CalendarScope>({});
  readonly events = input<TimeSpan[]>([]);

  protected cells: CalendarDayCell[] = [];
  private _isStarted = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => this._calendarService.resetCalendar());
  }

  /**
   * The scope's date picks the month on the first run alone. Later runs, as when entries arrive,
   * keep the month that the user has moved to.
   */
  ngOnChanges(): void {
    const date = this.scope().getDate?.();
    if (!this._isStarted && date) this._calendarService.config.viewDate = date;
    this._isStarted = true;
    this._build();
  }

  protected get calendarTitle(): string {
    return writeDate(dayjs(this._calendarService.config.viewDate), 'MMMM YYYY');
  }

  /**
   * A day that the new month lacks becomes its last one: 31 January plus one month gives the end
   * of February. Any day of the month will do here.
   */
  protected move(months: number): void {
    const { config } = this._calendarService;
    config.viewDate = dayjs(config.viewDate).add(months, 'month').toDate();
    this._build();
  }

  protected choose(cell: CalendarDayCell): void {
    this._calendarService.handleClick(this.cells, cell, this.scope());
  }

  /**
   * Today is neither past nor future, so it stays open even with both limits set.
   */
  protected isClosed({ isFuture, isPast }: CalendarDayCell): boolean {
    const { noFuture, noPast } = this.scope();
    return !!((noFuture && isFuture) || (noPast && isPast));
  }

  /**
   * One name of eight letters is enough to shorten all seven, so the columns stay alike.
   */
  protected weekday({ date }: CalendarDayCell): string {
    const isTooLong = this.cells.slice(0, 7).some((cell) => formatDate(cell.date, 'EEE').length > LONGEST_DAY);
    return isTooLong ? this.lettersOf({ date }) : formatDate(date, 'EEE');
  }

  protected lettersOf({ date }: Pick<CalendarDayCell, 'date'>): string {
    return dayjs(date).format('dd');
  }

  protected nameOf({ date }: CalendarDayCell): string {
    return writeDate(dayjs(date), 'dddd, D MMMM YYYY');
  }

  private _build(): void {
    this.cells = monthCells(this._calendarService.config.viewDate, this.events());
    for (const cell of this.cells) this._calendarService.handleModifier(cell, this.scope());
  }
}
