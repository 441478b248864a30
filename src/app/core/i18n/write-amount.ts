/*
 * Writes a count with its unit, building one format per unit at first use and keeping it, which
 * holds because another language comes with a reload.
 */
import { languagePayload } from './language-payload';
import { fallbackLanguage, writingTag } from './languages';

type Unit = 'day' | 'hour' | 'minute' | 'second' | 'percent';

const formats = new Map<Unit, Intl.NumberFormat>();

/** "45 minutes" or "94.9%", as the chosen language writes it. */
export function writeAmount(count: number, unit: Unit): string {
  let format = formats.get(unit);
  if (!format) {
    // The fallback's tag stands second, for a browser without the chosen language.
    const languages = [languagePayload().lang, fallbackLanguage.code].map(writingTag);
    const unitDisplay = unit === 'percent' ? 'short' : 'long';
    format = new Intl.NumberFormat(languages, { style: 'unit', unit, unitDisplay, useGrouping: false });
    formats.set(unit, format);
  }
  return format.format(count);
}
