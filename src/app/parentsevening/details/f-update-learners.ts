import { Component, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { Opened } from '../../core/flow/opened';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

/** Names the subject under which a teacher sees the learners who were just picked, and saves both. */
@Component({
  selector: 'f-update-learners',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <div class="modal__body">
      <b-input-container caption="TIMETABLE.SUBJECT">
        <textarea #text withFloatLabel rows="3" required (input)="subjects = text.value.trim()"></textarea>
      </b-input-container>
    </div>
    <div class="modal__foot">
      <button cancelDialog></button>
      <button type="button" class="button _main" [disabled]="!subjects" [busy]="saving" (click)="updateLearners()">
        {{ 'FORM.UPDATE_LEARNERS_CAPITALISE' | i18n }}
      </button>
    </div>
  `,
})
export class FUpdateLearners {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _shownEvent = inject(ShownEvent);

  readonly params = input.required<{ event_id: string; employee_id: string; learner_ids: string[] }>();
  /** The teacher's learners when the picker was opened. */
  readonly opened = input.required<Opened<string[]>>();
  /** The learner picker beneath, whose work is done with this. */
  readonly picker = input.required<ModalHandle>();

  protected readonly saving = new Action();
  protected subjects = '';

  protected updateLearners(): void {
    const { learner_ids: picked, ...query } = this.params();
    const { subjects } = this;
    const send = () =>
      this.opened().save(picked, {
        read: () => this._parentsEveningService.getEmployeeLearnerIds(query),
        write: (learner_ids) => this._parentsEveningService.updateEmployeeLearners({ ...query, learner_ids, subjects }),
      });
    void this.saving.run(send, {
      done: () => {
        this._parentsEveningService.tellSuccess();
        this._modalHandle.close();
        this.picker().close();
      },
      reload: () => this._shownEvent.reload(query.event_id),
    });
  }
}
