import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../../core/session/permission-service';
import { RoleFlagsService } from '../../../../core/session/role-flags-service';
import { BDateTimeSelect } from '../../../../ui/dates/b-date-time-select/b-date-time-select';
import { formats } from '../../../../ui/dates/date-formats';
import { BCheckbox } from '../../../../ui/forms/b-checkbox/b-checkbox';
import { MessageDraft } from '../../message-draft';
import { TemplateSelect } from '../../templates/template-select';
import { VariablesButton } from '../../templates/variables-button';
import { BEditableEmailInput } from '../b-editable-email-input/b-editable-email-input';

/** What can be set beside a message's text: in the composer of a wide window, else in a dialog. */
@Component({
  selector: 'message-options',
  imports: [
    BCheckbox,
    BDateTimeSelect,
    BEditableEmailInput,
    I18nPipe,
    NgTemplateOutlet,
    TemplateSelect,
    VariablesButton,
  ],
  templateUrl: './message-options.html',
  styles: ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: var(--s4) }',
})
export class MessageOptions {
  private readonly _permissionService = inject(PermissionService);
  protected readonly roles = inject(RoleFlagsService);
  protected readonly formats = formats;
  /** What is planned for a time that is over would go out at once. */
  protected readonly openedAt = new Date();
  protected readonly emailDomain = String(
    this._permissionService.getCapabilityValue('communicator.email_domain') || '',
  );

  readonly draft = input.required<MessageDraft>();
  readonly isInDialog = input(false);

  protected get hasReplyAddress(): boolean {
    return !this.draft().recipientsData.isReply && this._permissionService.hasCapability('communicator.reply_to');
  }

  /** The log is about learners, so a message to colleagues has no place in it. */
  protected get isLogCheckboxVisible(): boolean {
    const isToStaff = this.draft().recipientsData.usersType === 'employees';
    return !isToStaff && this._permissionService.hasCapability('communicator.log.enabled');
  }
}
