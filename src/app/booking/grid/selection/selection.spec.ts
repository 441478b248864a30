/*
 * Checks the arithmetic of selecting in the grid without drawing a grid. Pulling a box, finding
 * the free part of a cell and placing the tooltip are called directly with pixel values, while the
 * booked time goes through selectionPayload, which joins the geometry to a table model. The tables
 * of cases share one model, one row of two bookings and one day, set up once below and not changed
 * by the cases. The last table covers the matching of key combinations.
 */
import { configured } from '../config/selectable-table-config';
import { gridDefaults } from '../config/grid-config';
import { staticTableCfg } from '../config/static-table-cfg';
import { layOutDay, timeRangeOf } from '../model/day-layout';
import { PlacedReservation, ResourceRow, TableData } from '../model/table-data';
import { tableModelOf } from '../model/table-model';
import { formatTimeRange } from '../model/time-helpers';
import { isOneOf } from './keybind';
import { selectionPayload } from './selection';
import { getFreePart, getTooltipPosition, getXBounds, pulledTo } from './selection-geometry';

/**
 * The expected values rest on a row that runs from 120 px to 720 px and from 09:00 to 14:00, so
 * two pixels are one minute.
 */
const config = { ...staticTableCfg, ...timeRangeOf() };
/**
 * An hour from 11:00 starts 120 minutes after 09:00, which puts the period at 360 px with a width
 * of 120.
 */
const period = { name: 'P1', start_time: '11:00', end_time: '12:00' };
// Built for another day than the one that is shown.
const model = tableModelOf(layOutDay(config, [period], '2020-01-01', true), 'hybrid');
/**
 * The cast stands for a partial table: selectionPayload reads only the config, the model's cells
 * and the day from it.
 */
const data = { config, model, ui: { apiDate: '2024-03-01' } } as TableData;
/**
 * The later booking comes first, so the neighbours have to be found by position and not by place
 * in the list. Pixels and times must agree: 180 px is 09:30, and 46 px are 23 minutes.
 */
const reservations = [
  { left: 600, width: 40, start_time: '13:00', end_time: '13:20' },
  { left: 180, width: 46, start_time: '09:30', end_time: '09:53' },
] as PlacedReservation[];

