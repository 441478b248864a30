import { inject } from '@angular/core';
import { OVERTAKEN, markTold } from '../../core/faults/faults';
import { isUnanswered } from '../../core/request/request-error';
import { sameId } from '../../core/utilities/same-id';
import { NotificationService } from '../notifications/notification-service';
import { AttachmentsService } from './attachments-service';
import { HeldDocument, PickedDocuments, PickedFile, UploadTarget } from './held-document';
import { UploadRoad, uploadFile } from './upload-road';

/**
 * The files of one form, from their picking to their arrival: `readonly upload = new Upload()` in the form, shown by
 * `<b-attachments [upload]>`. What is being sent goes on to its end when the form is left.
 */
export class Upload {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _notificationService = inject(NotificationService);
  private _stage: 'resting' | 'sending' | 'finishing' = 'resting';
  private _sending: PickedFile | null = null;
  /** Of a save that can be cancelled between its calls. */
  private _course: 'open' | 'stopped' | 'settled' | null = null;
  /** The record that a try has made without finishing it, and what it was made of. */
  private _record: { fields: string; target: UploadTarget } | null = null;
  private _mayBeReleased = false;

  /** What the record has already, and what was picked. */
  documents: HeldDocument[] = [];

  get isRunning(): boolean {
    return this._stage !== 'resting';
  }

  /** All files have arrived and the record is being finished: no other can join it. */
  get isFinishing(): boolean {
    return this._stage === 'finishing';
  }

  /** No answer has come to the call that finishes the record, so others may have it already. */
  get mayBeReleased(): boolean {
    return this._mayBeReleased;
  }

  /** The files are still those of the record that the last try has made. */
  get isResumable(): boolean {
    return !!this._record;
  }

  /** The file that is on its way. */
  get sending(): PickedFile | null {
    return this._sending;
  }

  /** Cancel still works: the call that would release the record is not on its way yet. */
  get canStop(): boolean {
    return this._course === 'open';
  }

  /**
   * Runs a save of several calls that `stop` ends after the one on its way, as `<button cancelDialog [upload]>` does.
   * Nothing is released then, and the record that the save has created stays, unfinished.
   */
  async saveInSteps(save: () => Promise<void>): Promise<void> {
    this._course = 'open';
    try {
      await save();
    } finally {
      this._course = null;
    }
  }

  stop(): void {
    if (this.canStop) this._course = 'stopped';
  }

  /** Comes before each call of such a save; `isLast` before the one that releases the record. */
  goOn(isLast = false): void {
    if (this._course === 'stopped') throw OVERTAKEN;
    if (isLast && this._course) this._course = 'settled';
  }

  /** Takes up the picked files that fit beside those held, and tells of the others. */
  onPicked({ documents, ...limit }: PickedDocuments): void {
    const maxFileSize = limit.maxFileSize ?? Infinity;
    const SIZE = this._attachmentsService.formatToMib(maxFileSize);
    for (const document of documents) {
      if (document.size > maxFileSize)
        this._tell('ERROR_NOTIFICATION.FILE_TOO_LARGE', { DOCUMENT_NAME: document.name, SIZE });
      else if (sizeOf(this.documents) + document.size > maxFileSize)
        return this._tell('ERROR_NOTIFICATION.FILES_TOO_LARGE', { SIZE });
      else this._add(document);
    }
  }

  /** For forms where one pick is taken whole or not at all, whatever is held already. */
  addPicked({ documents, ...limit }: PickedDocuments): void {
    const maxFileSize = limit.maxFileSize ?? Infinity;
    if (sizeOf(documents) <= maxFileSize) documents.forEach((document) => this._add(document));
    else this._tell('ERROR_NOTIFICATION.FILES_TOO_LARGE', { SIZE: this._attachmentsService.formatToMib(maxFileSize) });
  }

  deleteDocument(document: HeldDocument): void {
    const isMeant = (held: HeldDocument) => held === document || sameId(held.id, document.id);
    for (let i = this.documents.length - 1; i >= 0; i--) if (isMeant(this.documents[i])) this.documents.splice(i, 1);
    // The unfinished record holds this file, or a part of it.
    if (document.uploaded || document.attachment_id != null) this._record = null;
  }

