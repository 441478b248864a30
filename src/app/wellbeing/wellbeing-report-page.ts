import { RequestService } from '../core/request/request-service';
import { PagePart } from '../core/routing/page-state';
import { RoleFlagsService } from '../core/session/role-flags-service';
import { UserService } from '../core/session/user-service';
import { pageLoad } from '../screens/services/page-loads';
import { StudentWellbeingReport } from './student-wellbeing-report/student-wellbeing-report';

export const wellbeingReportPage: PagePart = {
  views: { studentPage: { component: StudentWellbeingReport } },
  resolve: [
    pageLoad(
      'wellbeingReportUrl',
      async ({ get, params }) => {
        const { user } = get(UserService);
        // Another family's child is asked for by nobody.
        if (!user?.activeChild && !get(RoleFlagsService).isEmployee) return '';
        const learner = { student_id: Number(params['studentId']) };
        return (await get(RequestService).getData<{ url?: string }>('learners', 'wellbeingReportUrl', learner)).url;
      },
      { otherwise: '' },
    ),
  ],
};
