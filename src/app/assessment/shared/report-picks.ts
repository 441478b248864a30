import { Injectable, inject } from '@angular/core';
import { Transition } from '@uirouter/core';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { LearnerRecord } from '../../people/services/learner-records';

/** The learners whom the report on the screen is limited to. */
@Injectable({ providedIn: 'root' })
export class ReportPicks implements Resettable {
  learners: LearnerRecord[] = [];

  constructor() {
    inject(RestoreService).register('reportPicks', this);
  }

  /** For an `onExit`: they return if the move is given up. */
  leave(move: Transition): void {
    const { learners } = this;
    this.learners = [];
    whenGivenUp(move, () => (this.learners = learners));
  }

  initValues(force?: boolean): void {
    if (force) this.learners = [];
  }
}
