import { Injectable, inject } from '@angular/core';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { RegistersService } from '../../schoolday/services/registers-service';
import { personLoad } from '../../screens/services/load-for-person';
import { BehaviourDataService } from '../services/behaviour-data-service';
import { SummaryData, RecordKind } from '../services/behaviour-records';

/** What a summary opens with, by its kind. */
export const summaryLoads = {
  behaviour: personLoad('behaviourService', ({ get, id }) => get(SummaryLoads).load('behaviour', id)),
  achievement: personLoad('behaviourPointsPrepService', ({ get, id }) => get(SummaryLoads).load('achievement', id)),
};

/** Fetches what the summaries show of the person looked at. */
@Injectable({ providedIn: 'root' })
export class SummaryLoads {
  private readonly _behaviourDataService = inject(BehaviourDataService);
  private readonly _registersService = inject(RegistersService);
  private readonly _roleFlagsService = inject(RoleFlagsService);
  private readonly _userService = inject(UserService);

  /** Gives whose records are now held. A family's achievements are fetched once; staff always see them afresh. */
  async load(kind: RecordKind, personId: string): Promise<{ learnerId: string | null }> {
    const learnerId = this.learnerIdOf(kind, personId);
    const isKept = kind === 'achievement' && !this._userService.user?.activeStudent && this.held(kind, learnerId);
    await Promise.all([
      isKept || this.fetch(kind, learnerId),
      this._behaviourDataService.loadLookups(),
      // They name the parts of the lessons' charts.
      kind === 'behaviour' && this._registersService.getRegisterCodes(),
    ]);
    return { learnerId };
  }

  fetch(kind: RecordKind, learnerId: string | null): Promise<SummaryData> {
    return kind === 'behaviour'
      ? this._behaviourDataService.getBehaviourDataFromDb(learnerId!)
      : this._behaviourDataService.getAchievementDataFromDb(learnerId);
  }

  held(kind: RecordKind, learnerId: string | null): SummaryData | undefined {
    return this._behaviourDataService.data[`${kind}Data`][String(learnerId)];
  }

  /** Staff who look at no learner ask for the achievements of nobody. */
  learnerIdOf(kind: RecordKind, personId: string): string | null {
    const { user } = this._userService;
    const isLearner = user?.activeStudent || user?.activeChild || this._roleFlagsService.isLearner;
    return kind === 'behaviour' || isLearner ? personId : null;
  }
}
