import { Component, inject } from '@angular/core';
import { loadSurely } from '../../core/faults/load-surely';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { ComingPart } from '../../ui/layout/coming-part';
import { HomeworkSheet } from './homework-sheet';

/** The one entry for every role. Only learners load the store that feeds their screen. */
@Component({
  selector: 'homework',
  imports: [ComingPart, HomeworkSheet, PageFrame],
  template: `
    <page-frame>
      @if (isLearner) {
        <coming-part [load]="learnerHomework" />
      } @else {
        <homework-sheet />
      }
    </page-frame>
  `,
})
export class Homework {
  protected readonly isLearner = inject(RoleFlagsService).isLearner;
  protected readonly learnerHomework = () =>
    loadSurely(() => import('../store/learner-homework')).then((file) => file.LearnerHomework);
}
