import { Component, inject } from '@angular/core';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { StudentsService } from '../../services/students-service';
import { BLearners } from '../b-learners/b-learners';

/** The page on which staff look a learner up. */
@Component({
  selector: 'learners',
  imports: [BLearners, PageFrame, UiPageContainer],
  template: '<page-frame><ui-page-container><b-learners /></ui-page-container></page-frame>',
})
export class Learners {
  constructor() {
    // Whoever was picked elsewhere is not picked here.
    inject(StudentsService).choices.forget();
  }
}
