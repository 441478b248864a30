import { Dayjs } from 'dayjs';
import { PlacedReservation, ResourceRow } from './model/table-data';

/** A time that somebody wants to reserve, and the free time around it. */
export interface SelectionPayload {
  from: Dayjs;
  until: Dayjs;
  resource: ResourceRow;
  minTime: Dayjs;
  maxTime: Dayjs;
  isFixedTimeRange: boolean;
  /** Ends the selection, where one still stands. */
  onSuccessCallback?: () => void;
}

/** What the grid asks of its host. It never calls the server, and changes no record. */
export type GridAction =
  | { type: 'createReservation'; payload: SelectionPayload }
  | { type: 'deleteReservation'; payload: { reservation: PlacedReservation; onDeleteSuccess: () => void } }
  | { type: 'moveReservation'; payload: { reservation: PlacedReservation; onMoveSuccess: () => void } }
  | { type: 'editResource' | 'showResourceInfo'; payload: ResourceRow };
