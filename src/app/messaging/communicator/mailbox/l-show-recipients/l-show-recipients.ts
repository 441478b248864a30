import { NgTemplateOutlet, SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../../../ui/layout/change-limit-on-scroll';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { BPhoto } from '../../../../ui/photos/b-photo/b-photo';
import { LazyPhoto } from '../../../../ui/photos/lazy-photo';
import { PhotoElement } from '../../../../ui/photos/photo-element';
import { SentRecipient } from '../../../services/message-records';
import { DeliveryIcon } from '../delivery-icon';
import { stateOfRecipient } from '../delivery-state';
import { messagePhotos } from '../message-photos';

/** Whom a sent message has reached and who has read it; a row that failed opens to say why. */
@Component({
  selector: 'l-show-recipients',
  imports: [
    BPhoto,
    ChangeLimitOnScroll,
    DeliveryIcon,
    I18nPipe,
    LazyPhoto,
    NgTemplateOutlet,
    PhotoElement,
    SlicePipe,
    SvgUse,
  ],
  templateUrl: './l-show-recipients.html',
  styleUrl: './l-show-recipients.scss',
})
export class LShowRecipients {
  protected readonly modalHandle = inject(ModalHandle);
  protected readonly photos = messagePhotos(1);
  protected readonly stateOf = stateOfRecipient;

  readonly recipients = input.required<SentRecipient[]>();
}
