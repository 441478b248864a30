/*
 * Ties the attendance routes to their component and starts the load for the list. The result isn't
 * handed over by the resolve but kept in `AttendanceService`, where the component reads it.
 */
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { UserService } from '../../core/session/user-service';
import { pageLoad } from '../../screens/services/page-loads';
import { Attendance } from './attendance';
import { AttendanceService } from './attendance-service';

export const attendancePage: PagePart = { component: Attendance };

export const studentAttendancePage: PagePart = { views: { studentPage: { component: Attendance } } };

export const listPage: PagePart = {
  resolve: [
    pageLoad('attendancePrepService', ({ get, params, transition }) => {
      const service = get(AttendanceService);
      whenGivenUp(transition, () => service.loading.keepTab());
      // The `!` need a user with a shown learner by the time this runs.
      return service.getAttendanceDataFromDB(get(UserService).user!.shownLearner!.id, params['page']);
    }),
  ],
};
