import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ModalHandle } from '../../../ui/modals/modal-handle';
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
      <f-quiz [form]="form" [onSave]="scope().onSave" (cancelled)="scope().onClose()" />
    } @else {
      <div class="modal__body"><b-loader /></div>
    }
  `,
})
export class ModalFillForm implements OnInit {
  private readonly _modalHandle = inject(ModalHandle);

  readonly scope = input.required<FillFormScope>();

  protected form: FormRecord | null = null;

  async ngOnInit(): Promise<void> {
    try {
      this.form = (await this.scope().onInit()).form;
    } catch (failure) {
      reportFault(failure);
      this._modalHandle.close();
    }
  }
}
