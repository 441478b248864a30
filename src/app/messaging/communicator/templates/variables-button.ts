/*
 * Loads the variables for the draft's recipients, offers them in a modal and puts the chosen one
 * into the message. The place of the cursor is saved before the request and restored just before
 * the insertion, since the modal comes in between. The draft is read once at the click and handed
 * along, so the word ends up in the message it was asked for.
 */
import { Component, OnDestroy, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Latest } from '../../../core/flow/latest';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../../ui/forms/busy';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { MessageVariables } from '../../services/message-model';
import { MessageSending } from '../../services/message-sending';
import { MessageDraft } from '../message-draft';

/** Puts a placeholder into the message, which the server fills in for each recipient. */
@Component({
  selector: 'variables-button',
  imports: [Busy, I18nPipe],
  template: `
    <button type="button" class="button _wide" [busy]="loading" (click)="openVariablesModal()">
      {{ 'COMMUNICATOR.ADD_VARIABLES' | i18n }}
    </button>
  `,
  styles: ':host { display: block }',
})
export class VariablesButton implements OnDestroy {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _sending = inject(MessageSending);
  protected readonly loading = new Latest();

  readonly draft = input.required<MessageDraft>();

  /**
   * A reply that comes after the button has gone must not open a modal any more.
   */
  ngOnDestroy(): void {
    this.loading.drop();
  }

  protected openVariablesModal(): void {
    const draft = this.draft();
    draft.editor?.saveRange();
    this.loading
      .run(
        () => this._sending.messageVariables(draft.recipientsData),
        (variables) => this._offer(variables, draft),
      )
      .catch(reportFault);
  }

  private _offer(variables: MessageVariables, draft: MessageDraft): void {
    // Stored even when empty, as the draft then knows the answer too; the error message below is
    // only for the user.
    draft.variables = variables;
    if (!Object.keys(variables).length) {
      this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.VARIABLES_MISSING' });
      return;
    }
    // It refers to handle, which is assigned further down. That works as long as it runs after
    // showModalWithTemplates has returned; a call during that method would throw.
    const onSelect = ({ variable }: { variable: string }) => {
      // A second click on a closing modal would otherwise insert the word twice.
      if (handle.isClosed) return;
      // A covered page takes no focus, and whoever writes goes on behind the word.
      handle.close();
      addVariableToContent(variable, draft);
    };
    const handle: ModalHandle = this._modalDefaultService.showModalWithTemplates(
      'modal-add-variable',
      { variables, onSelect },
      { title: 'COMMUNICATOR.ADD_VARIABLE' },
    );
  }
}

/**
 * With an editor the word goes to the restored range. Without one it is added at the end, whatever
 * the cursor's position: "Dear " becomes "Dear " followed by the variable.
 */
function addVariableToContent(variable: string, draft: MessageDraft): void {
  if (draft.editor) {
    draft.editor.restoreRange();
    draft.editor.insertText(variable);
  } else draft.text += variable;
}
