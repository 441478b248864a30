/*
 * Lets a manager set the period and the audience of a notice or a document, and turns both into
 * the fields of a request. On init the inputs become local state, which the template then changes;
 * the getter fields reads that state back together with the original item. The method unchanged
 * sends an item through the same conversions, so the two results can be compared. The parent form
 * does the sending.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { readAnyDate } from '../../../ui/dates/dates';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { AudienceOption, ItemKind, audienceOf, audienceOptions, isForNobody, preselected } from '../audience';
import { Audience, NoticeboardItem } from '../noticeboard-records';
import { NoticeboardService } from '../noticeboard-service';

/**
 * Translation keys by kind and then by field; the two date keys must match ENDS, as the template
 * looks labels up by them.
 */
const LABELS = {
  snippet: { available_from: 'SNIPPET.FROM', available_until: 'SNIPPET.TO', audience: 'SNIPPET.FOR' },
  document: { available_from: 'DOCUMENT.FROM', available_until: 'DOCUMENT.TO', audience: 'DOCUMENT.FOR' },
};

const ENDS = ['available_from', 'available_until'] as const;

/**
 * Brings dates into the format of the API, the one the date selects write. A value that cannot be
 * read as a date stays as it came, so it is not lost.
 */
const datesOf = (item: NoticeboardItem) =>
  Object.fromEntries(ENDS.map((end) => [end, readAnyDate(item[end])?.format(formats.apiDateTime) ?? item[end]]));

/** When and to whom a notice or a document is shown. */
@Component({
  selector: 'visibility-fields',
  imports: [BDateTimeSelect, BSelect],
  template: `
    <div class="pair">
      @for (end of ends; track end) {
        <b-date-time-select
          [label]="labels[kind()][end]"
          [format]="formats.apiDateTime"
          [visibleDateFormat]="formats.dayFirstDateTime"
          [minDate]="(end === 'available_until' && dates.available_from) || minDate()"
          [maxDate]="end === 'available_from' ? dates.available_until : null"
          [isClear]="true"
          [date]="dates[end]"
          (dateChange)="dates[end] = $event"
        />
      }
    </div>
    <b-select
      itemLabel="description"
      [label]="labels[kind()].audience"
      [items]="options"
      [multiple]="true"
      [value]="chosen"
      (valueChange)="chosen = $event"
    />
  `,
  styles: ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: var(--s4); }',
})
export class VisibilityFields implements OnInit {
  private readonly _notificationService = inject(NotificationService);
  private readonly _service = inject(NoticeboardService);

  readonly kind = input.required<ItemKind>();
  /** What the fields start with. */
  readonly item = input<NoticeboardItem>();
  readonly minDate = input<Date>();

  protected readonly ends = ENDS;
  protected readonly formats = formats;
  protected readonly labels = LABELS;
  /**
   * One object for the component's whole life: the selects write into it and ngOnInit fills it in
   * place.
   */
  protected readonly dates: Pick<NoticeboardItem, (typeof ENDS)[number]> = {};
  protected options: AudienceOption[] = [];
  protected chosen: AudienceOption[] = [];

  /**
   * Inputs have no values before this hook, and a required one throws if read earlier. The options
   * come first because the preselection picks from them.
   */
  ngOnInit(): void {
    const item = this.item();
    this.options = audienceOptions(this.kind(), this._service.audienceSource);
    this.chosen = preselected(this.options, item ?? {});
    // Without an item Object.assign gets undefined, which it ignores, so both dates stay unset.
    Object.assign(this.dates, item && datesOf(item));
  }

  /** What is sent. A date that the item never had is left out; one that was taken away is null. */
  get fields(): Omit<NoticeboardItem, 'id'> {
    // If the item had an end date and the user clears it, null is sent; if it had null or ''
    // there, the result is undefined.
    const dates = ENDS.map((end) => [end, this.dates[end] || (this.item()?.[end] ? null : undefined)]);
    return { ...Object.fromEntries(dates), ...audienceOf(this.chosen) };
  }

  /** An item as these fields would send it if nobody changed them. */
  unchanged<Item extends NoticeboardItem>(item: Item): Item {
    // Relies on the options, so it gives a true picture only after ngOnInit.
    return { ...item, ...datesOf(item), ...audienceOf(preselected(this.options, item)) };
  }

  /** After a save: what is for nobody looks as published as the rest. */
  tellUnseen(saved: Audience = this.fields): void {
    if (isForNobody(saved))
      void this._notificationService.showSuccessNotification({ text: 'NOTICEBOARD.SAVED_UNSEEN' });
  }

  /** What the fields are called, by what they send. */
  get names(): Record<string, string> {
    // The audience label moves to the key for_employee, as no record has a field called audience.
    // For a snippet this gives SNIPPET.FROM, SNIPPET.TO and SNIPPET.FOR.
    const { audience, ...ends } = LABELS[this.kind()];
    return { ...ends, for_employee: audience };
  }
}
