import { Component } from '@angular/core';

/** The shape of the learner picker while it loads. */
@Component({
  selector: 'b-select-learners-loader',
  template: `
    <div class="fields">
      <i></i>
      @for (row of [1, 2, 3]; track row) {
        <div class="pair"><i></i><i></i></div>
      }
    </div>
    <ul>
      <li class="bars"><i></i><i></i></li>
      @for (row of [1, 2, 3, 4, 5, 6]; track row) {
        <li>
          <i class="photo"></i><span><i></i><i></i></span>
        </li>
      }
    </ul>
  `,
  styleUrls: ['../../shared/halves.scss', '../../shared/low-halves.scss', './b-select-learners-loader.scss'],
  host: { 'aria-hidden': 'true' },
})
export class BSelectLearnersLoader {}
