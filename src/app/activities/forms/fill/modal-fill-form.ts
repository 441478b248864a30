import { Component, OnInit, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { FormField, FormRecord } from '../form-records';
import { FQuiz } from './f-quiz/f-quiz';

export interface FillFormScope {
  onInit: () => Promise<{ form: FormRecord }>;
  /** Sends the answers and closes the dialog; rejects when they were not taken. */
  onSave: (filled: { fields: FormField[] }) => Promise<unknown>;
  onClose: () => void;
}

/** Loads a form anew for each attempt to fill it in. */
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
  readonly scope = input.required<FillFormScope>();

  protected form: FormRecord | null = null;

  ngOnInit(): void {
    this.scope()
      .onInit()
      .then(({ form }) => (this.form = form), reportFault);
  }
}
