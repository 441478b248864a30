import { Component, computed, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { Opened } from '../../core/flow/opened';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { sameId } from '../../core/utilities/same-id';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../ui/forms/busy';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { CancelDialog } from '../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { EventTeacher } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

/** Where a teacher is found at an event. */
@Component({
  selector: 'b-modify-location',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <div class="modal__body">
      <b-input-container caption="EVENT.LOCATION">
        <textarea #text withFloatLabel [value]="scope().location ?? ''"></textarea>
      </b-input-container>
    </div>
    <div class="modal__foot">
      <button cancelDialog></button>
      <button type="button" class="button _main" [busy]="saving" (click)="changeLocation(text.value)">
        {{ 'ACTION_WORD.CHANGE' | i18n }}
      </button>
    </div>
  `,
})
export class BModifyLocation {
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _shownEvent = inject(ShownEvent);

  readonly scope = input.required<{ id: string; location?: string | null; event_id: string }>();

  protected readonly saving = new Action();
  private readonly _opened = computed(
    () => new Opened<Pick<EventTeacher, 'location'>>({ location: this.scope().location }),
  );

  protected changeLocation(location: string): void {
    const { id, event_id } = this.scope();
    const service = this._parentsEveningService;
    const send = () =>
      this._opened().save(
        { location },
        {
          read: async () => {
            const { teachers } = await service.readEventDetails({ event_id });
            return teachers?.find(({ teacher_id }) => sameId(teacher_id, id));
          },
          write: (changed) =>
            service.updateLocations({ event_id, employees: [{ id, location: changed.location ?? '' }] }),
          replaces: this._askToReplace({ location: 'EVENT.LOCATION' }),
        },
      );
    void this.saving.run(send, {
      done: () => this._modalHandle.close(),
      reload: () => this._shownEvent.reload(event_id),
    });
  }
}
