/*
 * Edits one entry of the bank and leaves saving and removing to the parent, which it tells by an
 * event. Typed text goes straight into the entry object that the parent holds, and marks it as
 * changed, which the save button waits for. Variables picked in a dialog are added by the same
 * method as typing. The action passed in shows what is running for this entry and blocks removal
 * until it ends.
 */
import { Component, inject, input, output } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { CommentEntry } from './bank-texts';
import { Variables } from './comment-bank-service';

/** One comment of the bank, to edit, save and remove. */
@Component({
  selector: 'f-comment-bank',
  imports: [BInputContainer, Busy, I18nPipe, WithFloatLabel],
  template: `
    @let entry = comment();
    <b-input-container caption="COMMENT_BANK.COMMENT">
      <textarea
        #field
        withFloatLabel
        [placeholder]="'COMMENT_BANK.TEXT' | i18n"
        [value]="entry.comment"
        (input)="onCommentChange(field.value)"
      ></textarea>
    </b-input-container>
    <div>
      <button type="button" class="button _quiet" (click)="showVariablesModal()">
        {{ 'COMMENT_BANK.ADD_VARIABLES' | i18n }}
      </button>
      <button
        type="button"
        class="button _danger"
        [disabled]="action().isRunning"
        [attr.aria-label]="('ACTION_WORD.REMOVE' | i18n) + ': ' + entry.comment"
        (click)="remove.emit()"
      >
        {{ 'ACTION_WORD.REMOVE' | i18n }}
      </button>
      <button
        type="button"
        class="button _main"
        [busy]="action()"
        [disabled]="!entry.changed || !entry.comment.trim()"
        (click)="save.emit()"
      >
        {{ 'ACTION_WORD.SAVE' | i18n }}
      </button>
    </div>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s2);
      padding-block-start: var(--s4);
      border-block-start: 1px solid var(--rule);
    }
    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s2);
    }
    ._quiet {
      margin-inline-end: auto;
    }
  `,
})
export class FCommentBank {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _own = ownDialogs();

  readonly comment = input.required<CommentEntry>();
  readonly variables = input.required<Variables>();
  /** The entry's save or removal. */
  readonly action = input.required<Action>();
  /**
   * Carries no value, as the parent binds the handler to the entry itself.
   */
  readonly save = output();
  readonly remove = output();

  protected onCommentChange(comment: string): void {
    // Changed in place, because the parent reads this same object when it saves, merges a reload
    // or holds back a departure. The mark is set on any input, even if the text ends up as it was
    // before.
    Object.assign(this.comment(), { comment, changed: true });
  }

  protected showVariablesModal(): void {
    const variables = this.variables();
    // The parent starts with an empty object and falls back to one when the answer has no
    // variables. The dialog would then offer nothing, so a notification takes its place.
    if (!Object.keys(variables).length) {
      void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.VARIABLES_MISSING' });
      return;
    }
    const onSelect = ({ variable }: { variable: string }) => {
      // The text is read at the moment of the choice, and the variable goes to its end, not to the
      // cursor. "Reads well " becomes "Reads well" plus one space and the variable; an empty text
      // gets a leading space, which the parent trims off when it saves.
      this.onCommentChange(`${this.comment().comment.trim()} ${variable}`);
      // The const is declared below, so onSelect must not be called before showModalWithTemplates
      // has returned.
      handle.close();
    };
    const handle: ModalHandle = this._modalDefaultService.showModalWithTemplates(
      'modal-add-variable',
      { variables, onSelect },
      { title: 'COMMENT_BANK.ADD_VARIABLE' },
    );
    this._own(handle);
  }
}
