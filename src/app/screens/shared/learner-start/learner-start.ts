import { Component, input } from '@angular/core';
import { Home } from '../../home/home';
import { PrStudentSelector } from '../../selectors/pr-student-selector/pr-student-selector';

/** What stands above a learner's pages: on a phone the choice of another learner, and on the first page the menu. */
@Component({
  selector: 'learner-start',
  imports: [Home, PrStudentSelector],
  template: `
    @if (hasSelector()) {
      <pr-student-selector />
    }
    @if (hasMenu()) {
      <home />
    }
  `,
  styleUrl: './learner-start.scss',
  host: { '[class.squared]': 'hasMenu()' },
})
export class LearnerStart {
  readonly hasSelector = input(false);
  readonly hasMenu = input(false);
}
