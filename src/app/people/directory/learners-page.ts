import { PagePart } from '../../core/routing/page-state';
import { pageLoad } from '../../screens/services/page-loads';
import { StudentsService } from '../services/students-service';
import { Learners } from './learners/learners';

/** What is known already is shown. */
async function listLearners(studentsService: StudentsService): Promise<void> {
  const { students } = studentsService.students;
  studentsService.filteredStudents = students.length ? students : await studentsService.getStudents();
}

export const learnersPage: PagePart = {
  component: Learners,
  resolve: [
    pageLoad('studentsPrepService', ({ get }) => listLearners(get(StudentsService))),
    pageLoad('userDefinedGroupsPrepService', ({ get }) => get(StudentsService).loadUserDefinedGroups()),
  ],
  // The next page loads whom it needs, after this.
  onExit: (transition) => transition.injector().get<StudentsService>(StudentsService).clearLearners(),
};
