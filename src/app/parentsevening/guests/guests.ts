import { sameId } from '../../core/utilities/same-id';
import { Id } from '../services/evening-records';

/** Somebody who belongs to a learner of the event. */
export interface GuestContact {
  id: Id;
  name: string;
}

/** Parents are not their own guests; one who is that already can still be seen, and removed. */
export function getPossibleGuests(contacts: GuestContact[], parentId: Id, guest: GuestContact | null): GuestContact[] {
  return contacts.filter(({ id }) => !sameId(id, parentId) || sameId(id, guest?.id));
}

/** The first of more than two words is taken for a title. */
export function generateFirstLetterAvatar(name: string): string {
  const words = name.split(' ').filter(Boolean);
  return (words.length > 2 ? words.slice(1) : words).map(([letter]) => letter.toUpperCase()).join('');
}
