import { PagePart } from '../../core/routing/page-state';
import { given, startsFrom } from '../page/page-rules';
import { RecordKind } from '../services/behaviour-records';
import { BStudentSummaryFull } from './b-student-summary-full/b-student-summary-full';
import { BStudentSummaryTitle } from './b-student-summary-title/b-student-summary-title';
import { SingleRecord } from './single-record';

/** One record in full, for screens whose summary has no room for it; `frame` is the state that it lies in. */
export const singlePage = (kind: RecordKind, frame: string): PagePart => ({
  views: { behaviourLeft: { component: BStudentSummaryTitle }, behaviourRight: { component: BStudentSummaryFull } },
  redirectTo: startsFrom(
    `${frame}.summary-${kind}-points`,
    (move) => !!move.injector().get<SingleRecord>(SingleRecord).find(kind),
  ),
  resolve: [given('kind', kind)],
});
