/*
 * Shows how an `Upload` stands and passes the user's wishes on to the form that owns it; the lists
 * are not changed here. Dropped files go through `picked`, which turns away empty ones and emits
 * the others together with the size limit. A disabled field, or an upload that is finishing, takes
 * no drop.
 */
import { Component, inject, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../icons/svg-use/svg-use';
import { ModalDefaultService } from '../../modals/modal-default-service';
import { NotificationService } from '../../notifications/notification-service';
import { HeldDocument, PickedDocuments, PickedFile, nameOf } from '../held-document';
import { Upload } from '../upload';

/** The file field of a form: files are picked or dropped here, and its list opens in a dialog. */
@Component({
  selector: 'b-attachments',
  imports: [I18nPipe, SvgUse],
  templateUrl: './b-attachments.html',
  styleUrl: './b-attachments.scss',
  host: {
    '[class._over]': 'isOver',
    '(dragover)': 'onDragOver($event)',
    '(dragleave)': 'isOver = false',
    '(drop)': 'onDrop($event)',
  },
})
export class BAttachments {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);

  /** In bytes. */
  readonly maxFileSize = input<number | null>();
  readonly upload = input.required<Upload>();
  readonly disabled = input(false);
  readonly onPicked = output<PickedDocuments>();
  readonly remove = output<{ attachment: HeldDocument }>();

  protected isOver = false;

  protected get held(): HeldDocument[] {
    return this.upload().documents;
  }

  protected get isClosed(): boolean {
    return this.disabled() || this.upload().isFinishing;
  }

  /** While files are on their way, those that have arrived no longer count. */
  protected get count(): number {
    // With three files held, one arrived and one being sent, this gives 2; once nothing is being
    // sent it gives 3.
    return this.upload().sending ? this.held.filter(({ uploaded }) => !uploaded).length : this.held.length;
  }

  /** The file being sent, else the one picked last. */
  getLastAttachment(): HeldDocument | undefined {
    return this.upload().sending ?? this.held.at(-1);
  }

  protected get name(): string {
    return nameOf(this.getLastAttachment() ?? {});
  }

  protected get progress(): number {
    return this.getLastAttachment()?.loaderWidth ?? 0;
  }

  /**
   * The size limit is not applied here, only handed on with the files.
   */
  picked(files: Iterable<File> | null | undefined): void {
    const documents: PickedFile[] = [];
    for (const file of files ?? []) {
      // Each empty file is told by its name, and the others still go on.
      if (file.size) documents.push(file);
      else {
        void this._notificationService.showErrorNotification({
          text: 'ERROR_NOTIFICATION.FILE_SIZE_ZERO',
          params: { DOCUMENT_NAME: file.name },
        });
      }
    }
    if (documents.length) this.onPicked.emit({ documents, maxFileSize: this.maxFileSize() });
  }

  openAttachmentsModal(): void {
    // The dialog gets the `Upload` itself, not a copy of its list, and its wish to remove a file
    // comes back out through `remove`.
    const scope = { upload: this.upload(), remove: (attachment: HeldDocument) => this.remove.emit({ attachment }) };
    this._modalDefaultService.showModalWithTemplates('modal-attachments', scope, { title: 'ATTACHMENT.ATTACHMENTS' });
  }

  protected onDragOver(event: DragEvent): void {
    // Dragged text or links are left to the browser.
    if (!event.dataTransfer?.types.includes('Files')) return;
    // A browser allows a drop only where this event is cancelled.
    event.preventDefault();
    this.isOver = !this.isClosed;
    event.dataTransfer.dropEffect = this.isOver ? 'copy' : 'none';
  }

  protected onDrop(event: DragEvent): void {
    // Also needed while the field is closed: otherwise the browser might open the dropped file in
    // place of the page.
    event.preventDefault();
    this.isOver = false;
    if (!this.isClosed) this.picked(event.dataTransfer?.files);
  }
}
