/*
 * Loads what the two booking pages need before they open: one for parents, and for staff with a
 * child of their own, the other for staff who book for a learner. Each load reads the event once
 * and gives a Booking both that first reply and the read function, so it can read again in the
 * same way. The first load fails when there is nothing to book.
 */
import { markTold } from '../../core/faults/faults';
import { PagePart } from '../../core/routing/page-state';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { pageLoad } from '../../screens/services/page-loads';
import { NotificationService } from '../../ui/notifications/notification-service';
import { Id } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { Booking } from './booking';
import { Booker } from './booking-requests';
import { LearnerBooking } from './learner-booking';
import { ParentBooking } from './parent-booking';

const ownBooking = pageLoad('eventPrepService', async ({ get, params, transition }) => {
  const service = get(ParentsEveningService);
  const event_id = parseInt(params['event_id'], 10);
  const isStaff = get(RoleFlagsService).isEmployee;
  // A reload brings staff back as staff, for whom there is nothing here.
  if (isStaff && !service.childOfStaff) throw markTold(new Error('Staff book here for a child of their own'));
  // A member of staff books as a parent under their own user id, while a parent's booker carries
  // no id.
  const booker: Booker = isStaff ? { as: 'staffParent', id: get(UserService).user!.id } : { as: 'parent' };
  const read = async (named?: Id | null) => {
    // For staff the own id holds, whoever is named. For a parent the named one is sent, and null
    // becomes undefined; the first read names nobody.
    const parent_id = booker.as === 'staffParent' ? booker.id : (named ?? undefined);
    const reply = await service.fetchWithEmployees({ event_id, parent_id });
    return { ...reply, options: service.getFormattedEventsData(reply, event_id) };
  };
  const model = await read();
  // An empty header means that there is nothing to book, and the load then fails instead of
  // opening an empty page.
  if (model.options.header.length) return new Booking(service, event_id, booker, model, read);
  const text = 'PARENTS_EVENING.NOTHING_TO_BOOK';
  // The warning is given only while this transition is still the active one, so a user who has
  // moved on meanwhile is not disturbed. The error is thrown in either case.
  if (transition.isActive()) void get(NotificationService).showWarningNotification({ text });
  throw markTold(new Error(`Event ${event_id} has nothing to book`));
});

const learnerBooking = pageLoad('model', async ({ get, params }) => {
  const service = get(ParentsEveningService);
  const eventId = parseInt(params['event_id'], 10);
  // Keeps to the event and the student of this page load, so later reads concern the same learner.
  const read = () => service.handleTeacherLearnerState(eventId, params['studentId']);
  return new Booking(service, eventId, { as: 'staff' }, await read(), read);
});

export const parentBookingPage: PagePart = { component: ParentBooking, resolve: [ownBooking] };

export const learnerBookingPage: PagePart = { component: LearnerBooking, resolve: [learnerBooking] };
