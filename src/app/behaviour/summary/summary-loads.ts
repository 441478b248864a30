import { Injectable, inject } from '@angular/core';
import { UNSEEN } from '../../core/request/once';
import { PersonRef } from '../../core/session/person-ref';
import { personLoad } from '../../screens/services/load-for-person';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { SummaryData, RecordKind } from '../services/behaviour-records';

/** What a summary opens with, by its kind. */
export const summaryLoads = {
  behaviour: personLoad('behaviourService', ({ get, person }) => get(SummaryLoads).load('behaviour', person)),
  achievement: personLoad('behaviourPointsPrepService', ({ get, person }) =>
    get(SummaryLoads).load('achievement', person),
  ),
};

/** Fetches what the summaries show of the person looked at. */
@Injectable({ providedIn: 'root' })
export class SummaryLoads {
  private readonly _behaviourDataService = inject(BehaviourDataService);

  /** Gives whose records are now held. */
  async load(kind: RecordKind, person: PersonRef): Promise<{ learnerId: string | null }> {
    // Staff who look at no learner ask for the records of nobody.
    const learnerId = person.kind === 'learner' ? person.id : null;
    await Promise.all([this.fetch(kind, learnerId), this._behaviourDataService.loadLookups()]);
    return { learnerId };
  }

  fetch(kind: RecordKind, learnerId: string | null, unseen?: typeof UNSEEN): Promise<SummaryData> {
    return kind === 'behaviour'
      ? this._behaviourDataService.getBehaviourDataFromDb(learnerId, unseen)
      : this._behaviourDataService.getAchievementDataFromDb(learnerId, unseen);
  }

  held(kind: RecordKind, learnerId: string | null): SummaryData | undefined {
    return this._behaviourDataService.data[`${kind}Data`][String(learnerId)];
  }
}
