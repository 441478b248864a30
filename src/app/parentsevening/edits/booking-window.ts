/** What is wrong with when booking closes, as a translation key: nobody could book. Both are "YYYY-MM-DD HH:mm". */
export function closingError(opens?: string | null, closes?: string | null): string | null {
  return opens && closes && closes <= opens ? 'EVENT.CLOSES_TOO_EARLY' : null;
}
