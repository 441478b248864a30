import { BehaviourDataService } from '../../../behaviour/services/behaviour-data-service';
import { DetentionsService } from '../../../behaviour/services/detentions-service';
import { RequestService } from '../../../core/request/request-service';
import { whenGivenUp } from '../../../core/routing/last-move-wins';
import { PagePart } from '../../../core/routing/page-state';
import { sameId } from '../../../core/utilities/same-id';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { LoadContext, pageLoad } from '../../../screens/services/page-loads';
import { ClubsService } from '../../services/clubs-service';
import { ClubRegister, FClubRegister } from './f-club-register';

async function loadRegister({ get, params: { clubId, sessionId } }: LoadContext): Promise<ClubRegister> {
  const clubsService = get(ClubsService);
  const [{ attendance, tags_autohide }, { club }] = await Promise.all([
    clubsService.getClubSessionAttendance(sessionId),
    clubsService.getClub({ club_id: clubId }),
    get(StudentsService).getStudents(),
  ]);
  return {
    club,
    sessionId,
    session: club.sessions?.find(({ id }) => sameId(id, sessionId)),
    tagsAutohide: !!tags_autohide,
    learners: await clubsService.handleLearners(club.learners, attendance),
  };
}

/** Beside the register, it loads what a record of behaviour needs. */
export const registerPage: PagePart = {
  component: FClubRegister,
  resolve: [
    pageLoad('register', loadRegister),
    pageLoad('teachersPrepService', async ({ get }) => {
      const service = get(TeachersService);
      if (!service.teachers?.length) service.teachers = await service.getEmployeesWithFullNameFromDb();
    }),
    pageLoad('behaviourPrepService', ({ get }) => get(BehaviourDataService).getBehaviourAchievementLookupsFromDb()),
    pageLoad(
      'detentionSessions',
      ({ get }) =>
        get(DetentionsService).sessions ??
        get(DetentionsService).fetchSessions({ from_date: get(RequestService).getDateToRequest() }),
      { onFailure: 'stay' },
    ),
  ],
  onExit: (move) => {
    const behaviourDataService = move.injector().get<BehaviourDataService>(BehaviourDataService);
    const teachersService = move.injector().get<TeachersService>(TeachersService);
    const [{ behaviourAchievementLookups }, { teachers }] = [behaviourDataService, teachersService];
    whenGivenUp(move, () => {
      behaviourDataService.behaviourAchievementLookups = behaviourAchievementLookups;
      teachersService.teachers = teachers;
    });
    behaviourDataService.resetBehaviourAchievementLookups();
    teachersService.teachers = null;
  },
};
