import { joinName } from '../../core/utilities/join-name';
import { BookingEntries } from './booking-requests';

/** What the two forms that book have in common. */
export abstract class SlotForm {
  protected readonly entries: BookingEntries = {};
  protected readonly joinName = joinName;
}
