type Holding<Letters extends string> = `${string}${Letters}${string}`;

/** Times and months' names are written alike in both kinds of pattern. */
type CommonPattern = `${'H' | 'HH' | 'h' | 'hh'}${':' | '-'}mm${'' | ':ss'}` | 'MMM' | 'MMMM';

/** For `readDate`, `writeDate`, the date fields and the date library: days and years in capitals, "DD/MM/YYYY". */
export type LibraryPattern = CommonPattern | 'ha' | 'h:mm A' | Holding<'D' | 'YY'>;

/** For `formatDate` and the `date` pipe: days and years in small letters, "dd/MM/yyyy" or "EEE d MMM". */
export type TemplatePattern = CommonPattern | 'd' | 'dd' | Holding<'y' | 'E' | 'd/M' | 'd M' | 'M d'>;

declare module 'dayjs' {
  interface Dayjs {
    /** The library would misread a template pattern, so it gives no text for one: use `formatDate`. */
    format(pattern: Holding<'yy'>): unknown;
  }
}

/** The "default" patterns are template patterns, the others the library's. */
export const formats = {
  defaultTime: 'HH:mm',
  defaultTimeFull: 'HH:mm:ss',
  defaultDate: 'dd/MM/yyyy',
  defaultDateTime: 'dd/MM/yyyy HH:mm',
  defaultDateTimeFull: 'dd/MM/yyyy HH:mm:ss',
  apiDate: 'YYYY-MM-DD',
  apiDateTime: 'YYYY-MM-DD HH:mm',
  apiDateTimeFull: 'YYYY-MM-DD HH:mm:ss',
  libDate: 'DD/MM/YYYY',
  libDateTime: 'DD/MM/YYYY HH:mm',
  libDateTimeFull: 'DD/MM/YYYY HH:mm:ss',
  dayFirstDate: 'DD/MM/YYYY',
  dayFirstDateTime: 'DD/MM/YYYY HH:mm',
} as const;

export type FormatName = keyof typeof formats;
