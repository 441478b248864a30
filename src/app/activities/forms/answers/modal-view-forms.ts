import { Component, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { LanguageService } from '../../../core/i18n/language-service';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { FormRecord } from '../form-records';
import { FViewForms } from './f-view-forms/f-view-forms';
import { respondentsOf } from './form-answers';

export interface ViewFormsScope {
  onInit: () => Promise<FormRecord>;
  /** The viewer reads their own answers. */
  personal?: boolean;
  /** Follows each answer that is taken back. */
  onModified?: () => void;
}

/** Loads a form with its answers; without them there is nothing to stay open for. */
@Component({
  selector: 'modal-view-forms',
  imports: [BLoader, FViewForms],
  template: `
    @if (form) {
      <f-view-forms
        [form]="form"
        [reload]="scope().onInit"
        [personal]="!!scope().personal"
        [onModified]="scope().onModified"
      />
    } @else {
      <div class="modal__body"><b-loader /></div>
    }
  `,
})
export class ModalViewForms implements OnInit {
  private readonly _isEmployee = inject(RoleFlagsService).isEmployee;
  private readonly _languageService = inject(LanguageService);
  private readonly _modalHandle = inject(ModalHandle);

  readonly scope = input.required<ViewFormsScope>();

  protected form: FormRecord | null = null;

  async ngOnInit(): Promise<void> {
    try {
      const form = await this.scope().onInit();
      // One's own answers stand in the fields, and the school may name the respondents to the sender alone.
      const isOwn = !this._isEmployee || this.scope().personal;
      if (isOwn || respondentsOf(form).answered.length) this.form = form;
      else console.warn(this._languageService.translate('ERROR_NOTIFICATION.EXPECTED_LEARNER_OR_EMPLOYEE'));
    } catch (failure) {
      reportFault(failure);
    }
    if (!this.form) this._modalHandle.close();
  }
}
