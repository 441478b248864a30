import { Component, input, linkedSignal } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { injectFormCheck } from '../../forms/form-check';
import { BDateTimeSelect } from '../b-date-time-select/b-date-time-select';
import { formats } from '../date-formats';
import { dayjs } from '../dates';
import { RangeBounds, rangeBounds } from './range-bounds';

/** Picks the first and the last day of a range that ends today at the latest. */
@Component({
  selector: 'f-select-date-range',
  imports: [BDateTimeSelect, I18nPipe],
  templateUrl: './f-select-date-range.html',
})
export class FSelectDateRange {
  private readonly _isComplete = injectFormCheck('FORM_FIELD.FILL_FIELDS');

  readonly from = input<string | null>();
  /** The most days that the range may have, both ends counted. */
  readonly maxDaysRange = input<number | null>();
  readonly add = input<(range: { from: string; to: string }) => void>();
  readonly cancel = input<() => void>();

  protected readonly shown = formats.libDate;
  protected readonly first = linkedSignal(() => this.from() ?? null);
  protected last: string | null = null;

  protected get bounds(): RangeBounds {
    return rangeBounds(this.first(), this.last, this.maxDaysRange(), dayjs().format(formats.apiDate));
  }

  protected submit(form: HTMLFormElement): void {
    if (this._isComplete(form)) this.add()?.({ from: this.first()!, to: this.last! });
  }
}
