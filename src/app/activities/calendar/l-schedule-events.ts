/*
 * Shows the entries of a day that are handed in, opens their notes in a dialog and deletes them. A
 * deletion is confirmed first and then sent through CalendarService within the entry's own Action.
 * Success brings a notification; otherwise the calendar is read again, so that the page follows
 * what the server really holds. The component doesn't change its list of entries itself.
 */
import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Actions } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import { DateFilter } from '../../ui/dates/date-filter';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { injectDeletionQuestion } from '../../ui/modals/deletion-question';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { NotificationService } from '../../ui/notifications/notification-service';
import { CleanHtml } from '../../ui/rich-text/clean-html/clean-html';
import { CalendarEntry } from '../calendar-month/calendar-entries';
import { CalendarService } from '../calendar-month/calendar-service';
import { calendarEventSourceColors, calendarEventSourceConstants } from './event-sources';

/** The entries of one day. */
@Component({
  selector: 'l-schedule-events',
  imports: [Busy, ChangeLimitOnScroll, CleanHtml, DateFilter, I18nPipe, SlicePipe, SvgUse],
  templateUrl: './l-schedule-events.html',
  styleUrl: './l-schedule-events.scss',
})
export class LScheduleEvents {
  private readonly _askToDelete = injectDeletionQuestion();
  private readonly _calendarService = inject(CalendarService);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _own = ownDialogs();

  readonly events = input.required<CalendarEntry[]>();

  /**
   * A template reaches just the members of its class, so the imported constants are offered as
   * fields.
   */
  protected readonly colors = calendarEventSourceColors;
  protected readonly ownSource = calendarEventSourceConstants.QUORVEL;
  /**
   * Keeps the state of a deletion per entry, so one that is under way doesn't block the others.
   */
  protected readonly deletions = new Actions<CalendarEntry>();

  protected showNotes({ notes }: CalendarEntry): void {
    // Here the title is already translated, while the dialog's own title below is given as a key.
    // The dialog's bind compares the two titles it receives and drops the heading if they are
    // equal. Missing notes become an empty text, so the body is a string in any case.
    const scope = { title: this._languageService.translate('EVENT.NOTES'), body: notes ?? '' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-html-message', scope, { title: 'EVENT.NOTES' }));
  }

  protected async delete(entry: CalendarEntry): Promise<void> {
    // A refusal ends it here, before the Action runs and before anything is sent.
    if (!(await this._askToDelete(entry.description))) return;
    // Both callbacks discard their promises with void, so the Action doesn't wait for the
    // notification or for the second reading. That reading therefore needs its own catch, or its
    // failure would go unhandled.
    await this.deletions.of(entry).run(() => this._calendarService.deleteEvent(entry), {
      done: () =>
        void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.EVENT_DELETED' }),
      // It may have gone, though no answer came, or by somebody else's hand.
      undo: () => void this._calendarService.readAgain().catch(reportFault),
    });
  }
}
