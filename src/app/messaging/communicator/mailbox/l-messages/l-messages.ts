import { Component, ElementRef, afterNextRender, afterRenderEffect, inject, input, output } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { LazyPhoto } from '../../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../../ui/photos/photo-element';
import { Mailbox } from '../../../services/mailbox';
import { CommunicatorMessage } from '../../../services/message-records';
import { channelName } from '../../channel-name';
import { DeliveryIcon } from '../delivery-icon';
import { stateOfMessage } from '../delivery-state';
import { LPhotos } from '../l-photos/l-photos';
import { MessageDay } from '../message-day';
import { MessageLine } from '../message-line';
import { messagePhotos } from '../message-photos';
import { getFormattedRecipientNames } from '../message-texts';

/** The loaded page of a folder, a row for each message. */
@Component({
  selector: 'l-messages',
  imports: [DeliveryIcon, I18nPipe, LazyPhoto, LPhotos, MessageDay, MessageLine, PhotoElement],
  templateUrl: './l-messages.html',
  styleUrl: './l-messages.scss',
})
export class LMessages {
  private _opener: HTMLElement | null = null;
  protected readonly mailbox = inject(Mailbox);
  protected readonly photos = messagePhotos(4);
  protected readonly namesOf = getFormattedRecipientNames;
  protected readonly channelName = channelName;
  protected readonly stateOf = stateOfMessage;

  /** The open message has taken the list's place. Afterwards one goes on from its row. */
  readonly isCovered = input(false);
  readonly opened = output<void>();

  constructor() {
    // Where the window scrolls, the page buttons have left it at the list's end.
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => list.getBoundingClientRect().top < 0 && window.scrollTo(0, 0));
    afterRenderEffect(() => {
      if (!this.isCovered()) this._opener?.focus();
    });
  }

  protected get today(): number {
    return new Date().setHours(0, 0, 0, 0);
  }

  protected get isSent(): boolean {
    return this.mailbox.viewedMessagesType === 'sent';
  }

  protected openMessage(message: CommunicatorMessage, row: HTMLElement): void {
    this._opener = row;
    this.mailbox.openMessage(message.id);
    this.opened.emit();
    if (!this.isSent && !message.read) this.mailbox.markMessageAsRead(message.id).catch(reportFault);
  }
}
