/*
 * Shows two date pickers and a type select, and reports changes to the parent without storing
 * them. The dates come in through the filters input, whereas the type shown is the one that the
 * service holds. A new choice therefore appears here only after the parent or the service has
 * taken it over. Each picker limits the other, and a changed start may also clear the end.
 */
import { Component, inject, input, output } from '@angular/core';
import { RequestService } from '../../../core/request/request-service';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { SessionDates } from '../../services/detention-records';
import { DetentionsService } from '../../services/detentions-service';

/** As they stand in the list's address. */
export interface SessionFilters extends SessionDates {
  /**
   * Not read by the component below, which shows the service's selected type.
   */
  type?: string | null;
}

/** The days and the type of the sessions to list. */
@Component({
  selector: 'f-detentions-sessions',
  imports: [BDateTimeSelect, BSelect],
  template: `
    <b-date-time-select
      label="DETENTION.FROM_DATE"
      [visibleDateFormat]="shown"
      [isClear]="true"
      [date]="filters().from_date"
      [maxDate]="filters().until_date"
      (dateChange)="onFromDateChange($event)"
    />
    <b-date-time-select
      label="DETENTION.TO_DATE"
      placeholder="-"
      [visibleDateFormat]="shown"
      [isClear]="true"
      [date]="filters().until_date"
      [minDate]="filters().from_date"
      (dateChange)="datesChange.emit({ until_date: $event })"
    />
    <b-select
      label="DETENTION.FILTER_BY_TYPE"
      placeholder="DETENTION.DETENTION_TYPE"
      [isSearchable]="false"
      [items]="detentionsService.detentionTypes"
      [value]="detentionsService.selectedSessionType"
      (valueChange)="typeChange.emit($event)"
    />
  `,
})
export class FDetentionsSessions {
  private readonly _requestService = inject(RequestService);
  protected readonly detentionsService = inject(DetentionsService);
  protected readonly shown = formats.libDate;

  readonly filters = input.required<SessionFilters>();
  /** The one that the user has changed. */
  readonly datesChange = output<SessionDates>();
  readonly typeChange = output<string>();

  /**
   * Clearing the start puts the request service's date in its place, so the emitted start is not
   * null. The comparison is one of text and needs both days in the same year-first form. With an
   * end on the 10th, a start on the 12th of that month emits the new start and a null end; a start
   * on the 8th emits the start alone and leaves the end as it was.
   */
  protected onFromDateChange(date: string | null): void {
    const from_date = date ?? this._requestService.getDateToRequest();
    const { until_date } = this.filters();
    this.datesChange.emit({ from_date, ...(until_date && until_date < from_date && { until_date: null }) });
  }
}
