import { Component, inject } from '@angular/core';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { LearnerHomework } from '../store/learner-homework';
import { HomeworkSheet } from './homework-sheet';

/** The one entry for every role. Only learners load the store that feeds their screen. */
@Component({
  selector: 'homework',
  imports: [HomeworkSheet, LearnerHomework, PageFrame],
  template: `
    <page-frame>
      @if (isLearner) {
        @defer (on immediate) {
          <learner-homework />
        }
      } @else {
        <homework-sheet />
      }
    </page-frame>
  `,
})
export class Homework {
  protected readonly isLearner = inject(RoleFlagsService).isLearner;
}
