import { inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { PagePart } from '../../core/routing/page-state';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { loadTeachers } from '../../people/services/load-employees';
import { EmployeeRecord, TeachersService } from '../../people/services/teachers-service';
import { pageLoad, sideLoad } from '../../screens/services/page-loads';
import { whenLeft } from '../../screens/services/when-left';
import { Timetable } from './timetable';
import { TimetableService } from './timetable-service';

const timetable = pageLoad('timetablePrepService', ({ get }) => get(TimetableService).loadShownPerson());

const colleagues = sideLoad('teachersPrepService', async ({ get }) => {
  if (get(RoleFlagsService).isEmployee) await loadTeachers(get(TeachersService));
});

function onExit(transition: Transition): void {
  // At once: the next page would load for the colleague who was picked here.
  transition.injector().get<TeachersService>(TeachersService).selectedTeacher = null;
  whenLeft('timetable', TimetableService)(transition);
}

export const timetablePage: PagePart = { component: Timetable, onExit };

export const listPage: PagePart = {
  resolve: [timetable, colleagues],
  header: {
    teacherSwitch: {
      isWithoutUser: true,
      onPick: (teacher) => inject(TimetableService).updateListOfTeachers(teacher as EmployeeRecord),
    },
  },
};

export const studentTimetablePage: PagePart = { views: { studentPage: { component: Timetable } }, onExit };

export const studentListPage: PagePart = { resolve: [timetable] };
