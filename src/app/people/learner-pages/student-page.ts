import { PagePart } from '../../core/routing/page-state';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { StudentArrival } from './student-arrival';
import { Student } from './student/student';

export const studentPage: PagePart = {
  component: Student,
  resolve: [
    pageLoad('singleStudentPrepService', ({ get, transition }) => get(StudentArrival).prepareStudent(transition)),
    sideLoad('singleStudentPhotoPrepService', async ({ get, transition }) =>
      get(StudentArrival).prepareLogo(await transition.injector().getAsync('singleStudentPrepService')),
    ),
  ],
};
