/*
 * Turns the layout of a day into the cells and headers that the grid draws. The periods come with
 * their places already worked out; the time around them is filled with slots or gaps, whose pixels
 * `stretchOf` derives from the same hours, so that headers and cells line up. The mode decides the
 * cells, while the period headers depend on the layout alone.
 */
import { writeDate } from '../../../ui/dates/dates';
import { STBL_MODE_KEYS, SelectionMode } from '../config/static-table-cfg';
import { DayLayout, stretchOf } from './day-layout';
import { HeaderCell, TableCell, TableConfig, TableModel } from './table-data';
import { Span, clampRange, formatTimeRange } from './time-helpers';

/** The name of the one header of a day without periods: a translation key. */
const NO_PERIODS = 'RESERVATION_GRID.NO_PERIODS';

/** The two header rows, and the cells of a resource's row. */
export function tableModelOf(layout: DayLayout, mode: SelectionMode): TableModel {
  // The mode is used below as a key to pick a function, so an unknown one would fail there with a
  // less telling error.
  if (!Object.values(STBL_MODE_KEYS).includes(mode)) throw new Error(`Invalid mode: ${mode}`);
  const { config, hours, periods, isCompact } = layout;
  if (!hours) return { cells: [], periodHeaders: [], hourHeaders: [], mode };

  const periodCells = periods.map((period): TableCell => ({
    ...period,
    kind: 'period',
    bookable: true,
    height: config.timeSlotHeight,
  }));
  const gap = (span: Span) => cellOf('gap', span, hours, config);
  const slots = (span: Span) => timeSlots(span, hours, config);
  // The compact view has its periods side by side, so there is no room between them to fill.
  const periodsAndGaps = isCompact ? periodCells : filledUp(periodCells, hours, (span) => [gap(span)]);

  const cells = {
    time: (): TableCell[] => slots(hours),
    hybrid: () => filledUp(periodCells, hours, slots),
    period: (): TableCell[] => (periods.length ? periodsAndGaps : [{ ...gap(hours), id: 'full-width-body-gap' }]),
  }[mode]();

  return {
    mode,
    cells,
    periodHeaders: periods.length ? periodsAndGaps : [{ ...gap(hours), id: 'full-width-header-gap', name: NO_PERIODS }],
    hourHeaders: isCompact ? periodCells.map(periodRangeHeader) : hourHeaders(hours, config),
  };
}

function cellOf(kind: 'time' | 'gap', span: Span, hours: Span, config: TableConfig): TableCell {
  const height = config.timeSlotHeight;
  return { ...span, ...stretchOf(span, hours, config), kind, name: '', height, bookable: kind === 'time' };
}

/** The periods, and what `fill` makes of the time before, between and after them. */
function filledUp(periods: TableCell[], hours: Span, fill: (span: Span) => TableCell[]): TableCell[] {
  const cells: TableCell[] = [];
  // `from` is the end of what has been covered so far. This works only for periods in order of
  // time that don't overlap.
  let from = hours.from;
  for (const period of periods) {
    if (+period.from > +from) cells.push(...fill({ from, until: period.from }));
    cells.push(period);
    from = period.until;
  }
  if (+hours.until > +from) cells.push(...fill({ from, until: hours.until }));
  return cells.filter(({ width }) => width > 0);
}

/** Equal parts of a span from `start` on, cut to the span. */
function partsOf(span: Span, minutes: number, start = span.from): Span[] {
  // Rounding up keeps a last part that is not whole: 75 minutes in tens give 8 parts, the last cut
  // to 5 minutes. A length of zero would otherwise divide by zero.
  const count = minutes > 0 ? Math.ceil((+span.until - +start) / 60_000 / minutes) : 0;
  return Array.from({ length: count }, (_, at) => {
    const from = start.add(at * minutes, 'minute');
    return clampRange({ from, until: from.add(minutes, 'minute') }, span.from, span.until);
  });
}

function timeSlots(span: Span, hours: Span, config: TableConfig): TableCell[] {
  // Written as a negation so that NaN also ends here.
  if (!(config.pxPerMinute > 0)) return [];
  return partsOf(span, config.timeSlotMinutesDuration).map((slot) => ({
    ...cellOf('time', slot, hours, config),
    isHourEnd: slot.until.minute() === 0,
  }));
}

function hourHeaders(hours: Span, config: TableConfig): HeaderCell[] {
  // Counting from the full hour keeps the headers on whole hours. A day from 8:45 starts with the
  // part from 8:00, which is cut to 15 minutes and stays nameless, and the next is 9am.
  const first = hours.from.startOf('hour');
  return partsOf(hours, 60, first)
    .map((hour, at) => ({
      ...cellOf('time', hour, hours, config),
      name: at === 0 && +first < +hours.from ? '' : writeDate(hour.from, 'ha'),
    }))
    .filter(({ width }) => width > 0);
}

function periodRangeHeader({ from, until, left, width, height }: TableCell): HeaderCell {
  return { kind: 'time', left, width, height, name: formatTimeRange(from, until, 'H:mm'), isPeriodRange: true };
}
