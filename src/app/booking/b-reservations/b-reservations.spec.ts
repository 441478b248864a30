/*
 * Tests the services behind the Bookings tab together, with a real store, stubbed server calls and
 * fake timers. Each test calls open, changes the store or calls a service, moves the clock and
 * then looks at the drawn reservations or at the calls made. The times in the tests are therefore
 * exact, and nothing happens until the clock is advanced.
 */
import { TestBed } from '@angular/core/testing';
import { TransitionService, UIRouterGlobals } from '@uirouter/core';
import { markTold } from '../../core/faults/faults';
import { SettingsStorage } from '../../core/session/settings-storage';
import { UserService } from '../../core/session/user-service';
import { appStore } from '../../core/store/app-store';
import { TeachersService } from '../../people/services/teachers-service';
import { NotificationService } from '../../ui/notifications/notification-service';
import { gridDefaults } from '../grid/config/grid-config';
import { selectableTableConfig } from '../grid/config/selectable-table-config';
import { ResourceReservationService } from '../services/resource-reservation-service';
import { setAPIDate, setCategories, setDescription, setShowTooltip } from '../store/stbl-ui';
import { DayLoads } from './day-loads';
import { GridSettings } from './grid-settings';
import { ReservationSaves } from './reservation-saves';
import { ShownDay } from './shown-day';

const MONDAY = '2026-11-09';
/**
 * The rest is spread last, so it can replace the times given here.
 */
const at = (start_time: string, rest: object) => ({ resource_id: 5, start_time, end_time: '13:00', ...rest });
/**
 * Employee 12 is the user, once as a text and once as a number; 13 is the colleague in
 * TeachersService. The third entry has a timetable entry but no id of its own.
 */
const mondays = [
  at('09:00', { id: 1, employee_id: '12' }),
  at('10:00', { id: 2, employee_id: 13 }),
  at('11:00', { employee_id: 12, timetable_entry_id: 7 }),
];

/**
 * Creating ShownDay sets off the first loads, so the day has to be in the store before that. Extra
 * providers come last and win over those above them.
 */
async function open(...providers: object[]) {
  const service = {
    canManageResources: () => false,
    getResources: vi.fn(async () => [{ id: '5', description: 'Hall' }]),
    getResourceReservations: async ({ date }: { date: string }) => (date === MONDAY ? { reservations: mondays } : {}),
    // Refuses only after 100 ms, which leaves a test time to change the day in between.
    deleteReservation: () => new Promise((_done, fail) => setTimeout(() => fail(markTold({})), 100)),
  };
  const storage = { load: () => ({ showTooltip: true }), save: vi.fn() };
  // Registering a router hook returns a function that removes it, so the stub returns one as well.
  const hook = () => () => undefined;
  TestBed.configureTestingModule({
    providers: [
      [DayLoads, GridSettings, ReservationSaves, ShownDay],
      { provide: ResourceReservationService, useValue: service },
      { provide: SettingsStorage, useValue: storage },
      { provide: UserService, useValue: { user: { id: 12 } } },
      { provide: TeachersService, useValue: { employees: [{ id: '13', fullName: 'Ada Hale' }] } },
      { provide: NotificationService, useValue: { showErrorNotification: vi.fn() } },
      { provide: TransitionService, useValue: { onSuccess: hook, onError: hook } },
      { provide: UIRouterGlobals, useValue: { current: { name: 'resourcebooking.list' } } },
      ...providers,
    ],
  });
  appStore.dispatch(setAPIDate(MONDAY));
  const day = TestBed.inject(ShownDay);
  // Advancing by 0 still lets the promises settle, so the first answers are in the store when open
  // returns.
  await vi.advanceTimersByTimeAsync(0);
  return { day, service, storage, drawn: () => day.tableData().resources[0].reservations };
}

