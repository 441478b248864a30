import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';

/** The teachers who have more appointments than an evening has room for. */
@Component({
  selector: 'modal-overallocated-teachers',
  imports: [I18nPipe],
  template: `
    <ul class="modal__body modal__rows">
      @for (teacher of teachers(); track $index) {
        <li>
          <span>
            <bdi>{{ teacher.forename }} {{ teacher.surname }}</bdi>,
            {{ 'PARENTS_EVENING.PLURAL_SLOTS' | i18n: { COUNT: teacher.allocatedValue } }}
          </span>
        </li>
      }
    </ul>
  `,
})
export class ModalOverallocatedTeachers {
  readonly teachers = input<{ forename: string; surname: string; allocatedValue: number }[]>();
}
