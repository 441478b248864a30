import { fallbackLanguage, writingTag } from '../i18n/languages';

const DAY = /^\d{4}-\d\d-\d\d$/;

/**
 * The demo school speaks English. Beside a `name`, its member `$name` tells how that reads in other languages: it holds
 * the key of a text, a date for the day of the week, or a number of days for "tomorrow" and "3 days ago".
 */
export function inLanguage<Value>(value: Value, language: string, textOf: (key: string) => string | undefined): Value {
  const fromToday = new Intl.RelativeTimeFormat(writingTag(language), { numeric: 'auto' });
  const weekday = new Intl.DateTimeFormat(writingTag(language), { weekday: 'long' });
  const written = (source: unknown) => {
    if (language === fallbackLanguage.code) return undefined;
    if (typeof source === 'number') return fromToday.format(source, 'day');
    if (typeof source !== 'string') return undefined;
    return DAY.test(source) ? weekday.format(new Date(`${source}T12:00`)) : textOf(source);
  };

  function translated(part: unknown): unknown {
    if (Array.isArray(part)) return part.map(translated);
    if (typeof part !== 'object' || part === null) return part;
    const record = part as Record<string, unknown>;
    const names = Object.keys(record).filter((name) => !name.startsWith('$'));
    return Object.fromEntries(names.map((name) => [name, written(record[`$${name}`]) ?? translated(record[name])]));
  }
  return translated(value) as Value;
}
