/*
 * Holds the grid's default settings and derives the `GridConfig` type from them, so a setting
 * added here becomes part of the type as well. Besides plain values there are functions: the
 * interactions decide what a press on a booking or a period does, and the accessors lead from a
 * drawn element back to its data through the element index. A client's configuration is made by
 * laying its changes over a copy of this object, so the defaults themselves stay as they are.
 */
import { commonConstants } from '../../../core/constants';
import { PlacedReservation } from '../model/table-data';
import { stblElementIndexService as index } from '../view/element-index';
import { STBL_MODE_KEYS, SelectionMode, staticTableCfg } from './static-table-cfg';

/** A press either selects, and the tooltip offers the actions, or does the main action at once. */
type ClickBehavior = 'select' | 'direct';

/**
 * `Data` is what the pressed element stands for. A null from `primaryActionResolver` means that
 * the element has no main action.
 */
export interface Interaction<Data> {
  clickBehavior: ClickBehavior;
  clickBehaviorResolver?: (showTooltip: boolean) => ClickBehavior;
  primaryActionResolver: (element: HTMLElement, data: Data) => 'reserve' | 'move' | 'delete' | null;
}

const byTooltipSetting = (showTooltip: boolean): ClickBehavior => (showTooltip ? 'select' : 'direct');

const reservation: Interaction<PlacedReservation> = {
  clickBehavior: 'direct',
  clickBehaviorResolver: byTooltipSetting,
  // Reads the element's classes and not its data. Moving is asked first, so an element with both
  // classes gives 'move', and one with neither gives null.
  primaryActionResolver: ({ classList }) =>
    classList.contains('_movable') ? 'move' : classList.contains('_removable') ? 'delete' : null,
};

const period: Interaction<unknown> & { allowChangeTimeRange: boolean } = {
  clickBehavior: 'direct',
  clickBehaviorResolver: byTooltipSetting,
  // Takes no account of the element or its data: a period has no other main action than being
  // reserved.
  primaryActionResolver: () => 'reserve',
  allowChangeTimeRange: false,
};

/** How the grid behaves where nobody has said otherwise. All `strings` but the time's format are translation keys. */
export const gridDefaults = {
  classPrefix: 'stbl__',
  selectors: { timeSlot: '._time-slot', reservation: '._reservation-item', period: '._period' },
  selection: {
    defaultMode: STBL_MODE_KEYS.PERIOD as SelectionMode,
    defaultPeriodCompactView: true,
    modes: [STBL_MODE_KEYS.PERIOD, STBL_MODE_KEYS.TIME, STBL_MODE_KEYS.HYBRID],
  },
  interactions: { reservation, period },
  thresholds: {
    tapMaxMs: 250,
    cursorMove: 2,
    longPressMs: commonConstants.TOUCH_LONG_PRESS_DURATION as number,
    accidentalMove: commonConstants.ACCIDENTAL_MOVEMENT_THRESHOLD as number,
    tooltipMargin: 4,
  },
  features: { enableTooltip: false, enableVibration: true, snapToStep: true, allowUserSettings: true },
  strings: {
    tooltip: {
      time: 'RESERVATION_GRID.SELECTED_TIME',
      period: 'RESERVATION_GRID.SELECTED_PERIOD',
      reservation: 'RESERVATION_GRID.SELECTED_RESERVATION',
    },
    buttons: {
      close: 'RESERVATION_GRID.CLOSE_SELECTION',
      reserve: 'RESERVATION_GRID.RESERVE',
      delete: 'RESERVATION_GRID.DELETE',
      move: 'RESERVATION_GRID.MOVE',
    },
    timeFormat: 'HH:mm',
    modes: {
      time: 'RESERVATION_GRID.MODE_TIME',
      period: 'RESERVATION_GRID.MODE_PERIOD',
      hybrid: 'RESERVATION_GRID.MODE_HYBRID',
    },
  },
  keymap: { submit: ['Enter'], cancel: ['Escape'], delete: { mac: ['Shift+Backspace'], win: ['Shift+Delete'] } },
  staticTableCfg,
  accessors: {
    // These look the index up at each call, so they answer with what it holds at that moment, not
    // with what it held when the configuration was made.
    getBookableItemFromElement: (cell: Element) => index.cells.get(cell),
    getReservationFromElement: (element: Element) => index.reservations.get(element),
    // Resources are indexed by their row, so a press on something inside it has to climb up first.
    // `closest` also accepts the element itself, and an element outside any row is looked up as it
    // is.
    getResourceFromElement: (element: Element) => index.resources.get(element.closest('._row') ?? element),
  },
};

/**
 * Taken from the values, which is why `defaultMode` is widened with `as SelectionMode`: otherwise
 * its type would be just 'period', and a change to 'hybrid' would not compile.
 */
export type GridConfig = typeof gridDefaults;
