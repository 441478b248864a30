import { PagePart } from '../../core/routing/page-state';
import { PageLoads } from '../../screens/services/page-loads';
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
    {
      token: 'studentsPrepService',
      deps: [StudentsService, PageLoads],
      resolveFn: (studentsService: StudentsService, pageLoads: PageLoads) =>
        pageLoads.orHome(() => listLearners(studentsService)),
    },
    {
      token: 'userDefinedGroupsPrepService',
      deps: [StudentsService, PageLoads],
      resolveFn: (studentsService: StudentsService, pageLoads: PageLoads) =>
        pageLoads.orHome(() => studentsService.loadUserDefinedGroups()),
    },
  ],
  // The next page loads whom it needs, after this.
  onExit: (transition) => transition.injector().get<StudentsService>(StudentsService).clearLearners(),
};
