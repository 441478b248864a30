import { Pipe, PipeTransform } from '@angular/core';
import { ConfigType } from 'dayjs';
import { formats } from './date-formats';
import { formatDate } from './dates';

/** Shows a date: `{{ date | date }}`, or in another pattern of the date service. */
@Pipe({ name: 'date' })
export class DateFilter implements PipeTransform {
  transform(value: ConfigType, pattern: string = formats.defaultDate): string {
    return formatDate(value, pattern);
  }
}
