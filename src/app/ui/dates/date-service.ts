/*
 * Looks up patterns by name and words an age in seconds: the first unit whose limit lies above the
 * age is used, and from a week on the date is written instead.
 */
import { Injectable, inject } from '@angular/core';
import { LanguageService } from '../../core/i18n/language-service';
import { FormatName, formats } from './date-formats';
import { dayjs, formatDate } from './dates';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/**
 * Limits must ascend, because the first match wins: 7,199 seconds pass MINUTE and HOUR, stop at
 * DAY and count as one hour.
 */
const UNITS: [limit: number, unit: number, name: string][] = [
  [MINUTE, 1, 'SECOND'],
  [HOUR, MINUTE, 'MINUTE'],
  [DAY, HOUR, 'HOUR'],
  [WEEK, DAY, 'DAY'],
];

/** The named date patterns, and how long ago something happened. */
@Injectable({ providedIn: 'root' })
export class DateService {
  private readonly _languageService = inject(LanguageService);

  getDateFormat<Name extends FormatName>(name: Name): (typeof formats)[Name];
  getDateFormat(name?: string): (typeof formats)[FormatName];
  getDateFormat(name?: string): string {
    // Only own keys count, so an inherited name such as "toString" gets the default too.
    return Object.hasOwn(formats, name ?? '') ? formats[name as FormatName] : formats.defaultDate;
  }

  getFormattedDate(seconds: number): string {
    const [, unit, name] = UNITS.find(([limit]) => seconds < limit) ?? [];
    if (!unit) return formatDate(dayjs().subtract(seconds, 'second'), formats.defaultDateTime);
    const count = Math.floor(seconds / unit);
    return count > 1
      ? this._languageService.translate(`DATE_TIMING.${name}S_AGO`, { COUNT: count })
      : this._languageService.translate(`DATE_TIMING.${name}_AGO`);
  }
}
