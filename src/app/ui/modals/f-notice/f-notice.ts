import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UserService } from '../../../core/session/user-service';
import { ModalDefaultService } from '../modal-default-service';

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
      @if (link) {
        <a class="button" target="_blank" rel="noopener noreferrer" [href]="link.url">{{ link.text }}</a>
      }
      <button type="button" class="button _main" (click)="modalDefaultService.pop()">
        {{ 'ACTION_WORD.CLOSE' | i18n }}
      </button>
    </div>
  `,
  styles: '.lines { white-space: pre-line }',
})
export class FNotice {
  protected readonly modalDefaultService = inject(ModalDefaultService);

  readonly scope = input<{ title: string; body: string }>();

  protected readonly link = webLink(inject(UserService).user?.notice?.link);
}

/** Only an address of the web is worth a button. */
function webLink<L extends { url: string }>(link: L | null | undefined): L | null {
  return link && /^https?:\/\//i.test(link.url) ? link : null;
}
