/*
 * Shows how long it is until the current appointment starts or, once there is a meeting, until it
 * ends; failed tries to connect take the place of both. The two texts are plain fields, refreshed
 * on each tick of the call, and the template picks one of them.
 */
import { ChangeDetectorRef, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { I18nAroundPipe } from '../../../core/i18n/i18n-around-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { VideoCall } from '../video-call';
import { countdownText } from './time-texts';

/** The time until the appointment starts, or ends. On each beat it draws itself, and nothing else. */
@Component({
  selector: 'call-countdown',
  imports: [I18nAroundPipe, I18nPipe],
  template: `
    @if (call.failedTries()) {
      <p role="alert">{{ 'VIDEO_CALL.TRYING_AGAIN' | i18n }}</p>
    } @else if (call.currentAppointment(); as appointment) {
      @let words = call.meeting() ? 'VIDEO_CALL.APPOINTMENT_FINISH' : 'VIDEO_CALL.NEXT_APPOINTMENT';
      @let text = words | i18nAround: 'TIME' : { PARTICIPANT_NAME: appointment.participantName };
      @let time = call.meeting() ? toEnd : toStart;
      <p role="timer">
        {{ text[0] }}<b>{{ time.lead }} <span [class._red]="time.isRed">{{ time.seconds }}</span></b
        >{{ text[1] }}
      </p>
    }
  `,
  styles: `
    :host {
      display: block;
      min-block-size: 1lh;
      font-size: var(--t-lead);
      font-variant-numeric: tabular-nums;
    }

    // Pure red is readable on paper only as large, bold text.
    ._red {
      color: #ff0000;
    }
  `,
})
export class CallCountdown {
  protected readonly call = inject(VideoCall);
  /**
   * Worked out here as well as on ticks, so the first drawing already has a time to show.
   */
  protected toStart = this._textOf('start_time');
  protected toEnd = this._textOf('end_time');

  constructor() {
    const view = inject(ChangeDetectorRef);
    this.call.ticks.pipe(takeUntilDestroyed()).subscribe(() => {
      this.toStart = this._textOf('start_time');
      this.toEnd = this._textOf('end_time');
      // Plain fields tell Angular nothing of their change, so without this call the new time could
      // stay undrawn.
      view.detectChanges();
    });
  }

  private _textOf(moment: 'start_time' | 'end_time') {
    // With no current appointment the clock gets an empty text, but the template then draws no
    // timer.
    const left = this.call.clock.until(this.call.currentAppointment()?.[moment] ?? '');
    return countdownText(left);
  }
}
