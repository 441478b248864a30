import { Injector, inject } from '@angular/core';
import { reportFault } from '../core/faults/faults';
import { loadSurely } from '../core/faults/load-surely';
import { Feature } from '../core/feature';
import { RoleFlagsService } from '../core/session/role-flags-service';
import { BaseUser } from '../core/session/user-models';
import { UserService } from '../core/session/user-service';
import { NotificationService } from '../ui/notifications/notification-service';
import { learnersState } from './directory/learners-state';
import { learnerStates } from './learner-pages/learner-states';
import { profilesStates } from './profiles/profiles-states';

/** Who is at the school. */
export const peopleFeature: Feature = {
  modals: () => import('./people-modals').then((file) => file.peopleModals),
  states: [learnersState, ...learnerStates, ...profilesStates],
  userMenu: [
    {
      label: 'GROUP.MANAGE_GROUPS',
      isShown: () => inject(RoleFlagsService).isEmployee,
      dialog: 'modal-manage-groups',
      title: 'GROUP.GROUPS',
    },
  ],
  onUser: (user) => {
    const notificationService = inject(NotificationService);
    import('./learner-pages/kept-problem').then(
      ({ tellKeptProblem }) => tellKeptProblem(notificationService),
      reportFault,
    );
    prepareDirectories(user, inject(Injector)).catch(reportFault);
  },
};

/** Offers the school's years, classes and groups as filters; the services load now, not with the first page. */
async function prepareDirectories(user: BaseUser, injector: Injector): Promise<void> {
  const isEmployee = injector.get(RoleFlagsService).isEmployee;
  const [{ StudentsService }, { AdmissionsService }, groupsModule] = await Promise.all([
    loadSurely(() => import('./services/students-service')),
    loadSurely(() => import('./services/admissions-service')),
    isEmployee ? loadSurely(() => import('./services/groups-service')) : null,
  ]);
  // Signed out meanwhile: the lists would meet the next user.
  if (injector.get(UserService).user !== user) return;

  const studentsService = injector.get(StudentsService);
  studentsService.setFilterData(user.establishment);
  injector.get(AdmissionsService).setFilterData(user.establishment);
  if (!groupsModule) return;

  const groupsService = injector.get(groupsModule.GroupsService);
  // After a failure, the searches that filter by them ask again.
  groupsService.getGroupsDataFromDb().catch(reportFault);
  studentsService.setToTopEmployeeClass(user.establishment);
  groupsService.getEmployeeGroupsDataFromDb().catch(reportFault);
}