describe('a selection', () => {
  // The numbers are the box's left edge and the pointer's x. From 300 to 310, a pointer at 327
  // asks for 17 px more, which rounds to two steps of 10 and a width of 30. At 314 it asks for 4,
  // which rounds to none.
  it.each([
    ['grows by whole steps', 300, 327, { left: 300, width: 30 }],
    ['stays for less than half a step', 300, 314, { left: 300, width: 10 }],
    ['grows to the left', 300, 271, { left: 270, width: 40 }],
    ['stops at the step nearest to the booking before', 300, 0, { left: 230, width: 80 }],
    ['stops at the booking after', 300, 900, { left: 300, width: 300 }],
    ["stops at the row's end", 650, 900, { left: 650, width: 70 }],
    ["stops at the row's start", 140, 0, { left: 120, width: 30 }],
  ])('%s', (_what, left, x, expected) => {
    const box = { left, width: 10 };
    // For a box at 300 the bounds are 226 and 600. A pointer at 0 is held at 226, and the 74 px to
    // it round to 70, so the box stops at 230, short of the booking.
    const bounds = getXBounds(model.cells, reservations, box);
    // The anchor lies 3 px inside the box, as a press would, and decides which edge moves.
    expect(pulledTo(x, box, { anchor: left + 3, bounds, step: 10, snapToStep: true })).toEqual(expected);
  });

  it.each([
    ['between two bookings', 400, { left: 380, width: 40 }],
    ['after the last', 450, { left: 440, width: 40 }],
  ])('of a half-taken period is what is free %s', (_where, x, expected) => {
    const taken = [
      { left: 340, width: 40 },
      { left: 420, width: 20 },
    ];
    // Each booking cuts the cell only on its own side of x. At 400 the left one ends at 380 and
    // the right one starts at 420, which leaves 40 px.
    expect(getFreePart({ left: 360, width: 120 }, taken, x)).toEqual(expected);
    expect(getFreePart({ left: 360, width: 120 }, [], x)).toEqual({ left: 360, width: 120 });
  });

  it.each([
    ['time', 130, 20, true, '09:05 - 09:15', '09:00 - 09:30'],
    ['time', 340, 50, true, '10:50 - 11:15', '09:53 - 13:00'],
    ['time', 650, 70, true, '13:25 - 14:00', '13:20 - 14:00'],
    ['period', 360, 120, true, '11:00 - 12:00', '09:53 - 13:00'],
    ['period', 360, 120, false, '11:00 - 12:00', '11:00 - 12:00'],
  ] as const)(
    'of a %s at %i+%i (may change: %s) is %s within %s',
    (kind, left, width, allowChangeTimeRange, times, free) => {
      // For a time the choice of cell does not matter, since the range is read from the model's
      // cells under the box. For a period it is the only cell used.
      const cell = model.cells.find((one) => one.kind === kind)!;
      const target = { kind, cell, element: document.body, resource: { reservations } as ResourceRow };
      const settings = configured(gridDefaults, { interactions: { period: { allowChangeTimeRange } } });
      const { from, until, minTime, maxTime } = selectionPayload(
        target,
        { left, width, top: 0, height: 40 },
        data,
        settings,
      )!;
      expect([formatTimeRange(from, until), formatTimeRange(minTime, maxTime)]).toEqual([times, free]);
      // The model was built for 2020, so this fails if a time keeps the day of its cell.
      for (const time of [from, until, minTime, maxTime]) expect(time.format('YYYY-MM-DD')).toBe('2024-03-01');
    },
  );

  // The centred case has its middle at 410, and half of a 200 px tooltip to the left gives 310. At
  // a top of 80 there is less than the 84 px that height and margin need, so it goes below. For
  // the box at -300 the shift is capped at 98, so the tooltip stays by its box.
  it.each([
    ['above and centred', 400, 200, { x: 310, y: 116, arrowX: 94, arrowY: 80 }],
    ['below near the top', 400, 80, { x: 310, y: 124, arrowX: 94, arrowY: 0 }],
    ['pushed in from the left', 0, 200, { x: 4, y: 116, arrowX: 4, arrowY: 80 }],
    ['pushed in from the right', 740, 200, { x: 596, y: 116, arrowX: 148, arrowY: 80 }],
    ['still at a box that is scrolled away', -300, 200, { x: -292, y: 116, arrowX: 4, arrowY: 80 }],
  ])('has its tooltip %s', (_where, left, top, expected) => {
    const containerRect = { left: 0, top: 0, width: 800, height: 600 };
    const sizes = { tooltipRect: { width: 200, height: 80 }, arrowRect: { width: 12 }, margin: 4 };
    const selectionRect = { left, top, width: 20, height: 40 };
    expect(getTooltipPosition({ selectionRect, containerRect, baseRect: containerRect, ...sizes })).toEqual(expected);
  });

  // A modifier that the combination names must be held, while Ctrl held with a plain Backspace
  // does no harm. The numpad's Enter is told apart by its code, as its key is the same.
  it.each([
    [{ key: 'Delete', shiftKey: true }, 'Shift+Delete', true],
    [{ key: 'Delete' }, 'Shift+Delete', false],
    [{ key: 'Backspace', ctrlKey: true }, 'Backspace', true],
    [{ key: 'Enter', code: 'NumpadEnter' }, 'NumpadEnter', true],
  ])('takes the key %j for %s: %s', (press, combination, expected) => {
    expect(isOneOf(new KeyboardEvent('keydown', press), [combination])).toBe(expected);
  });
});
