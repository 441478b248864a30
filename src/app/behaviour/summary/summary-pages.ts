import { PagePart } from '../../core/routing/page-state';
import { given } from '../page/page-rules';
import { offeredSessions } from '../record/session-offer';
import { RecordKind } from '../services/behaviour-records';
import { summaryLoads } from './summary-loads';
import { SummaryView } from './summary-view/summary-view';

export const summaryPage = (kind: RecordKind) =>
  ({
    views: { behaviourRight: { component: SummaryView } },
    resolve: [given('kind', kind), summaryLoads[kind]],
  }) satisfies PagePart;

export function learnerSummaryPage(kind: RecordKind): PagePart {
  const page = summaryPage(kind);
  return kind === 'behaviour' ? { ...page, resolve: [...page.resolve, offeredSessions] } : page;
}
