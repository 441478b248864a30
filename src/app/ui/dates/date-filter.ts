import { Pipe, PipeTransform } from '@angular/core';
import { ConfigType } from 'dayjs';
import { TemplatePattern, formats } from './date-formats';
import { formatDate } from './dates';

/** Shows a date: `{{ date | date }}`, or in another pattern of the date service. What is no date shows as nothing. */
@Pipe({ name: 'date' })
export class DateFilter implements PipeTransform {
  transform(value: ConfigType, pattern: TemplatePattern = formats.defaultDate): string {
    return formatDate(value, pattern);
  }
}
