/*
 * Checks which parent the booking and cancelling requests name for each kind of booker, in the
 * wide and the narrow form, and what becomes of an emptied note.
 */
import { BookingCell } from '../services/booking-grid';
import { Booker, narrowBooking, narrowCancellation, wideBooking, wideCancellation } from './booking-requests';

/**
 * Builds just the fields that these requests need, hence the cast. Here parent_id stands for
 * whoever already holds the slot.
 */
const cellOf = (parentIds: string[], parent_id?: string) =>
  ({
    event_id: 7,
    learner_id: 1,
    teacher_id: 9,
    slot_id: 3,
    parent_id,
    parents: parentIds.map((id) => ({ id })),
  }) as BookingCell;

const none = undefined;

// The last column follows the order of the four requests. For staff with one parent to choose
// from, the wide form names nobody while the narrow form takes 'a'; with no parent at all the
// narrow form gives null.
it.each<[string, Booker, string[], string | undefined, unknown[]]>([
  // Booking wide and narrow, then cancelling wide and narrow what "holder" has booked.
  ['a parent', { as: 'parent' }, [], none, [none, none, none, 'holder']],
  ['a parent who is staff', { as: 'staffParent', id: 'me' }, [], none, ['me', none, none, 'holder']],
  ['staff, of two parents', { as: 'staff' }, ['a', 'b'], 'b', ['b', 'b', 'holder', 'holder']],
  ['staff, of one parent', { as: 'staff' }, ['a'], none, [none, 'a', 'holder', 'holder']],
  ['staff, of none', { as: 'staff' }, [], none, [none, null, 'holder', 'holder']],
])('names the parent for %s', (_, booker, parents, parentId, named) => {
  // The cells to be booked carry 'stale', which no row expects: a booking must not take its parent
  // from the cell. A cancellation may, and there the cell says 'holder'.
  const requests = [
    wideBooking(booker, cellOf(parents, 'stale'), { parentId }),
    narrowBooking(booker, cellOf(parents, 'stale'), 4, { parentId }),
    wideCancellation(booker, cellOf(parents, 'holder')),
    narrowCancellation(cellOf(parents, 'holder')),
  ];
  // A request without the key also reads as undefined here, so none covers both; null is still
  // told apart from it.
  expect(requests.map(({ parent_id }) => parent_id)).toEqual(named);
});

// An empty string is kept in the wide form, while the narrow form must leave the key out
// altogether.
it('sends a note that was typed and cleared from the wide form only', () => {
  expect(wideBooking({ as: 'parent' }, cellOf([]), { note: '' }).notes_to_teacher).toBe('');
  expect(narrowBooking({ as: 'parent' }, cellOf([]), 4, { note: '' })).not.toHaveProperty('notes_to_teacher');
});
