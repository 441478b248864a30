import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { loadTeachers } from '../../people/services/load-employees';
import { TeachersService } from '../../people/services/teachers-service';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { EventsForms } from './events-forms';
import { FormsService } from './forms-service';
import { FamilyForms } from './lists/family-forms';
import { FormList, shownColleague, staffQuery } from './lists/form-list';
import { StaffForms } from './lists/staff-forms';

export const formsPage: PagePart = {
  component: EventsForms,
  onExit: (transition) => {
    // The pick of a colleague enters the page again.
    if (transition.to().name?.startsWith('forms.')) return;
    const service = transition.injector().get<TeachersService>(TeachersService);
    const { selectedTeacher } = service;
    service.selectedTeacher = null;
    whenGivenUp(transition, () => (service.selectedTeacher = selectedTeacher));
  },
};

export const staffPage: PagePart = {
  component: StaffForms,
  resolve: [
    pageLoad('list', ({ get, params }) => {
      const colleague = shownColleague(get(TeachersService), get(UserService));
      return FormList.load(get(FormsService), staffQuery(params['page'], colleague?.id));
    }),
    sideLoad('teachers', async ({ get }) => {
      if (get(PermissionService).hasCapability('forms.switchteacher')) await loadTeachers(get(TeachersService));
    }),
  ],
};

export const familyPage: PagePart = {
  component: FamilyForms,
  resolve: [
    pageLoad('list', ({ get }) =>
      FormList.load(get(FormsService), { for: get(RoleFlagsService).isLearner ? 'learner' : 'parent' }),
    ),
  ],
};
