/*
 * Shows the current day and lets the user step to the day before or after it, or pick one in the
 * calendar. No day is kept here: stepping and picking both emit a dateChange action, and the text
 * changes only when the parent passes in a new date. While the page is loading, the handlers
 * ignore clicks, though the buttons can still be focused.
 */
import { Component, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { openCalendar } from '../../screens/shared/teacher-selector/day-choice';
import { dayjs } from '../../ui/dates/dates';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { TableAction } from '../services/booking-records';
import { StblDate } from '../store/stbl-ui';

/** The page's day between its neighbours. Resting buttons keep the keyboard's focus, so that one can step on. */
@Component({
  selector: 'b-select-resource-reservation-date',
  imports: [I18nPipe, SvgUse],
  template: `
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'RESOURCE_BOOKING.PREVIOUS_DAY' | i18n"
      [attr.aria-disabled]="isLoading() || null"
      (click)="step(-1)"
    >
      <svg-use name="next" class="_turns previous" />
    </button>
    <div>
      <button
        type="button"
        class="button _quiet"
        aria-haspopup="dialog"
        aria-live="polite"
        [attr.aria-disabled]="isLoading() || null"
        (click)="choose()"
      >
        {{ date()?.displayString }}
      </button>
      @if (date()?.isChanged) {
        <small>{{ 'RESOURCE_BOOKING.NOT_TODAY' | i18n }}</small>
      }
    </div>
    <button
      type="button"
      class="icon-button"
      [attr.aria-label]="'RESOURCE_BOOKING.NEXT_DAY' | i18n"
      [attr.aria-disabled]="isLoading() || null"
      (click)="step(1)"
    >
      <svg-use name="next" class="_turns" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
    }

    // As wide for every day, so that the arrows stay under the finger.
    div {
      position: relative;
      flex: none;
      inline-size: min(15.5rem, 100vw - 8rem);
    }

    .button {
      inline-size: 100%;
      padding-inline: var(--s1);
    }

    // Below the day, on its button.
    small {
      position: absolute;
      inset: auto 0 0.125rem;
      color: var(--amber);
      font-size: var(--t-note);
      line-height: 1;
      text-align: center;
      pointer-events: none;
    }

    .button:has(+ small) {
      padding-block-end: var(--s3);
    }

    .previous {
      rotate: 180deg;
    }

    .icon-button[aria-disabled] {
      color: var(--ink-faint);
      cursor: default;
    }
  `,
})
export class BSelectResourceReservationDate {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _own = ownDialogs();

  /**
   * With null the middle button has no text, and stepping or opening the calendar starts from
   * today.
   */
  readonly date = input.required<StblDate | null>();
  readonly isLoading = input(false);
  readonly onDateChange = output<TableAction>();

  /**
   * Takes a signed number of days, -1 or 1 from the template. The sum goes by the calendar, so one
   * day after 31 January is 1 February, and dayjs returns a new object, so the date that was
   * passed in is not changed.
   */
  protected step(days: number): void {
    // The buttons carry only aria-disabled, which does not stop a click, so the check has to be
    // made here.
    if (!this.isLoading()) this._send(dayjs(this._day).add(days, 'day').toDate());
  }

  protected choose(): void {
    if (this.isLoading()) return;
    this._own(
      openCalendar(this._modalDefaultService, {
        // Passed as a function, so that the day is read when the calendar asks for it and not when
        // this object is made.
        getDate: () => this._day,
        handleClick: ({ date }) => this._send(date),
      }),
    );
  }

  /**
   * The fallback is made anew at each reading, so a page left open past midnight does not keep
   * yesterday as its today.
   */
  private get _day(): Date {
    return this.date()?.value ?? new Date();
  }

  private _send(payload: Date): void {
    this.onDateChange.emit({ type: 'dateChange', payload });
  }
}
