import { Injectable, inject } from '@angular/core';
import { Latest } from '../../../core/flow/latest';
import { Once } from '../../../core/request/once';
import { RequestService } from '../../../core/request/request-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';

type Id = number | string;

export interface ICalendarExport {
  type: string;
  description?: string | null;
  enabled?: boolean | null;
  url?: string | null;
}

export interface ICalendarImport {
  id: Id;
  description?: string | null;
  owner?: string | null;
  user_types?: string[] | null;
  fetch_completed?: string | null;
}

interface ICalendarsData {
  exports?: {
    personal?: ICalendarExport[] | null;
    children?: { learner_id: Id; calendars?: ICalendarExport[] | null }[] | null;
  } | null;
  imports?: ICalendarImport[] | null;
}

type Feed = { type: string; learner_id?: Id };

export type NewImport = {
  url: string;
  description: string;
  group_import?: true;
  group_details?: { user_types: Record<string, boolean> };
};

/** The feeds that lead from the school's calendar to other programs, and from elsewhere into it. */
@Injectable({ providedIn: 'root' })
export class ICalendarsService implements Resettable {
  private readonly _requestService = inject(RequestService);
  private readonly _loading = new Latest();

  /** Null until the first load. */
  iCalendars: ICalendarsData | null = null;
  /** False until a load has worked, and when the one after a change has not. */
  isCurrent = false;

  constructor() {
    inject(RestoreService).register('iCalendarsService', this);
  }

  initValues(force?: boolean): void {
    if (!force) return;
    this.iCalendars = null;
    this.isCurrent = false;
  }

  async getICalendarsData(): Promise<void> {
    const load = () => this._requestService.getData<ICalendarsData>('iCalendars', 'i_calendars');
    this.isCurrent = false;
    await this._loading.run(load, (data) => {
      this.iCalendars = data;
      this.isCurrent = true;
    });
  }

  setToEnableICalendar(feed: Feed): Promise<unknown> {
    return this._requestService.getData('iCalendars', 'i_calendar_enable', feed);
  }

  setToDisableICalendar(feed: Feed): Promise<unknown> {
    return this._requestService.getData('iCalendars', 'i_calendar_disable', feed);
  }

  addICalendarOption(feed: NewImport, once: Once): Promise<unknown> {
    return this._requestService.getData('iCalendars', 'i_calendar_import_add', feed, once);
  }

  /** Its row goes at once, so that it can't be removed twice while the list is loaded again. */
  async removeICalendarOption(import_id: Id): Promise<void> {
    await this._requestService.getData('iCalendars', 'i_calendar_import_remove', { import_id });
    if (this.iCalendars) this.iCalendars.imports = this.iCalendars.imports?.filter(({ id }) => id !== import_id);
  }
}
