import { inject } from '@angular/core';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { PermissionService } from '../../core/session/permission-service';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { loadEmployees } from '../../people/services/load-employees';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { whenLeft } from '../../screens/services/when-left';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownTeacher } from './shown-teacher';
import { TeacherEvent } from './teacher-event';

const SWITCH = 'parentevent.switchteacher';

export const teacherPage: PagePart = {
  component: TeacherEvent,
  resolve: [
    pageLoad('eventPrepService', async ({ get, params }) => {
      // A colleague who was picked on another page is not meant.
      get(TeachersService).selectedTeacher = null;
      const list = get(ShownTeacher).listOf(parseInt(params['event_id'], 10));
      await list.load();
      return list;
    }),
    sideLoad('teachersPrepService', async ({ get }) => {
      if (get(PermissionService).hasCapability(SWITCH)) await loadEmployees(get(TeachersService));
    }),
  ],
  header: {
    teacherSwitch: {
      capability: SWITCH,
      onPick: (teacher) => inject(ShownTeacher).pick(teacher as EmployeeRecord),
    },
  },
  onExit: (transition) => {
    const teachersService = transition.injector().get<TeachersService>(TeachersService);
    const { selectedTeacher } = teachersService;
    teachersService.selectedTeacher = null;
    whenGivenUp(transition, () => (teachersService.selectedTeacher = selectedTeacher));
    transition.injector().get<ParentsEveningService>(ParentsEveningService).clearTeachersEvents();
    whenLeft('teacherEvent', ShownTeacher)(transition);
  },
};
