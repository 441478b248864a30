import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ParentsEveningCall } from './parents-evening-call';

export const callPage: PagePart = {
  views: { '$default@': { component: ParentsEveningCall } },
  resolve: [
    pageLoad('eventPrepService', async ({ get, params }) => {
      const service = get(ParentsEveningService);
      const eventId = parseInt(params['event_id'], 10);
      await service.getParentEventAppointments(eventId);
      return { ...service.appointments, eventId };
    }),
  ],
  onExit: (transition) => {
    transition.injector().get<ParentsEveningService>(ParentsEveningService).appointments = null;
  },
};
