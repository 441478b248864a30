import { Injectable } from '@angular/core';
import { calendarEventSourceValues } from './event-sources';

/** The sources whose entries are shown; the choice holds for every calendar, as long as the client runs. */
@Injectable({ providedIn: 'root' })
export class BCalendarService {
  currentEventSources = calendarEventSourceValues;
}
