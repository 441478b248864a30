import { Component, ElementRef, OnInit, inject, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { markOf } from '../../services/registers-marks';
import { RegistersService } from '../../services/registers-service';

/** What a teacher notes beside a learner's mark: a comment, and how late somebody came. */
@Component({
  selector: 'f-comment',
  imports: [BInputContainer, CancelDialog, I18nPipe, WithFloatLabel],
  templateUrl: './f-comment.html',
})
export class FComment implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _registersService = inject(RegistersService);
  private readonly _text = viewChild.required<ElementRef<HTMLTextAreaElement>>('text');
  private readonly _learner = this._registersService.selectedStudentForComment;
  private readonly _mark = this._learner && markOf(this._learner, this._registersService.currentPeriodId);

  /** As they were when the form opened; the fields hold what is written since. */
  protected comment = '';
  protected minutesLate: number | '' = '';

  ngOnInit(): void {
    this.comment = this._mark?.comments ?? '';
    this.minutesLate = this._mark?.minutes_late || '';
    setTimeout(() => this._text().nativeElement.focus());
  }

  protected addComment(event: Event, { value: comment }: HTMLTextAreaElement, minutes: HTMLInputElement): void {
    event.preventDefault();
    if (!minutes.validity.valid) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.INVALID_VALUE' });
      return;
    }
    const minutesLate = Number(minutes.value) || null;
    if (this._learner) Object.assign(this._learner, { comment, minutes_late: minutesLate });
    if (this._mark) Object.assign(this._mark, { comments: comment, minutes_late: minutesLate });
    this._modalHandle.close();
  }
}
