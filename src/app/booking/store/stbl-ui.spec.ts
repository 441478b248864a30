/*
 * Drives both booking slices through the application's real store: actions are dispatched, then
 * selectors are read from the resulting state. That store outlives a single test, so a reset goes
 * before each one. The clock is fixed shortly before midnight, which lets the tests step into the
 * next day.
 */
import { UnknownAction } from '@reduxjs/toolkit';
import { appStore } from '../../core/store/app-store';
import { selectStblData, setResources } from './stbl-data';
import * as ui from './stbl-ui';

/**
 * Without actions it just gives the current state. State builds up from one call to the next
 * within a test.
 */
function after(...actions: UnknownAction[]) {
  for (const action of actions) appStore.dispatch(action);
  return appStore.getState();
}

describe('the booking slices', () => {
  beforeEach(() => {
    // Month 11 is December. Only Date is faked, so real timers keep running.
    vi.useFakeTimers({ now: new Date(2026, 11, 19, 23, 59), toFake: ['Date'] });
    after({ type: 'reset' });
  });
  afterEach(() => vi.useRealTimers());

  it.each([true, false])('bring a compact view of %s back with the period mode', (isCompact) => {
    expect(ui.selectStblUi(after(ui.setCompactView(isCompact), ui.setSelectionMode('time'))).compactView).toBe(false);
    // Going from 'time' to 'hybrid' must leave the remembered view alone; only the return to
    // 'period' restores it.
    const state = after(ui.setSelectionMode('hybrid'), ui.setSelectionMode('period'));
    expect(ui.selectStblUi(state).compactView).toBe(isCompact);
  });

  // 30 February fails the strict parse and falls back to today, as the empty day does.
  it.each([
    ['', '2026-12-19', 'Saturday Dec 19, 2026', false],
    ['2027-02-30', '2026-12-19', 'Saturday Dec 19, 2026', false],
    ['2027-03-01', '2027-03-01', 'Monday Mar 1, 2027', true],
  ])('show the day "%s" as %s', (day, apiString, displayString, isChanged) => {
    expect(ui.selectStblDate(after(ui.setAPIDate(day)))).toMatchObject({ apiString, displayString, isChanged });
  });

  it.each([
    ['2026-12-19', '2026-12-20'],
    ['2026-12-18', '2026-12-18'],
  ])('go on from %s to %s when the page is looked at after midnight', (day, next) => {
    const { apiDate } = ui.selectStblUi(after(ui.setAPIDate(day)));
    vi.setSystemTime(new Date(2026, 11, 20, 0, 1));
    const date = ui.selectStblDate(appStore.getState());
    // Until the day is asked for through ensureReservationApiDate, the old one stays, but
    // isChanged already compares it with the new date.
    expect([apiDate, date.apiString, date.isChanged]).toEqual([day, day, true]);
    expect(ui.ensureReservationApiDate()).toBe(next);
  });

  it('go on from a day that was chosen ahead once it has been today', () => {
    after(ui.setAPIDate('2026-12-20'));
    const shownOn = (day: number) => {
      vi.setSystemTime(new Date(2026, 11, day, 8, 0));
      return ui.ensureReservationApiDate();
    };
    // The order matters: the call on the 20th stamps the day as set on the 20th, which is why the
    // 21st then replaces it.
    expect([20, 21].map(shownOn)).toEqual(['2026-12-20', '2026-12-21']);
  });

  it('ask only for the parts of the filter that are set', () => {
    const params = (...actions: UnknownAction[]) => ui.selectStblRequestParams(after(...actions));
    expect(params(ui.setDescription(' Head’s  lab '))).toEqual({ filter: "Head's lab" });
    // The description from the line above still applies, for setFilter touches only the keys it is
    // given. A key that is present but undefined, as in the next line, clears its part.
    expect(params(ui.setFilter({ categories: [2] }))).toEqual({ filter: "Head's lab", category_ids: [2] });
    expect(params(ui.setFilter({ description: undefined }))).toEqual({ category_ids: [2] });
    expect(params(ui.resetFilter())).toEqual({});
  });

  it('are emptied for the next user', () => {
    const state = after(ui.setAPIDate('2027-03-01'), setResources([{ id: 1, description: 'Hall' }]), { type: 'reset' });
    expect([ui.selectStblUi(state).apiDate, selectStblData(state).resources]).toEqual(['', []]);
  });
});
