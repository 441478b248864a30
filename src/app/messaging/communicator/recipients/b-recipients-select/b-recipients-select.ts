import { NgTemplateOutlet } from '@angular/common';
import { Component, inject } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LanguageService } from '../../../../core/i18n/language-service';
import { PermissionService } from '../../../../core/session/permission-service';
import { RoleFlagsService } from '../../../../core/session/role-flags-service';
import { AttachmentsService } from '../../../../ui/files/attachments-service';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { DeviceService } from '../../../../ui/layout/device-service';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BSelect } from '../../../../ui/selects/b-select/b-select';
import { CommunicatorDataService } from '../../../services/communicator-data-service';
import { MessageRecipient } from '../../../services/recipient-records';
import { channelName } from '../../channel-name';
import { RecipientKinds } from '../recipient-kinds/recipient-kinds';
import { TSelectRecipients } from '../t-select-recipients/t-select-recipients';
import { UNDELIVERABLE_HEADINGS, undeliverableRows } from '../undeliverable-list';

/** The step before the composer: who gets the message, on which channel, and who can't be reached. */
@Component({
  selector: 'b-recipients-select',
  imports: [BSelect, Busy, I18nPipe, NgTemplateOutlet, RecipientKinds, SvgUse, TSelectRecipients],
  templateUrl: './b-recipients-select.html',
  styleUrl: './b-recipients-select.scss',
})
export class BRecipientsSelect {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _communicator = inject(CommunicatorDataService);
  private readonly _languageService = inject(LanguageService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _permissionService = inject(PermissionService);
  protected readonly device = inject(DeviceService);
  protected readonly modalHandle = inject(ModalHandle);
  protected readonly roles = inject(RoleFlagsService);

  protected readonly data = this._communicator.recipientsData;
  protected readonly channels = this._communicator.steps.messageTypes.map((type) => ({
    type,
    name: this._languageService.translate(channelName(type)),
  }));
  protected readonly moving = new Action('load');

  protected get unreachableParents(): MessageRecipient[] {
    return this.data.withRole('Parent').filter(({ available }) => !available);
  }

  protected get hasParentOptions(): boolean {
    return (
      this.roles.isEmployee &&
      this.data.recipientsButtons.some(({ key, isClicked }) => key === 'parents' && isClicked) &&
      this._permissionService.hasCapability('communicator.custom_parent_options.enabled')
    );
  }

  protected downloadParentsContacts(): void {
    const translate = (key: string) => this._languageService.translate(key);
    const rows = undeliverableRows(this.unreachableParents, this.data.regarding);
    this._attachmentsService
      .downloadCSV(
        [UNDELIVERABLE_HEADINGS.map(translate), ...rows],
        translate('COMMUNICATOR.UNDELIVERABLE_LIST_FILENAME'),
      )
      .catch(reportFault);
  }

  protected showParentOptionsModal(): void {
    this._modalDefaultService.showModalWithTemplates('modal-parent-options', undefined, {
      title: 'COMMUNICATOR.OPTIONS',
    });
  }

  /** The dialogs close when the composer opens; should its code not come, the ticks are still there. */
  protected next(): void {
    void this.moving.run(() => this._communicator.steps.goToComposer());
  }
}
