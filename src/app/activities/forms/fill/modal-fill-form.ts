import { Component, OnInit, inject, input } from '@angular/core';
import { HELD_BACK, reportFault } from '../../../core/faults/faults';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { withAnswersOf } from '../form-fields';
import { FormField, FormRecord } from '../form-records';
import { FQuiz } from './f-quiz/f-quiz';

export interface FillFormScope {
  onInit: () => Promise<{ form: FormRecord }>;
  /** Sends the answers and closes the dialog; rejects when they were not taken. */
  onSave: (filled: { fields: FormField[] }) => Promise<unknown>;
  onClose: () => void;
}

/** Loads a form anew for each attempt to fill it in; without it there is nothing to stay open for. */
@Component({
  selector: 'modal-fill-form',
  imports: [BLoader, FQuiz],
  template: `
    @if (form) {
      <f-quiz [form]="form" [onSave]="save" (cancelled)="scope().onClose()" />
    } @else {
      <div class="modal__body"><b-loader /></div>
    }
  `,
})
export class ModalFillForm implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);

  readonly scope = input.required<FillFormScope>();

  protected form: FormRecord | null = null;

  async ngOnInit(): Promise<void> {
    // Answers that were brought over to a changed form stand in fields that nobody has touched.
    this._modalHandle.holdsMore = () => !!this.form?.fields.some(({ value }) => value);
    try {
      this.form = (await this.scope().onInit()).form;
    } catch (failure) {
      reportFault(failure);
      this._modalHandle.close();
    }
  }

  /** Staff may have changed the questions meanwhile, and an answer counts for the question that was read. */
  protected readonly save = async ({ fields }: { fields: FormField[] }) => {
    const { form } = await this.scope().onInit();
    if (withAnswersOf(fields, form.fields)) return this.scope().onSave({ fields });
    this.form = form;
    void this._notificationService.showErrorNotification({ text: 'FORM.QUESTIONS_CHANGED' });
    throw HELD_BACK;
  };
}
