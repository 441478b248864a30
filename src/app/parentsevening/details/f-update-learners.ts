import { Component, inject, input } from '@angular/core';
import { Opened } from '../../core/flow/opened';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

/** Names the subject under which a teacher sees the learners who were just picked, and saves both. */
@Component({
  selector: 'f-update-learners',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form
      action="FORM.UPDATE_LEARNERS_CAPITALISE"
      [isUnchanged]="!subjects"
      [save]="() => updateLearners()"
      [reload]="reload"
    >
      <b-input-container caption="TIMETABLE.SUBJECT">
        <textarea #text withFloatLabel rows="3" required (input)="subjects = text.value.trim()"></textarea>
      </b-input-container>
    </edit-form>
  `,
})
export class FUpdateLearners {
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _shownEvent = inject(ShownEvent);

  readonly params = input.required<{ event_id: string; employee_id: string; learner_ids: string[] }>();
  /** The teacher's learners when the picker was opened. */
  readonly opened = input.required<Opened<string[]>>();
  /** The learner picker beneath, whose work is done with this. */
  readonly picker = input.required<ModalHandle>();

  protected subjects = '';
  protected readonly reload = () => this._shownEvent.reload(this.params().event_id);

  protected async updateLearners(): Promise<void> {
    const { learner_ids: picked, ...query } = this.params();
    const { subjects } = this;
    await this.opened().save(picked, {
      read: () => this._parentsEveningService.getEmployeeLearnerIds(query),
      write: (learner_ids) => this._parentsEveningService.updateEmployeeLearners({ ...query, learner_ids, subjects }),
    });
    this._parentsEveningService.tellSuccess();
    this.picker().close();
  }
}
