/*
 * Supplies what the exam routes load: the component, the redirect to a tab, and the fetching of
 * the data. The redirect relies on the menu that an earlier load left in the service.
 */
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { PagePart } from '../../core/routing/page-state';
import { UserService } from '../../core/session/user-service';
import { pageLoad } from '../../screens/services/page-loads';
import { whenLeft } from '../../screens/services/when-left';
import { Exams } from './exams';
import { ExamsService } from './exams-service';

const onExit = whenLeft('exams', ExamsService);

export const examsPage: PagePart = { component: Exams, onExit };

export const studentExamsPage: PagePart = { views: { studentPage: { component: Exams } }, onExit };

export const listPage: PagePart = {
  redirectTo: (transition) => {
    const changed = Object.keys(transition.paramsChanged());
    // The way back from a tab leads to the first one, which needs no name.
    const isTab = transition.to() === transition.from() && changed.every((name) => name === 'page');
    const { menu } = transition.injector().get<ExamsService>(ExamsService);
    // On a first visit the menu is empty, so there is no redirect and the service settles the tab
    // from the reply.
    const tab = menu.find(({ active }) => active) ?? menu.at(0);
    // A named page is left alone, which also stops the redirect from repeating, as its target
    // carries the tab's page.
    if (!tab || isTab || transition.params()['page']) return undefined;
    return { state: transition.to().name, params: { ...transition.params(), ...tab.params } };
  },
  resolve: [
    pageLoad('examsPrepService', ({ get, params, transition }) => {
      const service = get(ExamsService);
      // Registered before the request starts, as the move may be given up while it is under way.
      whenGivenUp(transition, () => service.loading.keepTab());
      // Where the route names no learner, the one shown for the user is taken, so both must be set
      // by then.
      return service.getExamsDataFromDb(params['studentId'] ?? get(UserService).user!.shownLearner!.id, params['page']);
    }),
  ],
};
