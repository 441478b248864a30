/*
 * Checks the grid's arithmetic from text to pixels: how times are read and subtracted, how hours
 * and periods become cells and headers, and where a booking lands. The expected numbers rest on
 * the default configuration: hours from 9:00 to 14:00, 2 pixels a minute, slots of 10 minutes and
 * a first cell at 120 pixels. Changing one of these shifts most of the expectations.
 */
import { Dayjs } from 'dayjs';
import { BookingPeriod } from '../../services/booking-records';
import { SelectionMode, staticTableCfg } from '../config/static-table-cfg';
import { layOutDay, timeRangeOf } from './day-layout';
import { placeReservation } from './place-reservation';
import { HeaderCell } from './table-data';
import { tableModelOf } from './table-model';
import { minutesBetween, timeTextToMinutes, toDateTime } from './time-helpers';

const DAY = '2024-03-01';

const periodsOf = (...spans: string[]): BookingPeriod[] =>
  spans.map((span, at) => ({ name: `P${at + 1}`, start_time: span.split('-')[0], end_time: span.split('-')[1] }));
const TWO = periodsOf('09:00-09:50', '10:00-10:50');

const layout = (periods = TWO, withGaps = true, from?: string, until?: string) =>
  layOutDay({ ...staticTableCfg, ...timeRangeOf(from, until) }, periods, DAY, withGaps);
/**
 * A cell without a name goes by its kind, so `time 120+20` is a nameless slot.
 */
const drawn = (cells: HeaderCell[]) => cells.map(({ kind, name, left, width }) => `${name || kind} ${left}+${width}`);

describe('the times of the grid', () => {
  it.each([
    ['9:05', DAY, '2024-03-01 09:05:00'],
    [' 10:00:30 ', DAY, '2024-03-01 10:00:30'],
    ['2024-03-02 08:15', DAY, '2024-03-02 08:15:00'],
    ['24:00', DAY, undefined],
    ['09:05', undefined, undefined],
    ['Room 12', DAY, undefined],
    [null, DAY, undefined],
  ])('reads %s on %s as %s', (text, day, expected) => {
    expect(toDateTime(text, day)?.format('YYYY-MM-DD HH:mm:ss')).toBe(expected);
  });

  it('counts minutes', () => {
    const between = (from: string, until: string) => minutesBetween(toDateTime(from, DAY)!, toDateTime(until, DAY)!);
    expect([between('10:00', '09:00'), between('09:00', '09:10:59')]).toEqual([0, 10]);
    expect(['09:30:30', ''].map(timeTextToMinutes)).toEqual([570.5, 0]);
  });

  it('counts them by the clock on the night when the clocks change', () => {
    // Hand-made times keep the test independent of the machine's time zone, as `minutesBetween`
    // reads just their value and offset. Midnight at offset 0 and 9:00 at offset 60 lie 480 real
    // minutes apart; the offsets add the other 60.
    const at = (hour: number, offset: number) =>
      ({ valueOf: () => Date.UTC(2027, 2, 28, hour) - offset * 60_000, utcOffset: () => offset }) as Dayjs;
    expect(minutesBetween(at(0, 0), at(9, 60))).toBe(540);
  });
});

describe('the table of a day', () => {
  // In hybrid mode two periods, one slot in the break and 19 in the 190 minutes after 10:50 make
  // 22. Without gaps P2 moves up against P1, from 240 to 220.
  it.each<[SelectionMode, boolean, number, string[]]>([
    ['time', true, 30, ['time 120+20', 'time 140+20', 'time 160+20', 'time 180+20']],
    ['hybrid', true, 22, ['P1 120+100', 'time 220+20', 'P2 240+100', 'time 340+20']],
    ['period', true, 4, ['P1 120+100', 'gap 220+20', 'P2 240+100', 'gap 340+380']],
    ['period', false, 2, ['P1 120+100', 'P2 220+100']],
  ])('has in %s mode, with gaps %s, %i cells', (mode, withGaps, count, first) => {
    const { cells } = tableModelOf(layout(TWO, withGaps), mode);
    expect(cells).toHaveLength(count);
    expect(drawn(cells.slice(0, 4))).toEqual(first);
  });

  it('heads whole hours by name, and the compact view by its periods', () => {
    const model = tableModelOf(layout([], true, '08:45:00', '10:00:00'), 'hybrid');
    expect(drawn(model.hourHeaders)).toEqual(['time 120+30', '9am 150+120']);
    // The 75 minutes from 8:45 need an eighth slot, cut to 5 minutes or 10 pixels, which still
    // ends on the hour.
    expect(model.cells.at(-1)).toMatchObject({ width: 10, isHourEnd: true });
    const { hourHeaders } = tableModelOf(layout(TWO, false), 'period');
    expect(hourHeaders.map(({ name }) => name)).toEqual(['9:00 - 9:50', '10:00 - 10:50']);
  });

  // Periods that overlap, run backwards or mix `9:00` with `09:50` cost the day all its periods,
  // while one outside the hours is merely left out.
  it.each([
    [['09:00-10:10', '10:00-10:50'], 0],
    [['9:00-09:50', '10:00-10:50'], 0],
    [['09:50-09:00', '10:00-10:50'], 0],
    [['9:00-9:50'], 1],
    [['10:00-10:50', '07:00-08:00', '09:00-10:00'], 2],
  ])('draws of the periods %j %i', (spans, count) => {
    const { cells, periodHeaders } = tableModelOf(layout(periodsOf(...spans)), 'hybrid');
    expect(cells.filter(({ kind }) => kind === 'period')).toHaveLength(count);
    if (!count) expect(periodHeaders).toMatchObject([{ id: 'full-width-header-gap', width: 600 }]);
  });

  it('offers nothing without periods in period mode, or without hours', () => {
    expect(tableModelOf(layout([]), 'period').cells).toMatchObject([{ width: 600, bookable: false }]);
    expect(tableModelOf(layout(TWO, true, '14:00:00', 'soon'), 'hybrid').cells).toEqual([]);
  });

  // With gaps a booking is cut to the hours: of 13:30 to 15:00, 30 minutes remain, at 120 + 270 *
  // 2 = 660. Without gaps it has to lie within one period: 10:05 is 5 minutes into P2, which
  // starts at 220, hence 230.
  it.each([
    [true, '08:30', '09:30', { left: 120, width: 60, reservationDuration: 30 }],
    [true, `${DAY} 13:30:00`, `${DAY} 15:00:00`, { left: 660, width: 60, reservationDuration: 30 }],
    [true, '2024-03-02 10:00', '2024-03-02 11:00', null],
    [true, '10:00', 'later', null],
    [false, '09:10', '09:40', { left: 140, width: 60, reservationDuration: 30 }],
    [false, '10:05', '10:20', { left: 230, width: 30, reservationDuration: 15 }],
    [false, '09:40', '10:05', null],
    [false, '09:55', '10:20', null],
  ])('places, with gaps %s, a booking from %s to %s', (withGaps, start_time, end_time, place) => {
    expect(placeReservation({ resource_id: 1, start_time, end_time }, layout(TWO, withGaps), DAY)).toEqual(place);
  });
});