  /** Starts afresh. Files on their way keep the list that they were in. */
  clearDocuments(): void {
    this.documents = [];
    this._record = null;
  }

  /** The record to send the files to: after a break the same one while it has what was sent and no more, else a new one. */
  async recordFor(fields: unknown, create: () => Promise<UploadTarget>): Promise<UploadTarget> {
    if (!this.hasRecordOf(fields)) this._record = { fields: JSON.stringify(fields), target: await create() };
    return this._record!.target;
  }

  /** An earlier try has made the record of these fields, and it is not finished. */
  hasRecordOf(fields: unknown): boolean {
    return this._record?.fields === JSON.stringify(fields);
  }

  /**
   * Sends each picked file that the road's target lacks, those picked meanwhile too, and then finishes the record.
   * The files stay listed, marked, so that a try after a break sends only the rest.
   */
  async send(road: UploadRoad): Promise<void> {
    if (this.isRunning) throw new Error('These files are being sent already.');
    const { documents } = this;
    const isMissing = (held: HeldDocument): held is PickedFile =>
      held.id == null && !(held.uploaded && isSameTarget(held.target, road.target));
    const next = () => (road.isFirstPickedFirst ? documents.find(isMissing) : documents.findLast(isMissing));
    this._stage = 'sending';
    try {
      for (let file = next(); file; file = next()) {
        const isLast = !road.finish && documents.filter(isMissing).length === 1;
        await this._sendFile(file, road, isLast);
      }
      this.goOn(true);
      this._stage = 'finishing';
      await road.finish?.(road.target);
      this._record = null;
      this._mayBeReleased = false;
    } catch (failure) {
      if (this.isFinishing) this._mayBeReleased ||= isUnanswered(failure);
      throw failure;
    } finally {
      this._stage = 'resting';
    }
  }

  /** A whole file as base64 text, for a call that carries it in one piece. */
  contentOf(file: PickedFile): Promise<string> {
    return this._read(file, file);
  }

  private async _sendFile(file: PickedFile, road: UploadRoad, isLast: boolean): Promise<void> {
    this._sending = file;
    try {
      this.goOn();
      if (file.uploaded === false && isSameTarget(file.target, road.target)) await road.discard?.(road.target, file);
      const parts = this._attachmentsService.separateDocumentOnChunks(file);
      const read = async (part: Blob) => {
        const content = await this._read(part, file);
        this.goOn(isLast && (part === file || part === parts.at(-1)));
        return content;
      };
      await uploadFile(file, parts, road, read);
    } catch (failure) {
      // Half a file, or one that may have arrived, stays with this record for good.
      if (!road.discard && (file.attachment_id != null || isUnanswered(failure))) this._record = null;
      throw failure;
    } finally {
      this._sending = null;
    }
  }

  /** The device's picker may have stood open while the last file arrived. */
  private _add(file: PickedFile): void {
    if (this.isFinishing) return this._tell('ERROR_NOTIFICATION.FILE_TOO_LATE', { DOCUMENT_NAME: file.name });
    this.documents.push(file);
    // What others may have already takes no more files.
    if (this._mayBeReleased) this._record = null;
  }

  /** A file can have been moved or changed since it was picked. */
  private async _read(part: Blob, file: PickedFile): Promise<string> {
    const { base64Marker } = this._attachmentsService;
    try {
      const address = await this._attachmentsService.uploadFileFromLocalDisk(part);
      return address.slice(address.indexOf(base64Marker) + base64Marker.length);
    } catch (error) {
      this._tell('ERROR_NOTIFICATION.FILE_UNREADABLE', { DOCUMENT_NAME: file.name });
      throw markTold(error);
    }
  }

  /** None of these needs the network, so it is told without one too. */
  private _tell(text: string, params: Record<string, string | number>): void {
    void this._notificationService.showErrorNotification({ text, params, forceHandleNetworkError: true });
  }
}

/** What the record has already comes without a size. */
function sizeOf(documents: HeldDocument[]): number {
  return documents.reduce((total, { size = 0 }) => total + size, 0);
}

function isSameTarget(one: UploadTarget | undefined, other: UploadTarget): boolean {
  return one === other || (!!one && Object.entries(other).every(([name, id]) => sameId(one[name], id)));
}
