import { ChangeDetectorRef, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../core/i18n/language-service';
import { VideoCall } from '../video-call';
import { countdownText } from './time-texts';

/** The time until the appointment starts, or ends. On each beat it draws itself, and nothing else. */
@Component({
  selector: 'call-countdown',
  imports: [I18nPipe],
  template: `
    @if (call.failedTries()) {
      <p role="alert">{{ 'VIDEO_CALL.TRYING_AGAIN' | i18n }}</p>
    } @else if (call.currentAppointment(); as appointment) {
      @let words = call.meeting() ? 'VIDEO_CALL.APPOINTMENT_FINISH' : 'VIDEO_CALL.NEXT_APPOINTMENT';
      @let time = call.meeting() ? toEnd : toStart;
      <p role="timer">
        {{ words | i18n: { PARTICIPANT_NAME: appointment.participantName } }}:
        <b>{{ time.lead }} <span [class._red]="time.isRed">{{ time.seconds }}</span></b
        >.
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
  private readonly _languageService = inject(LanguageService);
  protected readonly call = inject(VideoCall);
  protected toStart = this._textOf('start_time');
  protected toEnd = this._textOf('end_time');

  constructor() {
    const view = inject(ChangeDetectorRef);
    this.call.ticks.pipe(takeUntilDestroyed()).subscribe(() => {
      this.toStart = this._textOf('start_time');
      this.toEnd = this._textOf('end_time');
      view.detectChanges();
    });
  }

  private _textOf(moment: 'start_time' | 'end_time') {
    const left = this.call.clock.until(this.call.currentAppointment()?.[moment] ?? '');
    return countdownText(left, (key) => this._languageService.translate(key));
  }
}
