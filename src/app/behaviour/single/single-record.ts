import { Injectable, inject } from '@angular/core';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { SummaryData, PointsRecord, RecordKind } from '../services/behaviour-records';
import { SummaryLoads } from '../summary/summary-loads';
import { recordsOf } from '../summary/summary-rows';

/** The record that was opened from a summary. */
@Injectable({ providedIn: 'root' })
export class SingleRecord {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _summaryLoads = inject(SummaryLoads);
  private readonly _userService = inject(UserService);

  /** None unless it is among the records of the person looked at: one child's never stands under another's name. */
  find(kind: RecordKind): { record: PointsRecord; data: SummaryData } | null {
    const data = this._summaryLoads.held(kind, this._userService.user?.shownLearner?.id ?? null);
    const id = this._behaviourDataService.currentTypeForNewPage?.id;
    const record = recordsOf(kind, data).find((other) => sameId(other.id, id));
    return record && data ? { record, data } : null;
  }
}
