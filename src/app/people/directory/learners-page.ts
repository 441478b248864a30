import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { forgetLearners } from '../services/leave-learners';
import { StudentsService } from '../services/students-service';
import { Learners } from './learners/learners';

export const learnersPage: PagePart = {
  component: Learners,
  resolve: [pageLoad('studentsPrepService', ({ get }) => get(StudentsService).getStudents())],
  onExit: forgetLearners,
};
