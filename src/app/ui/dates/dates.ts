import dayjs, { ConfigType, Dayjs } from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';

dayjs.extend(customParseFormat);

export { dayjs };

/** Reads a date written in the library's pattern; one digit is enough where the pattern has two. */
export function readDate(value: string | null | undefined, pattern: string): Dayjs | null {
  if (!value) return null;
  const loosePattern = pattern
    .replace('DD', 'D')
    .replace(/(?<!M)MM(?!M)/, 'M')
    .replace('HH', 'H');
  const date = dayjs(String(value), loosePattern);
  return date.isValid() ? date : null;
}

/** Writes a date in a template pattern such as "dd/MM/yyyy HH:mm"; nothing gives an empty text. */
export function formatDate(value: ConfigType, pattern: string): string {
  if (value == null || value === '') return '';
  return dayjs(value).format(pattern.replaceAll('dd', 'DD').replaceAll('yyyy', 'YYYY'));
}
