import { PagePart } from '../../core/routing/page-state';
import { MenuService } from '../../screens/services/menu-service';
import { StudentsService } from '../services/students-service';
import { Learners } from './learners/learners';

/** What is known already is shown; without the lists there is nothing to look anybody up in. */
async function prepare(load: () => Promise<unknown>, menuService: MenuService): Promise<void> {
  try {
    await load();
  } catch {
    menuService.goHome();
  }
}

async function listLearners(studentsService: StudentsService): Promise<void> {
  const { students } = studentsService.students;
  studentsService.filteredStudents = students.length ? students : await studentsService.getStudents();
}

export const learnersPage: PagePart = {
  component: Learners,
  resolve: [
    {
      token: 'studentsPrepService',
      deps: [StudentsService, MenuService],
      resolveFn: (studentsService: StudentsService, menuService: MenuService) =>
        prepare(() => listLearners(studentsService), menuService),
    },
    {
      token: 'userDefinedGroupsPrepService',
      deps: [StudentsService, MenuService],
      resolveFn: (studentsService: StudentsService, menuService: MenuService) =>
        prepare(() => studentsService.loadUserDefinedGroups(), menuService),
    },
  ],
  // The next page loads whom it needs, after this.
  onExit: (transition) => transition.injector().get<StudentsService>(StudentsService).clearLearners(),
};
