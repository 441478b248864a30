import { PlacedReservation, ResourceRow, TableCell } from '../model/table-data';

/** The record that a drawn element shows. An element that has left the page takes its entry with it. */
export const stblElementIndexService = {
  /** Time slots, periods and gaps alike. */
  cells: new WeakMap<Element, TableCell>(),
  reservations: new WeakMap<Element, PlacedReservation>(),
  /** By row. */
  resources: new WeakMap<Element, ResourceRow>(),
};
