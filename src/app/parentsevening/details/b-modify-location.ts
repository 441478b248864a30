import { Component, computed, inject, input } from '@angular/core';
import { Opened } from '../../core/flow/opened';
import { sameId } from '../../core/utilities/same-id';
import { TextForm } from '../../ui/forms/text-form';
import { injectReplaceQuestion } from '../../ui/modals/replace-question';
import { EventTeacher } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';
import { ShownEvent } from './shown-event';

/** Where a teacher is found at an event. */
@Component({
  selector: 'b-modify-location',
  imports: [TextForm],
  template: `
    <text-form
      [scope]="{
        label: 'EVENT.LOCATION',
        action: 'ACTION_WORD.CHANGE',
        text: scope().location ?? '',
        isLong: true,
        isOptional: true,
        save,
        reload,
      }"
    />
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

  protected readonly save = (location: string) => {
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
  };
}
