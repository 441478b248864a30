import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { forgetLearners } from '../../people/services/leave-learners';
import { StudentsService } from '../../people/services/students-service';
import { TeachersService } from '../../people/services/teachers-service';
import { sideLoad } from '../../screens/services/page-loads';
import { ClubsService } from '../services/clubs-service';
import { Clubs } from './clubs';
import { ClubsList, clubsPrepService } from './list/clubs-list';

export const clubsPage: PagePart = {
  component: Clubs,
  // What other features use too is emptied before the next page loads its own, and returns if that never opens.
  onExit: (move) => {
    const injector = move.injector();
    const clubsService = injector.get<ClubsService>(ClubsService);
    const teachersService = injector.get<TeachersService>(TeachersService);
    const [{ clubs }, { employees }] = [clubsService, teachersService];
    whenGivenUp(move, () => {
      clubsService.clubs = clubs;
      teachersService.employees = employees;
    });
    clubsService.clubs = [];
    forgetLearners(move);
    teachersService.employees = null;
  },
};

/** Here the directory stays, for the header's learner switch offers it. */
export const learnerClubsPage: PagePart = { views: { studentPage: { component: Clubs } } };

export const listPage: PagePart = { component: ClubsList, resolve: [clubsPrepService] };

export const staffListPage: PagePart = {
  component: ClubsList,
  resolve: [clubsPrepService, sideLoad('studentsPrepService', ({ get }) => get(StudentsService).getStudents())],
};
