import { UIRouterGlobals } from '@uirouter/core';
import { OVERTAKEN, reportFault } from '../../core/faults/faults';
import { PagePart } from '../../core/routing/page-state';
import { MenuService } from '../../screens/services/menu-service';
import { LoadContext, pageLoad } from '../../screens/services/page-loads';
import { given } from '../page/page-rules';
import { SessionOffer } from '../record/session-offer';
import { RecordKind } from '../services/behaviour-records';
import { summaryLoads } from './summary-loads';
import { SummaryView } from './summary-view/summary-view';

export const summaryPage = (kind: RecordKind) =>
  ({
    views: { behaviourRight: { component: SummaryView } },
    resolve: [given('kind', kind), summaryLoads[kind]],
  }) satisfies PagePart;

/** Only the form needs them, so the page does not wait; a failure leads home only from this very page. */
function startSessions({ get, transition }: LoadContext): void {
  get(SessionOffer)
    .load()
    .catch((failure) => {
      reportFault(failure);
      const globals = get(UIRouterGlobals);
      const lastMove = globals.transition ?? globals.successfulTransitions.peekTail();
      if (failure !== OVERTAKEN && lastMove === transition) get(MenuService).goHome();
    });
}

export function learnerSummaryPage(kind: RecordKind): PagePart {
  const page = summaryPage(kind);
  return kind === 'behaviour' ? { ...page, resolve: [...page.resolve, pageLoad('sessions', startSessions)] } : page;
}
