/*
 * Shows the time left until `endTime`. Each change of an input and each tick runs the same report,
 * which first clears the timer, so that no more than one is waiting.
 */
import { Component, OnChanges, OnDestroy, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { MINUTE, timeLeft } from './exam-records';

/** How long it is until the next exam, minute by minute. */
@Component({
  selector: 'exam-countdown',
  imports: [I18nPipe],
  template: `<span class="tag _now" role="timer">{{ 'EXAM.TIMER_MESSAGE' | i18n: message }}</span>`,
})
export class ExamCountdown implements OnChanges, OnDestroy {
  readonly exam = input.required<string>();
  readonly endTime = input.required<number>();

  protected message = {};
  private _timer?: ReturnType<typeof setTimeout>;

  ngOnChanges(): void {
    this._report();
  }

  ngOnDestroy(): void {
    clearTimeout(this._timer);
  }

  private _report(): void {
    clearTimeout(this._timer);
    // The rest is measured from the clock each time, so late ticks do not add up.
    const left = this.endTime() - Date.now();
    this.message = { ...timeLeft(left), SUBJECT: this.exam() };
    // The chain ends by itself: from 90 seconds it shows 2 minutes, then 1, then 0 at 30 seconds
    // past, and sets no further timer.
    if (left > 0) this._timer = setTimeout(() => this._report(), MINUTE);
  }
}
