/** Where a calendar's event may come from. */
export const calendarEventSourceConstants = { SIMS: 'SIMS', QUORVEL: 'Quorvel', OTHER: 'Other' } as const;

/**
 * The keys are typed as plain strings, so a source that isn't listed gives undefined at run time.
 */
export const calendarEventSourceColors: Record<string, string> = {
  [calendarEventSourceConstants.SIMS]: '#DC143C',
  [calendarEventSourceConstants.QUORVEL]: '#228B22',
  [calendarEventSourceConstants.OTHER]: '#0000CD',
};

/**
 * Keeps the order of the constants, which the checkboxes follow.
 */
export const calendarEventSourceValues: readonly string[] = Object.values(calendarEventSourceConstants);
