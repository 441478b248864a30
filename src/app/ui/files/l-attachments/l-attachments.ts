/*
 * Lists attachments as buttons; a tap hands the attachment's id to the function given as
 * `download`. Nothing is fetched or remembered here: a row shows that it is busy as long as its
 * `isLoading` is true, and whoever supplies the list has to set that. An empty or missing list
 * shows a notice instead.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { Busy } from '../../forms/busy';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { UiEmpty } from '../../layout/ui-empty/ui-empty';

/** An attachment on the school server; `isLoading` while somebody fetches it. */
export interface ServerAttachment {
  /**
   * Rows are tracked by this, so it has to be unique within the list.
   */
  id: string | number;
  filename: string;
  isLoading?: boolean;
}

/** The attachments of something that was sent; a tap downloads one. */
@Component({
  selector: 'l-attachments',
  imports: [Busy, I18nPipe, SvgUse, UiEmpty],
  template: `
    <ul>
      @for (attachment of attachments(); track attachment.id) {
        <li>
          <button
            type="button"
            [busy]="{ isRunning: !!attachment.isLoading }"
            (click)="download()?.({ attachmentId: attachment.id })"
          >
            <svg-use name="attached-file" class="_small" />
            <bdi>{{ attachment.filename }}</bdi>
            @if (attachment.isLoading) {
              <span>{{ 'ATTACHMENT.DOWNLOADING' | i18n }}...</span>
            } @else {
              <svg-use name="download" class="_small" />
            }
          </button>
        </li>
      } @empty {
        <li><ui-empty text="ATTACHMENT.NO_ATTACHMENTS" /></li>
      }
    </ul>
  `,
  styleUrl: './l-attachments.scss',
})
export class LAttachments {
  readonly attachments = input<ServerAttachment[]>();
  /**
   * A function passed in, not an output; without one a tap does nothing.
   */
  readonly download = input<(choice: { attachmentId: string | number }) => unknown>();
}
