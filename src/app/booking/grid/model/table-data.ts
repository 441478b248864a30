import { Dayjs } from 'dayjs';
import { Reservation, Resource } from '../../services/booking-records';
import { SelectionMode, StaticTableCfg } from '../config/static-table-cfg';

/** The bookable part of the day. */
export interface TimeRange {
  fromTime: string;
  untilTime: string;
  fromMin: number;
  untilMin: number;
  availableMinutes: number;
}

export type TableConfig = StaticTableCfg & TimeRange;

/** A stretch of a row, in pixels from the grid's left edge. */
export interface Stretch {
  left: number;
  width: number;
}

export interface Box extends Stretch {
  top: number;
  height: number;
}

export interface HeaderCell extends Stretch {
  kind: 'time' | 'period' | 'gap';
  name: string;
  height: number;
  id?: 'full-width-header-gap' | 'full-width-body-gap';
  isOdd?: boolean;
  isPeriodRange?: boolean;
}

/** A model serves every day with the same hours and periods: of `from` and `until` only the time of day counts. */
export interface TableCell extends HeaderCell {
  bookable: boolean;
  from: Dayjs;
  until: Dayjs;
  isHourEnd?: boolean;
}

export interface TableModel {
  /** Of one resource's row; every row has the same. */
  cells: TableCell[];
  periodHeaders: HeaderCell[];
  hourHeaders: HeaderCell[];
  mode: SelectionMode;
}

export interface PlacedReservation extends Reservation, Stretch {
  height: number;
  uiid: string;
  reservationDuration: number;
  userName: string;
  isOwner: boolean;
  canDelete: boolean;
  canMove: boolean;
  /** Another booking has the same room at the same time. */
  isClash: boolean;
}

export interface ResourceRow extends Resource {
  canEdit: boolean;
  reservations: PlacedReservation[];
}

export interface TableSettings {
  mode: SelectionMode;
  compactView: boolean;
  showTooltip: boolean;
  apiDate: string;
}

/** All that the grid draws. It is drawn again only when it is handed another one. */
export interface TableData {
  config: TableConfig;
  model: TableModel | undefined;
  resources: ResourceRow[];
  timeRange: TimeRange;
  ui: TableSettings;
}
