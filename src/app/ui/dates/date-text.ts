import { Pipe, PipeTransform } from '@angular/core';
import { formats } from './date-formats';
import { formatDate } from './dates';

const SCHOOL_DATE = /^\d{4}-\d\d-\d\d(?<time>[ T]\d\d:\d\d(:\d\d(\.\d+)?)?(Z|[+-]\d\d:?\d\d)?)?$/;

/** A date as a school writes it, "2026-11-25 16:40:00", the way the client shows dates. Any other text stays as it is. */
export function showDateText<Value>(value: Value): Value | string {
  const written = typeof value === 'string' && SCHOOL_DATE.exec(value);
  if (!written) return value;
  return formatDate(value, written.groups!['time'] ? formats.defaultDateTime : formats.defaultDate) || value;
}

/** `{{ session.date | dateText }}`, for the screen only. */
@Pipe({ name: 'dateText' })
export class DateText implements PipeTransform {
  readonly transform = showDateText;
}
