/*
 * Displays one homework and fetches its files on demand. The list shown is made of copies of the
 * homework's attachments, and a download marks its copy as loading, gets the document through the
 * opener's `fetchAttachment` and passes it on to be saved. Failures are reported here and do not
 * reach the caller.
 */
import { Component, computed, inject, input } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { writeAmount } from '../../core/i18n/write-amount';
import { DateFilter } from '../../ui/dates/date-filter';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';
import { LAttachments, ServerAttachment } from '../../ui/files/l-attachments/l-attachments';
import { CleanHtml } from '../../ui/rich-text/clean-html/clean-html';
import { AnyHomeworkItem, Id } from '../services/homework-records';

/** All there is to read of one homework, and its files to download. */
@Component({
  selector: 'homework-facts',
  imports: [CleanHtml, ColonPipe, DateFilter, I18nPipe, LAttachments],
  templateUrl: './homework-facts.html',
  styleUrl: './homework-facts.scss',
  host: { class: 'modal__body' },
})
export class HomeworkFacts {
  private readonly _attachmentsService = inject(AttachmentsService);
  protected readonly writeAmount = writeAmount;
  /**
   * A step of its own, so that a new homework object with the same attachments array does not
   * rebuild the copies and lose their loading marks.
   */
  private readonly _listed = computed(() => this.homework().attachments);

  readonly homework = input.required<AnyHomeworkItem>();
  /** Stands before the homework's own description. */
  readonly leadingDescription = input<string>();
  readonly fetchAttachment = input.required<(attachmentId: Id) => Promise<DownloadableDocument>>();

  /** Copies, which may be marked while they load. */
  protected readonly attachments = computed(
    (): ServerAttachment[] => this._listed()?.map((file) => ({ ...file })) ?? [],
  );

  protected readonly download = async ({ attachmentId }: { attachmentId: Id }): Promise<void> => {
    // Finds the very copy that the list holds, since the computed value is kept until the
    // attachments change.
    const file = this.attachments().find(({ id }) => id === attachmentId)!;
    // A second tap during the download does nothing.
    if (file.isLoading) return;
    file.isLoading = true;
    try {
      const fetched = await this.fetchAttachment()(file.id);
      // The name from the list comes last and so replaces one that the fetched document may bring.
      await this._attachmentsService.downloadDocument({ ...fetched, filename: file.filename });
    } catch (failure) {
      reportFault(failure);
    }
    // Reached after a failure too, as the `catch` ends it, so the file can be tried again.
    file.isLoading = false;
  };
}
