/*
 * Describes the call's page to the router: resolving first settles whose side the user is on, then
 * loads the event's appointments and passes them on with the event's id.
 */
import { PagePart } from '../../core/routing/page-state';
import { isChildRemembered } from '../../core/session/user-models';
import { UserService } from '../../core/session/user-service';
import { pageLoad } from '../../screens/services/page-loads';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ParentsEveningCall } from './parents-evening-call';

/** Staff start a window in their own view. Those who have opened it from a child's pages are in the call as parents. */
function keepParentsSide(userService: UserService): void {
  const child = userService.user?.children?.[0];
  // A child that is active already stays; otherwise the first one is taken, if the choice is
  // remembered.
  if (child && !userService.user!.activeChild && isChildRemembered()) userService.activeChild = child;
}

export const callPage: PagePart = {
  views: { '$default@': { component: ParentsEveningCall } },
  resolve: [
    pageLoad('eventPrepService', async ({ get, params }) => {
      keepParentsSide(get(UserService));
      const service = get(ParentsEveningService);
      const eventId = parseInt(params['event_id'], 10);
      await service.getParentEventAppointments(eventId);
      return { ...service.appointments, eventId };
    }),
  ],
  onExit: (transition) => {
    // The resolved data is a copy made by spreading, so this reset does not empty it.
    transition.injector().get<ParentsEveningService>(ParentsEveningService).appointments = null;
  },
};
