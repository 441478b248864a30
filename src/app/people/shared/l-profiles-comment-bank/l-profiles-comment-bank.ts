import { Component, input } from '@angular/core';

export interface BankComment {
  id: string;
  is_selected: boolean;
  text?: string;
  comment?: string;
}

/** The sentences of a comment bank, to tick. */
@Component({
  selector: 'l-profiles-comment-bank',
  template: `
    <ul>
      @for (comment of commentBank(); track $index) {
        <li>
          <label class="check">
            <input type="checkbox" [checked]="comment.is_selected" (change)="toggle(comment)" />
            <bdi>{{ comment.text || comment.comment }}</bdi>
          </label>
        </li>
      }
    </ul>
  `,
})
export class LProfilesCommentBank {
  readonly commentBank = input.required<BankComment[]>();

  /** A sentence can stand in several areas of the bank; all of them are ticked alike. */
  protected toggle({ id, is_selected }: BankComment): void {
    for (const comment of this.commentBank()) {
      if (comment.id === id) comment.is_selected = !is_selected;
    }
  }
}
