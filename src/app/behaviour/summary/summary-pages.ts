/*
 * Builds the route parts that put SummaryView into the behaviourRight view, each with the loads
 * its kind needs. The learner's page extends the general one, so a change to summaryPage reaches
 * both.
 */
import { PagePart } from '../../core/routing/page-state';
import { RegistersService } from '../../schoolday/services/registers-service';
import { sideLoad } from '../../screens/services/page-loads';
import { given } from '../page/page-rules';
import { offeredSessions } from '../record/session-offer';
import { RecordKind } from '../services/behaviour-records';
import { summaryLoads } from './summary-loads';
import { SummaryView } from './summary-view/summary-view';

/** They name the parts of the lessons' charts. */
const registerCodes = sideLoad('registerCodes', ({ get }) => get(RegistersService).getRegisterCodes());

export const summaryPage = (kind: RecordKind) =>
  ({
    views: { behaviourRight: { component: SummaryView } },
    resolve: [given('kind', kind), summaryLoads[kind], ...(kind === 'behaviour' ? [registerCodes] : [])],
  }) satisfies PagePart;

export function learnerSummaryPage(kind: RecordKind): PagePart {
  const page = summaryPage(kind);
  // For behaviour the list becomes kind, records, registerCodes, offeredSessions; for achievement
  // it stays at the first two.
  return kind === 'behaviour' ? { ...page, resolve: [...page.resolve, offeredSessions] } : page;
}
