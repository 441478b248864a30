import { Component, OnInit, input } from '@angular/core';
import { ColonPipe } from '../../../core/i18n/colon-pipe';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';

/** What was written about a learner's mark in the register. */
@Component({
  selector: 'modal-show-message',
  imports: [ColonPipe, I18nPipe, SvgUse],
  templateUrl: './modal-show-message.html',
  styles: `
    div:has(> h3) {
      display: flex;
      align-items: center;
      gap: var(--s2);
    }
    h3 {
      margin-block: var(--s1);
    }
    p {
      white-space: pre-line;
    }
  `,
})
export class ModalShowMessage implements OnInit {
  readonly comment = input<string | null>();
  readonly statutoryExplanation = input<string | null>();
  readonly onEdit = input<() => unknown>();
  readonly onCancel = input<() => unknown>();

  /** As they were when the dialog opened. */
  protected texts: { comment?: string | null; explanation?: string | null } = {};

  ngOnInit(): void {
    this.texts = { comment: this.comment(), explanation: this.statutoryExplanation() };
  }
}
