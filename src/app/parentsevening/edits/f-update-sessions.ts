import { Component, inject, input } from '@angular/core';
import { HELD_BACK } from '../../core/faults/faults';
import { BDateTimeSelect } from '../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../ui/dates/date-formats';
import { EditForm } from '../../ui/forms/edit-form';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownQuestions } from '../../ui/modals/own-dialogs';
import { EditedSession, OVERLAP, SessionEnd, changedEnds, doChangesOverlap } from './session-ends';

/** Changes when an event's sessions end. */
@Component({
  selector: 'f-update-sessions',
  imports: [BDateTimeSelect, EditForm],
  template: `
    <edit-form [save]="save" [reload]="reload()">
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
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _questions = ownQuestions();

  readonly sessions = input.required<EditedSession[]>();
  readonly update = input.required<(ends: SessionEnd[]) => unknown>();
  readonly reload = input<() => unknown>();

  protected readonly formats = formats;
  protected readonly save = async () => {
    const isUnwanted =
      doChangesOverlap(this.sessions()) &&
      !(await this._modalDefaultService.confirm({ ...OVERLAP, signal: this._questions }));
    if (isUnwanted) throw HELD_BACK;
    await this.update()(changedEnds(this.sessions()));
  };
}