describe('the Bookings tab', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => {
    // The services go first, while the fake timers that they clear are still in place. The store
    // lives outside TestBed and needs its own reset, or one test's day and filter would reach the
    // next.
    TestBed.resetTestingModule();
    appStore.dispatch({ type: 'reset' });
    vi.useRealTimers();
  });

  it('knows whose a booking is, whether ids are texts or numbers, and keeps its table while nothing changes', async () => {
    const { day, drawn } = await open();
    expect(drawn()).toMatchObject([
      { left: 120, isOwner: true, canDelete: true, canMove: false, userName: '' },
      { isOwner: false, canDelete: false, canMove: false, userName: 'Ada Hale' },
      { isOwner: true, canDelete: false, canMove: true },
    ]);
    const table = day.tableData();
    appStore.dispatch(setShowTooltip(true));
    // Checks for the very same object, not an equal one. The tooltip stays off although store and
    // storage both say true: this test lacks the selectableTableConfig that the last one provides.
    expect(day.tableData()).toBe(table);
    expect(table.ui).toEqual({ mode: 'hybrid', compactView: false, showTooltip: false, apiDate: MONDAY });
  });

  // Each case gives the changes, the wait in milliseconds and the requests expected beyond the one
  // that open made. A name waits 400 ms, so there is none at 399, and 'La' followed at once by
  // 'Lab' makes one request, not two.
  it.each([
    ['a name after a pause', [setDescription('Lab')], 399, 0],
    ['a name', [setDescription('La'), setDescription('Lab')], 400, 1],
    ['categories at once', [setCategories([10, 2])], 0, 1],
    ['nothing for blanks', [setDescription('  ')], 1000, 0],
  ])('asks for %s', async (_what, changes, wait, calls) => {
    const { service } = await open();
    for (const change of changes) appStore.dispatch(change);
    await vi.advanceTimersByTimeAsync(wait);
    expect(service.getResources).toHaveBeenCalledTimes(1 + calls);
  });

  it.each([
    [MONDAY, [1, 2, undefined]],
    ['2026-11-10', []],
  ])('puts a booking whose deletion is refused back only into its day: %s', async (shown, ids) => {
    const { service, drawn } = await open();
    void TestBed.inject(ReservationSaves).deleteReservation(1, MONDAY);
    // The booking leaves the grid at once, before the server has answered.
    expect(drawn()).toHaveLength(2);
    appStore.dispatch(setAPIDate(shown));
    await vi.advanceTimersByTimeAsync(50);
    // From here no reload gets an answer, so what is drawn after the refusal comes from putting
    // the booking back. On Monday that gives all three again, the last without an id; the next day
    // stays empty.
    service.getResourceReservations = () => new Promise(() => undefined);
    await vi.advanceTimersByTimeAsync(100);
    expect(drawn().map(({ id }) => id)).toEqual(ids);
  });

  // The cases differ only in the start of the booking that turns up after the failed save. 08:00
  // is what the form asked for, so nothing is created again; 12:00 is another booking, so a second
  // call follows.
  it.each([
    ['the one whose answer was lost', '08:00', 1],
    ['another one of hers, which has come meanwhile', '12:00', 2],
  ])('takes no other booking for the lost one: %s', async (_which, start, calls) => {
    const createReservation = vi.fn(async () => Promise.reject(markTold({ message: '', status: -1 })));
    const { service, day } = await open();
    Object.assign(service, { createReservation });
    const saves = TestBed.inject(ReservationSaves);
    const creating = saves.newReservation(MONDAY);
    const [resource] = day.tableData().resources;
    // Months count from 0, so 10 is November: the form asks for 08:00 to 09:00 on the 9th.
    const [timeFrom, timeUntil] = [8, 9].map((hour) => new Date(2026, 10, 9, hour));
    const save = () =>
      saves.saveReservation(creating, resource, MONDAY, { information: '', timeFrom, timeUntil }, vi.fn());
    await save();
    const there = [...mondays, at(`${MONDAY} ${start}:00`, { id: 9, employee_id: 12 })];
    service.getResourceReservations = async () => ({ reservations: there });
    // Held rather than awaited, because a timer inside the save can only fire once the clock is
    // moved below.
    const again = save();
    await vi.advanceTimersByTimeAsync(4000);
    await again;
    expect(createReservation).toHaveBeenCalledTimes(calls);
  });

  it('stores only the settings that the user has changed, where they may be changed', async () => {
    const { day, storage } = await open({ provide: selectableTableConfig, useValue: () => gridDefaults });
    expect(day.tableData().ui).toMatchObject({ mode: 'period', compactView: true, showTooltip: true });
    TestBed.inject(GridSettings).toggleSelectionMode('hybrid');
    TestBed.inject(GridSettings).toggleSelectionMode('time');
    await vi.advanceTimersByTimeAsync(300);
    expect(day.tableData().ui).toMatchObject({ mode: 'time', compactView: false });
    // Two toggles within the wait lead to one save, with the last mode. compactView has changed as
    // well, but without a toggle of its own, and is not stored.
    expect(storage.save.mock.calls.map((call) => call[2])).toEqual([{ showTooltip: true, selectionMode: 'time' }]);
  });
});
