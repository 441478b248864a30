import { Component, ElementRef, OnInit, inject, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { markOf } from '../../services/registers-marks';
import { RegisterLearner, RegisterMark } from '../../services/registers-records';
import { RegistersService } from '../../services/registers-service';
import { RegisterDialogs } from '../register-dialogs';

/** The explanation that the law asks for with some marks. */
@Component({
  selector: 'f-statutory-explanation',
  imports: [CancelDialog, I18nPipe],
  templateUrl: './f-statutory-explanation.html',
  styles: `
    ._warning {
      color: var(--amber);
    }
    ._error {
      color: var(--red);
    }
  `,
})
export class FStatutoryExplanation implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  private readonly _registerDialogs = inject(RegisterDialogs);
  private readonly _registersService = inject(RegistersService);
  private readonly _field = viewChild.required<ElementRef<HTMLTextAreaElement>>('field');
  private _mark: RegisterMark | undefined;

  readonly student = input<RegisterLearner>();
  protected readonly charLimit = 500;
  protected text = '';

  ngOnInit(): void {
    const student = this.student();
    this._mark = student && markOf(student, this._registersService.currentPeriodId);
    this.text = this._mark?.statutory_explanation ?? '';
    setTimeout(() => {
      const field = this._field().nativeElement;
      field.value = this.text = (this.text + this._registerDialogs.typeAhead.take()).slice(0, this.charLimit);
      field.focus();
    });
  }

  protected onSubmit(event: Event): void {
    event.preventDefault();
    if (!this.text.trim()) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.STATUTORY_EXPLANATION' });
      return;
    }
    for (const record of [this._mark, this.student()]) {
      if (record) record.statutory_explanation = this.text;
    }
    this._modalHandle.close();
  }
}
