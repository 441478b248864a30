import { PagePart } from '../../../core/routing/page-state';
import { StudentsService } from '../../../people/services/students-service';
import { TeachersService } from '../../../people/services/teachers-service';
import { LoadContext, pageLoad } from '../../../screens/services/page-loads';
import { ClubsService } from '../../services/clubs-service';
import { BookableLearners, ClubDraft } from './bookable-learners';
import { editableOf } from './club-model';

async function loadPeople({ get }: LoadContext): Promise<Omit<ClubDraft, 'club'>> {
  const { employees: held } = get(TeachersService);
  const [learners, employees] = await Promise.all([
    get(StudentsService).getStudents(),
    held?.length ? held : get(TeachersService).getEmployeesWithFullNameFromDb(),
  ]);
  return { learners, employees };
}

export const createPage: PagePart = {
  component: BookableLearners,
  resolve: [pageLoad<ClubDraft>('draft', async (context) => ({ ...(await loadPeople(context)), club: null }))],
};

export const updatePage: PagePart = {
  component: BookableLearners,
  resolve: [
    pageLoad<ClubDraft>('draft', async (context) => {
      const club_id: string = context.params['id'];
      const people = await loadPeople(context);
      const { club } = await context.get(ClubsService).getClub({ club_id });
      return { ...people, club: { ...editableOf(club), club_id } };
    }),
  ],
};
