import { BehaviourDataService } from '../../../behaviour/services/behaviour-data-service';
import { RecordDialog } from '../../../behaviour/shared/record-dialog';
import { whenGivenUp } from '../../../core/routing/last-move-wins';
import { PagePart } from '../../../core/routing/page-state';
import { PermissionService } from '../../../core/session/permission-service';
import { sameId } from '../../../core/utilities/same-id';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { LoadContext, pageLoad, sideLoad } from '../../../screens/services/page-loads';
import { ClubsService } from '../../services/clubs-service';
import { ClubRegister, FClubRegister, offeredRecords } from './f-club-register';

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

export const registerPage: PagePart = {
  component: FClubRegister,
  resolve: [
    pageLoad('register', loadRegister),
    sideLoad('recordLists', async ({ get }) => {
      if (offeredRecords(get(PermissionService)).length) await get(RecordDialog).loadLists();
    }),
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
