import { Component, input } from '@angular/core';

/** The grades that a column of a marksheet takes. */
@Component({
  selector: 'modal-available-grades',
  template: `
    <ul class="modal__body modal__rows">
      @for (grade of grades(); track $index) {
        <li>{{ grade.value }}</li>
      }
    </ul>
  `,
})
export class ModalAvailableGrades {
  readonly grades = input<{ value: string }[]>();
}
