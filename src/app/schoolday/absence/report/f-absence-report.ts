/*
 * Collects the dates, reason and files of a child's absence and sends them to the school. `submit`
 * checks the form and fixes the child and the report, `_sendReport` creates the report and then
 * sends its files, and `_finish` tells the user and goes home. The `sending` action runs these
 * steps, and `upload` holds the files and the record they belong to, so that a second try can go
 * on from the first. Until the report is sent, a form with any content holds the user on the page.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { Action } from '../../../core/flow/action';
import { Creations } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Once } from '../../../core/request/once';
import { RequestService } from '../../../core/request/request-service';
import { isMoving } from '../../../core/routing/last-move-wins';
import { holdWhile } from '../../../core/session/blocked-transition-service';
import { UserService } from '../../../core/session/user-service';
import { CommunicatorDataService } from '../../../messaging/services/communicator-data-service';
import { MenuService } from '../../../screens/services/menu-service';
import { BDateTimeSelect } from '../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../ui/dates/date-formats';
import { dayjs, readDate } from '../../../ui/dates/dates';
import { BAttachments } from '../../../ui/files/b-attachments/b-attachments';
import { Upload } from '../../../ui/files/upload';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { AbsenceReport } from '../absence-records';

/** A parent tells the school when and why their child is away. */
@Component({
  selector: 'f-absence-report',
  imports: [BAttachments, BDateTimeSelect, BInputContainer, Busy, I18nPipe, WithFloatLabel],
  templateUrl: './f-absence-report.html',
  styleUrl: './f-absence-report.scss',
})
export class FAbsenceReport {
  private readonly _communicatorDataService = inject(CommunicatorDataService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _isComplete = injectFormCheck();
  private readonly _notificationService = inject(NotificationService);
  private readonly _requestService = inject(RequestService);
  private readonly _userService = inject(UserService);
  protected readonly menuService = inject(MenuService);

  protected readonly formats = formats;
  private readonly _reports = new Creations<AbsenceReport>();
  protected readonly sending = new Action();
  protected readonly upload = new Upload();
  protected startDate: string | null = null;
  /**
   * Kept as it was picked, even while the getter hides it, so an end comes back if the start is
   * moved before it again.
   */
  private _endDate: string | null = null;
  protected reason = '';
  /** The form is still there for a moment after that. */
  protected isSent = false;

  constructor() {
    const isFilled = () => !!(this.startDate || this.endDate || this.reason.trim() || this.upload.documents.length);
    // `isSent` is part of the condition because the fields keep their content after sending and
    // would otherwise still hold the page when `_finish` goes home.
    holdWhile(() => !this.isSent && isFilled());
  }

  /** An end that is not after the start is none: of two bare days both begin at the same hour. */
  protected get endDate(): string | null {
    // Compares text, which needs both dates in one format that sorts by time. With a start of
    // 2026-03-02 09:00, an end of 09:00 that day gives null and 10:00 is kept; with no start any
    // end is kept.
    return this._endDate && this._endDate > (this.startDate ?? '') ? this._endDate : null;
  }

  protected set endDate(date: string | null) {
    this._endDate = date;
  }

  protected get isAllDay(): boolean {
    // Looks at the clock times alone, so 00:00 on one day to 23:59 two days later is all day too.
    return !!this.startDate?.endsWith('00:00') && !!this.endDate?.endsWith('23:59');
  }

  protected get maxFileSize(): number | undefined {
    return this._userService.user?.miscellaneous?.upload?.max_attachment_size_communicator;
  }

  /** A report that has gone without files is followed by none. */
  protected get takesFiles(): boolean {
    return !this.isSent && (!this.sending.isRunning || this.upload.documents.length > 0);
  }

  /**
   * Takes the day of the start, or today if there is none, and replaces any end: 2026-03-02 09:30
   * becomes 00:00 to 23:59 of that day.
   */
  protected setAllDay(): void {
    const day = readDate(this.startDate, formats.apiDateTime) ?? dayjs();
    this.startDate = day.startOf('day').format(formats.apiDateTime);
    this.endDate = day.endOf('day').format(formats.apiDateTime);
  }

  protected submit(event: Event, text: HTMLTextAreaElement): void {
    event.preventDefault();
    const child = this._userService.user?.activeChild;
    // The trimmed text is written into the field as well, so that a reason of mere spaces is
    // already empty there when the form is checked.
    this.reason = text.value = text.value.trim();
    if (!this._isComplete(event.target as HTMLFormElement)) return;
    if (!child) {
      void this._notificationService.showErrorNotification({ text: 'ABSENCE_MANAGEMENT.CHOOSE_CHILD' });
      return;
    }
    const report = { learner_id: child.id, reason: this.reason, start: this.startDate!, end: this.endDate! };
    void this.sending.run(() => this._sendReport(report), { done: () => this._finish(child.forename) });
  }

  /**
   * The school counts an absence at once, and not only with its files. So after a broken upload an unchanged report gets
   * those that it lacks, or none if they were removed. It is made again only where half a file has arrived, which can't be
   * taken back.
   */
  private async _sendReport(report: AbsenceReport): Promise<unknown> {
    const hasFiles = this.upload.documents.length > 0;
    const params = { ...report, ...(hasFiles && { has_attachments: true }) };
    const send = (once: Once) =>
      this._requestService.getData<{ message_id: string }>('absence', 'send_report', params, once);
    const create = async () => (await this._reports.of(report.learner_id).send(report, send))!;
    // Without files and without an earlier record there is nothing to resume, and a plain creation
    // is enough. Otherwise `recordFor` supplies the message that the files belong to, with
    // `create` for when it has none to reuse.
    if (!hasFiles && !this.upload.hasRecordOf(report)) return create();
    const { message_id } = await this.upload.recordFor(report, create);
    return this._communicatorDataService.sendAttachments(message_id, this.upload);
  }

  private _finish(NAME: string): void {
    this.isSent = true;
    void this._notificationService.showSuccessNotification({
      text: 'SUCCESS_NOTIFICATION.REPORT_SENT',
      params: { NAME },
    });
    // The answer can come after the user has left or while they are leaving, and going home would
    // then pull them off the page they chose.
    if (!this._destroyRef.destroyed && !isMoving(this._globals)) this.menuService.goHome();
  }
}
