import { Component, inject, input, linkedSignal } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { isFormComplete } from '../../forms/is-form-complete';
import { NotificationService } from '../../notifications/notification-service';
import { BDateTimeSelect } from '../b-date-time-select/b-date-time-select';
import { formats } from '../date-formats';
import { dayjs, readDate } from '../dates';

/** Picks the first and the last day of a range that ends today at the latest. */
@Component({
  selector: 'f-select-date-range',
  imports: [BDateTimeSelect, I18nPipe],
  templateUrl: './f-select-date-range.html',
})
export class FSelectDateRange {
  private readonly _notificationService = inject(NotificationService);

  readonly from = input<string | null>();
  /** The most days that the range may have, both ends counted. */
  readonly maxDaysRange = input<number | null>();
  readonly add = input<(range: { from: string; to: string }) => void>();
  readonly cancel = input<() => void>();

  protected readonly shown = formats.libDate;
  protected readonly first = linkedSignal(() => this.from() ?? null);
  protected last: string | null = null;

  protected get earliestFirst(): string | null {
    return this.last && this.maxDaysRange() ? this._moved(this.last, 1 - this.maxDaysRange()!) : null;
  }

  protected get latestFirst(): string {
    return this.last ?? this._today;
  }

  protected get latestLast(): string {
    const first = this.first();
    const limit = first && this.maxDaysRange() ? this._moved(first, this.maxDaysRange()! - 1) : this._today;
    return limit < this._today ? limit : this._today;
  }

  protected submit(form: HTMLFormElement): void {
    if (isFormComplete(form)) this.add()?.({ from: this.first()!, to: this.last! });
    else void this._notificationService.showErrorNotification({ text: 'FORM_FIELD.FILL_FIELDS' });
  }

  private get _today(): string {
    return dayjs().format(formats.apiDate);
  }

  private _moved(date: string, days: number): string {
    return readDate(date, formats.apiDate)!.add(days, 'day').format(formats.apiDate);
  }
}
