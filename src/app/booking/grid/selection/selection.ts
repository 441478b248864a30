/*
 * Turns a pressed target and the box drawn for it into what the tooltip says and what the booking
 * form is opened with. Both take their times from rangeOf, which reads them from the box's pixels
 * and the day on show. A reservation has no range here, so it gets a tooltip but no payload.
 */
import { GridConfig } from '../config/grid-config';
import { Box, PlacedReservation, ResourceRow, TableCell, TableData } from '../model/table-data';
import { formatTimeRange, toDateTime } from '../model/time-helpers';
import { SelectionPayload } from '../table-action';
import { TooltipContent } from '../view/stbl-tooltip';
import { getNeighbours, getSelectedRange } from './selection-geometry';

/** What is selected, and the element that was pressed for it. */
export type ActiveTarget = { element: HTMLElement; resource: ResourceRow } & (
  | { kind: 'time' | 'period'; cell: TableCell }
  | { kind: 'reservation'; reservation: PlacedReservation }
);

function rangeOf(target: ActiveTarget, box: Box, { model, config, ui }: TableData) {
  if (target.kind === 'reservation') return null;
  // A period is measured against its own cell alone, free time against all cells of the model. At
  // two pixels a minute, a box from 400 to 440 in a period from 360 to 480 that lasts from 11:00
  // to 12:00 gives 11:20 to 11:40.
  return getSelectedRange(target.kind === 'period' ? [target.cell] : (model?.cells ?? []), box, config, ui.apiDate);
}

export function tooltipContent(target: ActiveTarget, box: Box, data: TableData, config: GridConfig): TooltipContent {
  const title = config.strings.tooltip[target.kind];
  if (target.kind === 'reservation') {
    const { information, employees, userName, canMove, canDelete, isClash } = target.reservation;
    // A clash replaces the configured title with a fixed translation key.
    const heading = isClash ? 'RESERVATION_GRID.SELECTED_CLASH' : title;
    return { title: heading, text: information ?? '', details: employees || userName, canMove, canDelete };
  }
  if (target.kind === 'period') return { title, text: target.cell.name, canReserve: target.cell.bookable };
  const range = rangeOf(target, box, data);
  // The range is null where the box covers no cell, and both times are then passed as undefined.
  return { title, text: formatTimeRange(range?.from, range?.until, config.strings.timeFormat), canReserve: true };
}

/** What the form is opened with: the selected time, and how far it is free on both sides. */
export function selectionPayload(
  target: ActiveTarget,
  box: Box,
  data: TableData,
  config: GridConfig,
): SelectionPayload | null {
  const { from, until } = rangeOf(target, box, data) ?? {};
  if (target.kind === 'reservation' || !from || !until) return null;
  const { kind, resource } = target;
  const isFixedTimeRange = kind === 'period' && !config.interactions.period.allowChangeTimeRange;
  // A booking that the box overlaps is on neither side, so it sets no limit.
  const { before, after } = getNeighbours(resource.reservations, box);
  // For a fixed range this gives null, and minTime and maxTime fall back to the selected times,
  // which leaves the form no room to move.
  const limit = (time: unknown) => (isFixedTimeRange ? null : toDateTime(time, data.ui.apiDate));
  return {
    from,
    until,
    resource,
    minTime: limit(before?.end_time ?? data.config.fromTime) ?? from,
    maxTime: limit(after?.start_time ?? data.config.untilTime) ?? until,
    isFixedTimeRange,
  };
}
