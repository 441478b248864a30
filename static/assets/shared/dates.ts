/** A date of the service as dd/mm/yyyy, on request with hh:mm; the time is shown as it was written, in no other zone. */
export function niceDate(text: string | null | undefined, withTime = false): string {
  if (!text) return '';
  const [date, time] = text.split(text.includes(' ') ? ' ' : 'T');
  return date.split('-').reverse().join('/') + (withTime && time ? ` ${time.slice(0, 5)}` : '');
}

/** "YYYY-MM-DD" in local time. */
export const dateText = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0')).join('-');

export const addDays = (date: Date, days: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

/** Monday and Sunday of a day's week. */
export function weekOf(date: Date): [Date, Date] {
  const monday = addDays(date, -((date.getDay() + 6) % 7));
  return [monday, addDays(monday, 6)];
}
