import { Component, input } from '@angular/core';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../ui/dates/date-formats';
import { EditForm } from './edit-form';
import { EditedSession, changedEnds } from './session-ends';

/** Changes when an event's sessions end. */
@Component({
  selector: 'f-update-sessions',
  imports: [BDateTimeSelect, EditForm],
  template: `
    <edit-form [save]="save">
      @for (session of sessions(); track $index) {
        <div class="pair">
          <b-date-time-select
            label="DATE_TIMING.START_TIME"
            [format]="formats.apiDateTime"
            [visibleDateFormat]="formats.libDateTime"
            [date]="session.start_time"
            [isDisabled]="true"
          />
          <b-date-time-select
            label="DATE_TIMING.END_TIME"
            format="HH:mm"
            icon="time"
            [minDate]="session.minTime"
            [showHeader]="false"
            [date]="session.end_time"
            (dateChange)="session.end_time = $event ?? session.minTime"
          />
        </div>
      }
    </edit-form>
  `,
})
export class FUpdateSessions {
  readonly sessions = input.required<EditedSession[]>();
  readonly update = input.required<(ends: ReturnType<typeof changedEnds>) => unknown>();

  protected readonly formats = formats;
  protected readonly save = () => this.update()(changedEnds(this.sessions()));
}
