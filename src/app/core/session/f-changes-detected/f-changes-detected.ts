import { Component, DoCheck, inject, input } from '@angular/core';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { I18nPipe } from '../../i18n/i18n-pipe';
import type { LeaveQuestion } from '../blocked-transition-service';

/** Asks whether to leave work that is not saved. */
@Component({
  selector: 'f-changes-detected',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      <p [id]="modalHandle.sentenceId">{{ 'FORM.UNSAVED_CHANGES' | i18n }}</p>
    </div>
    <div class="modal__foot">
      <button type="button" class="button" (click)="modalHandle.cancel()">{{ 'COMMON.NO' | i18n }}</button>
      <button type="button" class="button _main" (click)="leave()">
        {{ 'COMMON.YES' | i18n }}
      </button>
    </div>
  `,
})
export class FChangesDetected implements DoCheck {
  protected readonly modalHandle = inject(ModalHandle);

  readonly scope = input.required<LeaveQuestion>();

  /** Nothing is lost any more once a save has worked behind the question. */
  ngDoCheck(): void {
    if (!this.scope().isLost()) void Promise.resolve().then(() => this.leave());
  }

  protected leave(): void {
    this.scope().isYes = true;
    this.modalHandle.close();
  }
}
