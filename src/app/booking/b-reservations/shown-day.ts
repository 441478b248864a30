import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { lruMemoize } from '@reduxjs/toolkit';
import { TransitionService, UIRouterGlobals } from '@uirouter/core';
import { isMoving } from '../../core/routing/last-move-wins';
import { appStore } from '../../core/store/app-store';
import { searchOf } from '../../core/utilities/search-text';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { selectableTableConfig } from '../grid/config/selectable-table-config';
import { StaticTableCfg } from '../grid/config/static-table-cfg';
import { timeRangeOf } from '../grid/model/day-layout';
import { TableBuilderService } from '../grid/model/table-builder-service';
import { makeSelectors } from '../grid/model/table-view-selectors';
import { BookingPeriod, Reservation } from '../services/booking-records';
import { withStaff } from '../services/with-staff';
import { selectStblData } from '../store/stbl-data';
import {
  ResourceFilter,
  ensureReservationApiDate,
  selectStblApiDate,
  selectStblDate,
  selectStblFilter,
  selectStblUi,
  setFilter,
  setStaticTableCfg,
} from '../store/stbl-ui';
import { DayLoads } from './day-loads';
import { GridSettings } from './grid-settings';

const TYPING_PAUSE_MS = 400;
const NO_PERIODS: BookingPeriod[] = [];

/** Two filters with the same key find the same resources. */
function filterKey({ description, categories }: ResourceFilter): string {
  return `${searchOf(description).toLowerCase()}::${[...categories].sort((one, other) => one - other).join()}`;
}

function isUsable(layout: Partial<StaticTableCfg> | null): boolean {
  const measures = [layout?.timeSlotMinutesDuration, layout?.timeStepDuration, layout?.timeStepWidth];
  return measures.every((measure) => Number.isFinite(measure) && measure! > 0);
}

/** What the Bookings tab shows of the store. It loads again when the day or the filter changes there. */
@Injectable()
export class ShownDay {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _loads = inject(DayLoads);
  private readonly _settings = inject(GridSettings);
  private readonly _builder = inject(TableBuilderService);
  private readonly _selectors = makeSelectors(this._builder);
  private readonly _timeRangeOf = lruMemoize(timeRangeOf);
  private readonly _state = signal(appStore.getState());
  private readonly _loadedDay = signal<string | null>(null);
  /** They name those who hold a booking. */
  private readonly _staff = signal<EmployeeRecord[]>([]);

  /** Times may come without a date, so another day's bookings would pass for this one's. Our own unconfirmed have one. */
  private readonly _ofTheDay = lruMemoize((reservations: Reservation[], isLoaded: boolean) =>
    isLoaded ? reservations : reservations.filter(({ _optimistic }) => _optimistic),
  );

  readonly apiDate = computed(() => selectStblApiDate(this._state()));
  readonly filterDate = computed(() => selectStblDate(this._state()));
  readonly isFiltered = computed(() => {
    const { description, categories } = selectStblFilter(this._state());
    return !!description || categories.length > 0;
  });

  readonly tableData = computed(() => {
    const { resources, reservations, periods, bookable_hours } = selectStblData(this._state());
    const ui = selectStblUi(this._state());
    const { selectionMode, compactView, showTooltip } = this._settings.inForce(ui);
    return this._selectors.computeTableData(
      resources,
      this._ofTheDay(reservations, this._loadedDay() === this.apiDate()),
      periods ?? NO_PERIODS,
      this._timeRangeOf(bookable_hours?.from, bookable_hours?.until),
      ui.staticTableCfg as StaticTableCfg,
      selectionMode,
      compactView,
      showTooltip,
      this.apiDate(),
      this._staff(),
    );
  });

  constructor() {
    ensureReservationApiDate();
    appStore.dispatch(setStaticTableCfg(inject(selectableTableConfig)().staticTableCfg));
    appStore.dispatch(setFilter({ description: '', categories: [] }));
    this._settings.start();
    withStaff(inject(TeachersService), (staff) => this._staff.set(staff));
    this._state.set(appStore.getState());

    // What came during a move is caught up on if the tab is still there afterwards.
    let catchUp: ReturnType<typeof setTimeout> | undefined;
    const afterMove = () => {
      clearTimeout(catchUp);
      catchUp = setTimeout(() => this._follow());
    };
    const transitionService = inject(TransitionService);
    const stops = [
      appStore.subscribe(() => this._follow()),
      transitionService.onSuccess({}, afterMove),
      transitionService.onError({}, afterMove),
    ];
    inject(DestroyRef).onDestroy(() => {
      stops.forEach((stop) => stop());
      clearTimeout(catchUp);
      this._builder.invalidateCache();
    });
    void this._loads.start();
  }

  /** The grid stands still while the page is being left, which empties the day and the filter. */
  private _follow(): void {
    const [old, state] = [this._state(), appStore.getState()];
    const isAway = isMoving(this._globals) || this._globals.current.name !== 'resourcebooking.list';
    if (isAway || !isUsable(selectStblUi(state).staticTableCfg as StaticTableCfg | null)) return;
    this._state.set(state);
    this._loadedDay.set(this._loads.loadedDay);

    // A day that was chosen ahead is read again once it has come.
    const isOtherDay = selectStblApiDate(state) !== selectStblApiDate(old);
    if (isOtherDay || selectStblUi(state).setOn !== selectStblUi(old).setOn) this._loads.schedule('reservations');
    const filter = selectStblFilter(state);
    if (filterKey(filter) !== filterKey(selectStblFilter(old))) {
      this._loads.schedule('resources', filter.description ? TYPING_PAUSE_MS : 0);
    }
  }
}
