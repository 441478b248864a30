/*
 * Offers a checkbox for each source that has entries, with their count. The options are built
 * once, when the component is created, from the entries in CalendarService and the chosen sources
 * in BCalendarService. A change of a box first updates its option and then writes a new list of
 * sources to BCalendarService, from which the calendar page passes it to the schedule.
 */
import { Component, inject } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { CalendarService } from '../calendar-month/calendar-service';
import { BCalendarService } from './b-calendar-service';
import { calendarEventSourceColors, calendarEventSourceConstants, calendarEventSourceValues } from './event-sources';

/** Which sources' entries the calendar shows; only those that have any are offered. */
@Component({
  selector: 'b-select-event-source',
  imports: [I18nPipe, UiEmpty],
  template: `
    <div class="modal__body">
      @for (option of options; track option.value) {
        <label class="check" [style.border-color]="option.selected ? option.color : null">
          <input #box type="checkbox" [checked]="option.selected" (change)="option.selected = box.checked; apply()" />
          {{ option.value === other ? ('EVENT.OTHER' | i18n) : option.value }} ({{ option.eventsCount }})
        </label>
      } @empty {
        <ui-empty />
      }
    </div>
  `,
  styles: `
    .check {
      padding-inline: var(--s3);
      border: 2px solid var(--rule);
      border-radius: var(--r-field);
    }
  `,
})
export class BSelectEventSource {
  private readonly _bCalendarService = inject(BCalendarService);
  private readonly _entries = inject(CalendarService).currentEvents;

  protected readonly other = calendarEventSourceConstants.OTHER;
  protected readonly options = calendarEventSourceValues
    .map((value) => ({
      value,
      eventsCount: this._entries.filter(({ source }) => source === value).length,
      selected: this._bCalendarService.currentEventSources.includes(value),
      color: calendarEventSourceColors[value],
    }))
    .filter(({ eventsCount }) => eventsCount);

  /** A source without entries keeps its state, or the next one added there would not show. */
  protected apply(): void {
    const { currentEventSources } = this._bCalendarService;
    // The undefined of a source that isn't offered falls through to the old list, while the false
    // of an unticked one does not. With SIMS and Quorvel chosen, no SIMS entries and Quorvel just
    // unticked, the result is SIMS alone.
    this._bCalendarService.currentEventSources = calendarEventSourceValues.filter(
      (source) => this.options.find(({ value }) => value === source)?.selected ?? currentEventSources.includes(source),
    );
  }
}
