import { PagePart } from '../../core/routing/page-state';
import { StudentsService } from '../../people/services/students-service';
import { TeachersService } from '../../people/services/teachers-service';
import { LoadContext, sideLoad } from '../../screens/services/page-loads';
import { ParentsEveningService } from '../services/parents-evening-service';
import { EventsSheet, eventsLoad } from './events-sheet';

const forAdministrators = (token: string, load: (context: LoadContext) => unknown) =>
  sideLoad(token, (context) => (context.get(ParentsEveningService).isAdmin ? load(context) : null));

/** Beside the list it loads the people from whom the creation form picks. */
export const eventsPage: PagePart = {
  component: EventsSheet,
  resolve: [
    eventsLoad,
    forAdministrators('studentsPrepService', ({ get }) => get(StudentsService).getStudents()),
    forAdministrators('teachersPrepService', async ({ get }) => {
      const teachersService = get(TeachersService);
      teachersService.employees = await teachersService.fetchEmployeesWithPhoto();
    }),
  ],
};

export const studentEventsPage: PagePart = { component: EventsSheet, resolve: [eventsLoad] };
