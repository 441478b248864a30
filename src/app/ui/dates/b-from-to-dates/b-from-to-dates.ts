/*
 * Two date fields that limit each other: the start is the earliest end, the end is the latest
 * start, and the end stays disabled until there is a start. No dates are kept here, so these
 * limits move only when the parent answers `onChange` by passing new dates in.
 */
import { Component, input, output } from '@angular/core';
import { BDateTimeSelect } from '../b-date-time-select/b-date-time-select';
import { formats } from '../date-formats';

export interface FromToDates {
  fromDate?: string | null;
  untilDate?: string | null;
}

/** The first and last day of a report. */
@Component({
  selector: 'b-from-to-dates',
  imports: [BDateTimeSelect],
  template: `
    <b-date-time-select
      label="ANALYTICS.FROM"
      name="fromDate"
      placeholder="-"
      [visibleDateFormat]="shown"
      [date]="fromDate()"
      [maxDate]="toDate()"
      (dateChange)="report({ fromDate: $event }, { untilDate: toDate() })"
    />
    <b-date-time-select
      label="ANALYTICS.TO"
      name="toDate"
      placeholder="-"
      [visibleDateFormat]="shown"
      [date]="toDate()"
      [minDate]="fromDate()"
      [isDisabled]="!fromDate()"
      (dateChange)="report({ untilDate: $event }, { fromDate: fromDate() })"
    />
  `,
  host: { class: 'pair' },
})
export class BFromToDates {
  protected readonly shown = formats.libDate;

  readonly fromDate = input<string | null>();
  readonly toDate = input<string | null>();
  /** The changed date, and the other one where there is one. */
  readonly onChange = output<FromToDates>();

  protected report(changed: FromToDates, other: FromToDates): void {
    // `other` has a single key, so its first value is the other date. If that is null, undefined
    // or empty, its key is left out altogether.
    this.onChange.emit(Object.values(other)[0] ? { ...other, ...changed } : changed);
  }
}
