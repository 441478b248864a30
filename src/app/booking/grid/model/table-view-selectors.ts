/*
 * Puts together all that the grid draws, in memoized steps that each remember their last arguments
 * and result. Arguments are compared by identity, so a list changed in place would bring back the
 * old table. A new table object makes the grid draw again and drop its selection.
 */
import { lruMemoize } from '@reduxjs/toolkit';
import { EmployeeRecord } from '../../../people/services/teachers-service';
import { BookingPeriod, Reservation, Resource } from '../../services/booking-records';
import { STBL_MODE_KEYS, SelectionMode, StaticTableCfg } from '../config/static-table-cfg';
import { TableBuilderService } from './table-builder-service';
import { TableData, TimeRange } from './table-data';

/** For one grid. `computeTableData` gives the very same table for as long as it is given the same values. */
export function makeSelectors(builder: TableBuilderService) {
  // `rowsOf` gets this object as an argument, so a fresh copy on each call would rebuild the rows
  // even when only the tooltip setting has changed.
  const configOf = lruMemoize((layout: StaticTableCfg, timeRange: TimeRange) => ({ ...layout, ...timeRange }));
  const dayOf = lruMemoize((periods: BookingPeriod[], apiDate: string, headerWithGaps: boolean) => ({
    periods,
    apiDate,
    headerWithGaps,
  }));
  const rowsOf = lruMemoize(builder.buildReservationsForResources.bind(builder));

  const computeTableData = lruMemoize(
    (
      resources: Resource[],
      reservations: Reservation[],
      periods: BookingPeriod[],
      timeRange: TimeRange,
      layout: StaticTableCfg,
      mode: SelectionMode,
      compactView: boolean,
      showTooltip: boolean,
      apiDate: string,
      staff: EmployeeRecord[],
    ): TableData => {
      const config = configOf(layout, timeRange);
      // Gaps go only when period mode and the compact view come together; switching between time
      // and hybrid keeps the same day, and with it the rows.
      const day = dayOf(periods, apiDate, !(mode === STBL_MODE_KEYS.PERIOD && compactView));
      return {
        config,
        model: builder.buildTableModel(config, mode, day),
        resources: rowsOf(resources, reservations, config, day, staff),
        timeRange,
        ui: { mode, compactView, showTooltip, apiDate },
      };
    },
  );
  return { computeTableData };
}
