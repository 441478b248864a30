/*
 * Shows the previewed message with its recipients and sends it, at once or at a chosen time. It
 * holds nothing but the date; the texts, the request, the function that submits and the Creation
 * that guards the sending are all handed in. Pressing send describes the message to that Creation,
 * which gets submit as the way to carry it out.
 */
import { SlicePipe } from '@angular/common';
import { Component, input } from '@angular/core';
import { Creation } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Once } from '../../../core/request/once';
import { learnerPhotos } from '../../../people/shared/learner-photos';
import { PrUserError, UserWithError } from '../../../people/shared/pr-user-error/pr-user-error';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { Busy } from '../../../ui/forms/busy';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { LazyPhoto } from '../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../ui/photos/photo-element';
import { PhotoRow } from '../../../ui/photos/photo-row';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { SentText } from '../../services/message-sending';
import { MessageText } from '../document-message';

/** The message as one family will get it, and whom it will not reach; from here it is sent, now or later. */
@Component({
  selector: 'b-preview-documents',
  imports: [
    BDateTimeSelect,
    Busy,
    CancelDialog,
    ChangeLimitOnScroll,
    CleanHtml,
    I18nPipe,
    LazyPhoto,
    PhotoElement,
    PrUserError,
    SlicePipe,
  ],
  templateUrl: './b-preview-documents.html',
  styleUrl: './b-preview-documents.scss',
})
export class BPreviewDocuments {
  readonly users = input.required<(UserWithError & PhotoRow)[]>();
  readonly report = input.required<MessageText>();
  /**
   * Goes into the description of what is sent and is not itself submitted; submit already knows
   * its content.
   */
  readonly request = input.required<object>();
  readonly sending = input.required<Creation<SentText>>();
  /**
   * Gets undefined as the date when no time was chosen, and the once value that the Creation
   * supplies, which has to be passed on to the request.
   */
  readonly submit = input.required<(date: string | undefined, once: Once) => Promise<unknown>>();
  /**
   * The input holds a function, so reading the signal in send yields the callback and does not run
   * it.
   */
  readonly onSent = input.required<() => void>();

  protected readonly formats = formats;
  /** What is planned for a time that is over would go out at once. */
  protected readonly openedAt = new Date();
  protected readonly photos = learnerPhotos();
  protected readonly scrollConfig = { startCount: 15, increaseBy: 10 };
  /**
   * Stays null unless a time is picked.
   */
  protected date: string | null = null;

  protected send(): void {
    // Both null and an empty string become undefined, which stands for sending without a planned
    // time.
    const date = this.date || undefined;
    // The school fills in the words of each family.
    const sent = { ...this.request(), text: this.report().subject ?? null, isTemplate: true, date };
    void this.sending().make(sent, (once) => this.submit()(date, once), { done: this.onSent() });
  }
}
