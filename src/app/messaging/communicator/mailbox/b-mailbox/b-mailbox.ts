import { Component, DestroyRef, DoCheck, Injector, OnInit, afterNextRender, inject, viewChild } from '@angular/core';
import { AppEvents } from '../../../../core/events/app-events';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { BCheckbox } from '../../../../ui/forms/b-checkbox/b-checkbox';
import { DeviceService } from '../../../../ui/layout/device-service';
import { UiEmpty } from '../../../../ui/layout/ui-empty/ui-empty';
import { ModalDefaultService } from '../../../../ui/modals/modal-default-service';
import { Mailbox } from '../../../services/mailbox';
import { Folder } from '../../../services/message-records';
import { BShowMessage } from '../b-show-message/b-show-message';
import { LMessages } from '../l-messages/l-messages';
import { MailboxPages } from '../mailbox-pages/mailbox-pages';
import { MessageAddress } from '../message-address';

/** The folders and their list, with the open message beside it; on a phone in its place. */
@Component({
  selector: 'b-mailbox',
  imports: [BCheckbox, BShowMessage, I18nPipe, LMessages, MailboxPages, UiEmpty],
  templateUrl: './b-mailbox.html',
  styleUrl: './b-mailbox.scss',
})
export class BMailbox implements OnInit, DoCheck {
  private readonly _deviceService = inject(DeviceService);
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _address = new MessageAddress();
  private readonly _message = viewChild(BShowMessage);
  protected readonly mailbox = inject(Mailbox);

  protected readonly folders: { type: Folder; name: string }[] = [
    { type: 'received', name: 'COMMUNICATOR.RECEIVED' },
    { type: 'sent', name: 'COMMUNICATOR.SENT' },
  ];

  constructor() {
    const showNew = () => void this.mailbox.showNew(null).catch(reportFault);
    inject(DestroyRef).onDestroy(inject(AppEvents).on('messages.asked', showNew));
  }

  ngOnInit(): void {
    const { message } = this._address;
    if (message && !this.mailbox.selectedMessage) this.uiOnParamsChanged({ message });
  }

  /** The browser's way back and forward. */
  uiOnParamsChanged({ message }: { message?: string }): void {
    if (this._deviceService.isMobileScreen()) this.mailbox.openMessage(message);
  }

  ngDoCheck(): void {
    this._address.follow(this.isListCovered ? String(this.mailbox.selectedMessage!.id) : undefined);
  }

  protected get isListCovered(): boolean {
    return !!this.mailbox.selectedMessage && this._deviceService.isMobileScreen();
  }

  protected focusMessage(): void {
    afterNextRender(() => this._message()?.focus(), { injector: this._injector });
  }

  protected toggleMessagesType(folder: Folder): void {
    const isShown = folder === this.mailbox.viewedMessagesType;
    if (this.mailbox.isLoading || (isShown && folder === 'sent')) return;
    (isShown ? this.mailbox.showNew() : this.mailbox.toggleMessagesType(folder)).catch(reportFault);
  }

  protected showArchive(archived: boolean): void {
    this.mailbox.showArchive(archived).catch(reportFault);
  }

  protected openMarkMessagesAsReadModal(): void {
    void this._modalDefaultService.confirm({
      title: 'ACTION_WORD.CONFIRM',
      message: 'COMMUNICATOR.MARK_ALL_AS_READ_CONFIRMATION',
      onYes: () => this.mailbox.markMessagesAsRead(),
    });
  }
}
