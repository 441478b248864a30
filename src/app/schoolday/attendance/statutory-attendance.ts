/*
 * Draws the graph of one span of attendance next to the table of that span's exceptions. When an
 * input changes, the first month is shown, or the year if there are no months; a choice in the
 * select goes through the same `show` method. That method replaces the span and the exceptions
 * together, so the graph and the table stay in step.
 */
import { Component, OnChanges, input } from '@angular/core';
import { formats } from '../../ui/dates/date-formats';
import { formatDate } from '../../ui/dates/dates';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { compareDates } from '../../ui/tables/comparators';
import { forgetOrder } from '../../ui/tables/use-sortable-items';
import { TextColumn, TextTable, sortedTexts } from '../parts/text-table';
import { AttendanceGraph } from './attendance-graph';
import { AttendanceException, StatutoryMonth, byPeriodAndDate } from './attendance-summary';

const COLUMNS: TextColumn<AttendanceException>[] = [
  { key: 'description', title: 'ATTENDANCE.DESCRIPTION' },
  { key: 'date', title: 'DATE_TIMING.DATE', compare: compareDates, text: ({ date }) => shownDate(date) },
  { key: 'type', title: 'ATTENDANCE.TYPE' },
  { key: 'period', title: 'TIMETABLE.PERIOD' },
];

/** Every row's date is asked for at each drawing, and reading one is slow. */
const shownDates = new Map<string | undefined, string>();

/**
 * The map belongs to the module, so texts outlast the component and are shared by its instances.
 * `has` is asked rather than the value itself, so that an empty text is remembered too and not
 * formatted again.
 */
function shownDate(date?: string): string {
  if (!shownDates.has(date)) shownDates.set(date, formatDate(date, formats.defaultDate));
  return shownDates.get(date)!;
}

/** The chart of mornings and afternoons beside the exceptions behind it: of the `year`, or of one of the `months`. */
@Component({
  selector: 'statutory-attendance',
  imports: [AttendanceGraph, BSelect, TextTable],
  template: `
    <attendance-graph [values]="shown?.values">
      @if (months()?.length) {
        <b-select
          label="ATTENDANCE.MONTH"
          [items]="months()"
          [itemLabel]="shortName"
          [value]="shown"
          [isSearchable]="false"
          (valueChange)="show($event)"
        >
          <ng-template #row let-month>{{ longName(month) }}</ng-template>
        </b-select>
      }
    </attendance-graph>
    <text-table [table]="tAttendance" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      align-items: start;
      gap: var(--s5);

      @media (width > 880px) {
        grid-template-columns: 15rem minmax(0, 1fr);
      }
    }
  `,
})
export class StatutoryAttendance implements OnChanges {
  readonly months = input<StatutoryMonth[]>();
  readonly year = input<StatutoryMonth>();

  private _exceptions?: AttendanceException[] | null;
  protected shown?: StatutoryMonth;
  /**
   * The rows are read through a function because `_exceptions` is replaced with each span.
   */
  protected readonly tAttendance = sortedTexts(() => this._exceptions, COLUMNS);
  /**
   * A month that gives no formatted text is shown as it was sent, and a missing one as a dash.
   */
  protected readonly shortName = ({ month }: StatutoryMonth) => formatDate(month, 'MMM y') || (month ?? '-');
  protected readonly longName = ({ month }: StatutoryMonth) => formatDate(month, 'MMMM y') || (month ?? '-');

  /**
   * A change of either input goes back to the first month, even if another had been picked.
   */
  ngOnChanges(): void {
    const first = this.months()?.[0];
    if (first) this.show(first, byPeriodAndDate(first.exceptions ?? []));
    else this.show(this.year());
  }

  /**
   * The default reads `span`, so the select can pass a month alone and get that month's
   * exceptions. An undefined span clears the graph's values and the rows alike.
   */
  protected show(span: StatutoryMonth | undefined, exceptions = span?.exceptions): void {
    this.shown = span;
    this._exceptions = exceptions;
    forgetOrder(this.tAttendance.rows.state);
  }
}
