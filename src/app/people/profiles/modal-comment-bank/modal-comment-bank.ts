/*
 * Lets the ticks of one section's comment bank be changed in place and either announced or undone.
 * The ticks are noted when the modal opens; confirming compares them with the present ones and
 * emits updateCommentBank if any differ, while cancelling writes them back. Both rely on the bank
 * keeping its order and length while the modal is open, since ticks are matched by position.
 */
import { Component, OnInit, inject, input } from '@angular/core';
import { AppEvents } from '../../../core/events/app-events';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { BankComment, LProfilesCommentBank } from '../../shared/l-profiles-comment-bank/l-profiles-comment-bank';

export interface CommentBankScope {
  section: { comment_bank: BankComment[] };
}

declare module '../../../core/events/app-events' {
  interface AppEventPayloads {
    /** Other sentences of a section's comment bank have been ticked. */
    updateCommentBank: CommentBankScope;
  }
}

/** Ticks sentences for a section of a learner's profile; turned down, it leaves the ticks as they were. */
@Component({
  selector: 'modal-comment-bank',
  imports: [CancelDialog, I18nPipe, LProfilesCommentBank],
  template: `
    <div class="modal__body">
      <l-profiles-comment-bank [commentBank]="scope().section.comment_bank" />
    </div>
    <div class="modal__foot">
      <button cancelDialog></button>
      <button type="button" class="button _main" (click)="confirmAction()">{{ 'ACTION_WORD.CONFIRM' | i18n }}</button>
    </div>
  `,
})
export class ModalCommentBank implements OnInit {
  private readonly _appEvents = inject(AppEvents);
  private readonly _modalHandle = inject(ModalHandle);
  private _ticksBefore: boolean[] = [];

  readonly scope = input.required<CommentBankScope>();

  /**
   * The required input can't be read in the constructor, as it has no value yet.
   */
  ngOnInit(): void {
    this._ticksBefore = this._comments.map((comment) => comment.is_selected);
    void this._modalHandle.closed.then(({ isCancel }) => isCancel && this._restore());
  }

  protected confirmAction(): void {
    // Ticking and then unticking a sentence counts as no change: false, true, false ends equal to
    // the noted false.
    const hasChanged = this._comments.some((comment, index) => comment.is_selected !== this._ticksBefore[index]);
    if (hasChanged) this._appEvents.emit('updateCommentBank', this.scope());
    this._modalHandle.close();
  }

  private get _comments(): BankComment[] {
    return this.scope().section.comment_bank;
  }

  private _restore(): void {
    // Changes the comments themselves, because the section outside the modal holds the same
    // objects.
    this._comments.forEach((comment, index) => (comment.is_selected = this._ticksBefore[index]));
  }
}
