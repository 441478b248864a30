import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { safeLink } from '../../../core/utilities/safe-url';
import { ModalHandle } from '../modal-handle';

/** A notice to read and close; the school's own may lead on to a page. */
@Component({
  selector: 'f-notice',
  imports: [I18nPipe],
  template: `
    <div class="modal__body">
      <h3>{{ scope()?.title }}</h3>
      <p class="lines">{{ scope()?.body }}</p>
    </div>
    <div class="modal__foot">
      @if (address) {
        <a class="button" target="_blank" rel="noopener noreferrer" [href]="address">{{ link?.text }}</a>
      }
      <button type="button" class="button _main" (click)="modalHandle.close()">{{ 'ACTION_WORD.CLOSE' | i18n }}</button>
    </div>
  `,
  styles: '.lines { white-space: pre-line }',
})
export class FNotice {
  protected readonly modalHandle = inject(ModalHandle);

  readonly scope = input<{ title: string; body: string }>();

  protected readonly link = inject(UserService).user?.notice?.link;
  protected readonly address = safeLink(this.link?.url);
}
