import { textScale } from '../../../ui/layout/window-width-service';

export const STBL_MODE_KEYS = Object.freeze({ TIME: 'time', PERIOD: 'period', HYBRID: 'hybrid' } as const);

export type SelectionMode = (typeof STBL_MODE_KEYS)[keyof typeof STBL_MODE_KEYS];

const SLOTS_PER_HOUR = 6;
const STEP_MINUTES = 5;
// Larger text needs higher rows, but not all of the window's width.
const ROW_HEIGHT = Math.round(40 * textScale());
const STEP_WIDTH = Math.round(5 + 5 * textScale());

/** The grid's measures, in pixels and minutes. The column of names is as wide as an hour. */
export const staticTableCfg = {
  timeSlotMinutesDuration: 60 / SLOTS_PER_HOUR,
  timeSlotHeight: ROW_HEIGHT,
  hourSlotWidth: (60 * STEP_WIDTH) / STEP_MINUTES,
  timeStepWidth: STEP_WIDTH,
  timeStepDuration: STEP_MINUTES,
  minBookingDuration: 3 * STEP_MINUTES,
  pxPerMinute: STEP_WIDTH / STEP_MINUTES,
};

export type StaticTableCfg = typeof staticTableCfg;
