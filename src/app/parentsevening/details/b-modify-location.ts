import { Component, computed, inject, input } from '@angular/core';
import { Opened } from '../../core/flow/opened';
import { sameId } from '../../core/utilities/same-id';
import { BInputContainer } from '../../ui/forms/b-input-container/b-input-container';
import { EditForm } from '../../ui/forms/edit-form';
import { WithFloatLabel } from '../../ui/forms/with-float-label';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { EventTeacher } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

/** Where a teacher is found at an event. */
@Component({
  selector: 'b-modify-location',
  imports: [BInputContainer, EditForm, WithFloatLabel],
  template: `
    <edit-form action="ACTION_WORD.CHANGE" [save]="() => changeLocation(text.value)" [reload]="reload">
      <b-input-container caption="EVENT.LOCATION">
        <textarea #text withFloatLabel [value]="scope().location ?? ''"></textarea>
      </b-input-container>
    </edit-form>
  `,
})
export class BModifyLocation {
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _shownEvent = inject(ShownEvent);

  readonly scope = input.required<{ id: string; location?: string | null; event_id: string }>();

  private readonly _opened = computed(
    () => new Opened<Pick<EventTeacher, 'location'>>({ location: this.scope().location }),
  );

  protected readonly reload = () => this._shownEvent.reload(this.scope().event_id);

  protected changeLocation(location: string): Promise<unknown> {
    const { id, event_id } = this.scope();
    const service = this._parentsEveningService;
    return this._opened().save(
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
  }
}
