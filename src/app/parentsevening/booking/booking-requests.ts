import { BookingCell, BookingGrid } from '../services/booking-grid';
import { CancellationRequest, Id, SlotBookingRequest } from '../services/evening-records';

/** Who books: parents for themselves, staff for a child of their own, or staff on a learner's pages. */
export type Booker = { as: 'parent' } | { as: 'staffParent'; id: Id } | { as: 'staff' };

/** What was put into a booking form. */
export interface BookingEntries {
  parentId?: Id | null;
  /** Absent until something is typed. */
  note?: string;
}

/** What the forms ask of their page; both reject when the school refuses. */
export interface BookingDesk {
  booker: Booker;
  /** As it was read last. */
  grid: BookingGrid;
  book: (request: SlotBookingRequest) => Promise<void>;
  unbook: (request: CancellationRequest, slotId: Id) => Promise<void>;
}

export function wideBooking(booker: Booker, cell: BookingCell, { parentId, note }: BookingEntries): SlotBookingRequest {
  const { event_id, learner_id, teacher_id, slot_id } = cell;
  const parent_id = (booker.as === 'staffParent' ? booker.id : parentId) ?? undefined;
  return { event_id, learner_id, teacher_id, slot_id, notes_to_teacher: note, parent_id };
}

export function wideCancellation(booker: Booker, cell: BookingCell): CancellationRequest {
  const { event_id, learner_id, teacher_id, parent_id } = cell;
  return { event_id, learner_id, teacher_id, ...(booker.as === 'staff' && { parent_id }) };
}

export function narrowBooking(
  booker: Booker,
  { event_id, learner_id, teacher_id, parents }: BookingCell,
  slot_id: Id,
  { parentId, note }: BookingEntries,
): SlotBookingRequest {
  return {
    event_id: String(event_id),
    learner_id,
    teacher_id,
    slot_id,
    ...(note ? { notes_to_teacher: note } : {}),
    ...(booker.as === 'staff' && { parent_id: parents.length === 1 ? parents[0].id : (parentId ?? null) }),
  };
}

export function narrowCancellation({ event_id, learner_id, teacher_id, parent_id }: BookingCell): CancellationRequest {
  return { event_id: String(event_id), learner_id, teacher_id, ...(parent_id ? { parent_id } : {}) };
}
