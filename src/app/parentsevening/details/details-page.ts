import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { loadEmployees } from '../../people/services/load-employees';
import { TeachersService } from '../../people/services/teachers-service';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { ParentsEveningService } from '../services/parents-evening-service';
import { BEventDetails } from './b-event-details';

/** An event's details, among the parents' evenings and on a learner's pages alike. */
export const detailsPage: PagePart = {
  component: BEventDetails,
  resolve: [
    pageLoad('eventDetailsPrepService', async ({ get, params }) => {
      const service = get(ParentsEveningService);
      const [details, employees] = await Promise.all([
        service.getEventDetails({ event_id: params['event_id'] }),
        loadEmployees(get(TeachersService)),
      ]);
      service.prepTeachers(employees);
      return details;
    }),
    sideLoad('studentsPrepService', ({ get }) => get(StudentsService).getStudents()),
  ],
  onExit: (transition) => {
    const service = transition.injector().get<ParentsEveningService>(ParentsEveningService);
    const { eventDetails } = service;
    service.clearEventDetails();
    service.clearTeachersEvents();
    whenGivenUp(transition, () => {
      service.clearEventDetails();
      service.eventDetails = eventDetails;
    });
  },
};
