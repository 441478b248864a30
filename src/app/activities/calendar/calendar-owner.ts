import { paramOf } from '../../core/session/person-ref';
import { UserService } from '../../core/session/user-service';
import { CalendarOwner } from '../calendar-month/calendar-entries';

/** Names the person being looked at to the server. */
export function calendarOwner({ user }: UserService): CalendarOwner {
  return user ? paramOf(user.shownPerson) : {};
}
