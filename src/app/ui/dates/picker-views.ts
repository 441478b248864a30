import { Dayjs } from 'dayjs';
import { LibraryPattern } from './date-formats';
import { dayjs, readAnyDate, readDate, writeDate } from './dates';

/** What a page of the picker covers, from the broadest to the finest; the page of a month holds its days. */
export type PickerView = 'decade' | 'year' | 'month' | 'day' | 'hour' | 'minute';

export type PickerUnit = 'year' | 'month' | 'day' | 'hour' | 'minute';

export interface PickerCell {
  date: Dayjs;
  label: string;
  /** What a screen reader says. */
  name: string;
  isChosen: boolean;
  isNow: boolean;
  /** Belongs to the page before or after. */
  isOutside: boolean;
  isDisabled: boolean;
}

export interface PickerRange {
  min: Dayjs | null;
  max: Dayjs | null;
}

interface Page {
  /** What one cell stands for, and how far the next page is. */
  unit: PickerUnit;
  step: [count: number, unit: PickerUnit];
  columns: number;
  title: (at: Dayjs) => string;
  label: LibraryPattern;
  name: LibraryPattern;
  cells: (at: Dayjs, minutesStep: number) => Dayjs[];
}

const startOfDecade = (at: Dayjs) => Math.floor(at.year() / 10) * 10;
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

export const pages: Record<Exclude<PickerView, 'minute'>, Page> = {
  decade: {
    unit: 'year',
    step: [10, 'year'],
    columns: 3,
    title: (at) => `${startOfDecade(at)} – ${startOfDecade(at) + 9}`,
    label: 'YYYY',
    name: 'YYYY',
    cells: (at) => numbers(12).map((index) => at.year(startOfDecade(at) - 1 + index)),
  },
  year: {
    unit: 'month',
    step: [1, 'year'],
    columns: 3,
    title: (at) => at.format('YYYY'),
    label: 'MMM',
    name: 'MMMM YYYY',
    cells: (at) => numbers(12).map((month) => at.month(month)),
  },
  month: {
    unit: 'day',
    step: [1, 'month'],
    columns: 7,
    title: (at) => writeDate(at, 'MMMM YYYY'),
    label: 'D',
    name: 'dddd, D MMMM YYYY',
    cells: (at) => monthGrid(at),
  },
  day: {
    unit: 'hour',
    step: [1, 'day'],
    columns: 4,
    title: (at) => writeDate(at, 'ddd D MMMM'),
    label: 'HH:mm',
    name: 'HH:mm',
    cells: (at) => numbers(24).map((hour) => at.hour(hour).minute(0)),
  },
  hour: {
    unit: 'minute',
    step: [1, 'hour'],
    columns: 4,
    title: (at) => writeDate(at.minute(0), 'ddd D MMMM, HH:mm'),
    label: 'HH:mm',
    name: 'HH:mm',
    cells: (at, minutesStep) => numbers(Math.ceil(60 / minutesStep)).map((index) => at.minute(index * minutesStep)),
  },
};

export type PageName = keyof typeof pages;
const pageNames = Object.keys(pages) as PageName[];

/** The pages that a pattern needs: a time alone has no months, a date alone no hours. */
export function pagesOf(format: string, broadest: PickerView, finest: PickerView): PageName[] {
  const first = /[YMD]/.test(format) ? 'decade' : 'day';
  const last = /m/.test(format) ? 'hour' : /H/i.test(format) ? 'day' : /D/.test(format) ? 'month' : 'year';
  const place = (view: PickerView) => pageNames.indexOf(view === 'minute' ? 'hour' : view);
  return pageNames.slice(Math.max(place(first), place(broadest)), Math.min(place(last), place(finest)) + 1);
}

/** Six weeks that cover the month, from Monday on. */
export function monthGrid(at: Dayjs): Dayjs[] {
  const first = at.date(1);
  return numbers(42).map((index) => first.add(index - ((first.day() + 6) % 7), 'day'));
}

/** Reads a value in its pattern, or as the server writes dates; a time alone is one of today. */
export function readValue(value: string | Date | null | undefined, format: LibraryPattern): Dayjs | null {
  const isServerDate = typeof value !== 'string' || /^\d{4}-\d\d-\d\d/.test(value);
  const date = isServerDate ? readAnyDate(value) : readDate(value as string, format);
  if (!date) return null;
  return /[YMD]/.test(format) ? date : dayjs().hour(date.hour()).minute(date.minute());
}

function isWithin(date: Dayjs, { min, max }: PickerRange, unit: PickerUnit): boolean {
  return !(min && date.isBefore(min, unit)) && !(max && date.isAfter(max, unit));
}

/** The nearest date that may be chosen. */
export function within(date: Dayjs, { min, max }: PickerRange): Dayjs {
  if (min && date.isBefore(min)) return min;
  return max && date.isAfter(max) ? max : date;
}

export function cellsOf(
  page: PageName,
  at: Dayjs,
  chosen: Dayjs | null,
  range: PickerRange,
  minutesStep: number,
): PickerCell[] {
  const { unit, label, name, step, cells } = pages[page];
  const now = dayjs();
  return cells(at, minutesStep).map((date) => ({
    date,
    label: writeDate(date, label),
    name: writeDate(date, name),
    isChosen: !!chosen && date.isSame(chosen, unit),
    isNow: date.isSame(now, unit),
    isOutside: page === 'decade' ? startOfDecade(date) !== startOfDecade(at) : !date.isSame(at, step[1]),
    isDisabled: !isWithin(date, range, unit),
  }));
}
