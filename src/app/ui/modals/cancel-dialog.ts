import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import type { Upload } from '../files/upload';
import { ModalHandle } from './modal-handle';

/**
 * The quiet button in a dialog's foot that turns the dialog down. It says "Cancel", or what it is given the key of. With
 * an `[upload]` it works while that saves in steps, and ends the save.
 */
@Component({
  selector: 'button[cancelDialog]',
  imports: [I18nPipe],
  template: `{{ cancelDialog() || 'ACTION_WORD.CANCEL' | i18n }}`,
  host: {
    type: 'button',
    class: 'button _quiet',
    '[class._stays]': 'upload()',
    '[attr.aria-disabled]': '(modalHandle.isSending && !upload()?.canStop) || null',
    '(click)': 'turnDown()',
  },
})
export class CancelDialog {
  protected readonly modalHandle = inject(ModalHandle);

  readonly cancelDialog = input('');
  readonly upload = input<Upload>();

  protected turnDown(): void {
    if (!this.upload()?.canStop) return this.modalHandle.turnDown();
    this.upload()!.stop();
    this.modalHandle.cancel();
  }
}
