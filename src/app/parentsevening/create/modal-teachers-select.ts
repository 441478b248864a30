import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BSelect } from '../../ui/selects/b-select/b-select';
import { ModalHandle } from '../../ui/modals/modal-handle';

interface Teacher {
  id: string;
  fullName?: string;
}

/** Chooses the teachers of a group; each choice counts at once. */
@Component({
  selector: 'modal-teachers-select',
  imports: [BSelect, I18nPipe],
  template: `
    <div class="modal__body">
      <b-select
        placeholder="FORM_SELECT.SELECT_TEACHERS"
        itemLabel="fullName"
        [multiple]="true"
        [items]="scope().teachers"
        [value]="scope().selectedTeachers"
        (valueChange)="choose($event)"
      />
    </div>
    <div class="modal__foot">
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
})
export class ModalTeachersSelect {
  protected readonly modalHandle = inject(ModalHandle);

  readonly scope = input.required<{ teachers: Teacher[]; selectedTeachers: Teacher[] }>();

  /** The opener goes on with the list that it handed over. */
  protected choose(teachers: Teacher[]): void {
    const { selectedTeachers } = this.scope();
    selectedTeachers.splice(0, selectedTeachers.length, ...teachers);
  }
}
