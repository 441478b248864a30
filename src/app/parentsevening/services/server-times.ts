import { Pipe, PipeTransform } from '@angular/core';
import { SlotDay } from './evening-records';

/**
 * An evening happens at the school, so its days and times are those of the server's text wherever the device is. They
 * are read as UTC, and written in UTC again.
 */
export function parseServerUtcDateTime(text: string | null | undefined): Date {
  return new Date(text ? `${text.replace(' ', 'T')}Z` : NaN);
}

/** "YYYY-MM-DD HH:mm"; what is no instant gives no text, here and below. */
export function utcDateTime(instant: Date | null | undefined): string {
  return instant?.toJSON()?.slice(0, 16).replace('T', ' ') ?? '';
}

/** "dd/MM/yyyy" */
export function utcDay(instant: Date | null | undefined): string {
  return utcDateTime(instant).slice(0, 10).split('-').reverse().join('/');
}

/** "HH:mm" */
export function utcTime(instant: Date | null | undefined): string {
  return utcDateTime(instant).slice(11);
}

/** The "HH:mm" of a server's text. */
export function timeOf(text: string | null | undefined): string {
  return text?.split(' ')[1]?.slice(0, 5) ?? '';
}

/** Days stand in the order in which they first occur, and keep the order of their entries. */
export function groupByUtcDay<T>(entries: T[], startOf: (entry: T) => Date): SlotDay<T>[] {
  const days = new Map<string, SlotDay<T>>();
  for (const entry of entries) {
    const date = startOf(entry);
    const key = utcDay(date);
    if (!days.has(key)) days.set(key, { date, slots: [] });
    days.get(key)!.slots.push(entry);
  }
  return [...days.values()];
}

/** Shows an evening's instant: `{{ day.date | utc: 'day' }}`, `{{ slot.start_time | utc: 'time' }}`. */
@Pipe({ name: 'utc' })
export class UtcPipe implements PipeTransform {
  transform(instant: Date | null | undefined, part: 'day' | 'time'): string {
    return part === 'day' ? utcDay(instant) : utcTime(instant);
  }
}
