import { Injectable, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/angular';
import { isMoving } from '../../core/routing/last-move-wins';
import { sameId } from '../../core/utilities/same-id';
import { TeachersService } from '../../people/services/teachers-service';
import { EventDetails, Id } from '../services/evening-records';
import { ParentsEveningService } from '../services/parents-evening-service';

/** Reads the details of the event that is being looked after again, when something has changed them. */
@Injectable({ providedIn: 'root' })
export class ShownEvent {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _parentsEveningService = inject(ParentsEveningService);
  private readonly _teachersService = inject(TeachersService);

  /** The event whose details the user sees and is not leaving. */
  isShown(eventId: Id): boolean {
    const { current, params } = this._globals;
    const isDetails = !!current.name?.endsWith('parentevent.details');
    return isDetails && sameId(params['event_id'], eventId) && !isMoving(this._globals);
  }

  /** A save can answer when another event is open already, whose place it must not take. */
  async reload(eventId: Id): Promise<EventDetails | null> {
    if (!this.isShown(eventId)) return null;
    const details = await this._parentsEveningService.getEventDetails({ event_id: eventId });
    this._parentsEveningService.prepTeachers(this._teachersService.employees ?? []);
    return details;
  }
}
