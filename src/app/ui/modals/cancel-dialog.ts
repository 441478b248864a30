import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { ModalHandle } from './modal-handle';

/** The quiet button in a dialog's foot that turns the dialog down. It says "Cancel", or what it is given the key of. */
@Component({
  selector: 'button[cancelDialog]',
  imports: [I18nPipe],
  template: `{{ cancelDialog() || 'ACTION_WORD.CANCEL' | i18n }}`,
  host: { type: 'button', class: 'button _quiet', '(click)': 'modalHandle.cancel()' },
})
export class CancelDialog {
  protected readonly modalHandle = inject(ModalHandle);

  readonly cancelDialog = input('');
}
