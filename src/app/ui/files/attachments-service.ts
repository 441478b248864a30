import { Injectable, inject } from '@angular/core';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL, ShellDocuments } from '../../core/shell/phone-shell';
import { sameId } from '../../core/utilities/same-id';
import { NotificationRequest, NotificationService } from '../notifications/notification-service';
import { HeldDocument, PickedDocuments, PickedFile, UploadTarget, nameOf } from './held-document';
import { CsvCell, convertArrayOfObjectsToCSV } from './csv';
import { DownloadableDocument, ReadyDocument, readyDocument } from './downloadable-document';
import { base64OfText, readAsDataUrl, safeFileName, saveBlob, saveInBrowser } from './save-file';
import { UploadRoad, uploadFile } from './upload-road';

/** Where a school does not say how much one call may carry. */
const USUAL_CHUNK = 500;
/** The phone's code for a kind of file that none of its apps opens. */
const NO_APP = 53;

/** Holds the files that somebody has picked, keeps them within the school's limits, and uploads them. */
@Injectable({ providedIn: 'root' })
export class AttachmentsService implements Resettable {
  private readonly _notificationService = inject(NotificationService);
  private readonly _userService = inject(UserService);
  private readonly _shell = inject(PHONE_SHELL);

  readonly base64Marker = ';base64,';
  data = { documents: [] as HeldDocument[], chunkSize: 0 };
  /** The file that is on its way. */
  sending: PickedFile | null = null;

  constructor() {
    inject(RestoreService).register('attachmentsService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.data = { documents: [], chunkSize: 0 };
  }

  get documents(): HeldDocument[] {
    return this.data.documents;
  }

  /** Adds to the held files. */
  set documents(documents: HeldDocument[] | null | undefined) {
    this.documents.push(...(documents ?? []));
  }

  /** The length of one part of an upload, in characters of base64 text; 0 until the first upload. */
  get chunkSize(): number {
    return this.data.chunkSize;
  }

  set chunkSize(chunkSize: number) {
    this.data.chunkSize = chunkSize;
  }

  /** Takes up the picked files that fit, and tells of the others. */
  onPicked({ documents, maxFileSize = Infinity }: PickedDocuments): void {
    const SIZE = this.formatToMib(maxFileSize);
    let total = sizeOf(this.documents);
    for (const document of documents) {
      if (document.size > maxFileSize) {
        this._tell({ text: 'ERROR_NOTIFICATION.FILE_TOO_LARGE', params: { DOCUMENT_NAME: document.name, SIZE } });
        continue;
      }
      total += document.size;
      if (total > maxFileSize) {
        this._tell({ text: 'ERROR_NOTIFICATION.FILES_TOO_LARGE', params: { SIZE } });
        return;
      }
      this.documents.push(document);
    }
  }

  /** For forms that hold their own list: one pick is taken whole or not at all, whatever is held already. */
  addPicked<D extends HeldDocument>(held: D[], { documents, maxFileSize }: PickedDocuments): (D | PickedFile)[] {
    if (!maxFileSize || sizeOf(documents) <= maxFileSize) return [...held, ...documents];
    this._tell({ text: 'ERROR_NOTIFICATION.FILES_TOO_LARGE', params: { SIZE: this.formatToMib(maxFileSize) } });
    return held;
  }

  formatToMib(bytes: number): number {
    return Math.ceil(bytes / 1024 / 1024);
  }

  deleteDocument(document: HeldDocument): void {
    const isMeant = (held: HeldDocument) => held === document || (held.id != null && sameId(held.id, document.id));
    for (let i = this.documents.length - 1; i >= 0; i--) if (isMeant(this.documents[i])) this.documents.splice(i, 1);
  }

  clearDocuments(): void {
    this.documents.length = 0;
  }

  calcChunkSize(): void {
    this.chunkSize = 1000 * (this._userService.user?.miscellaneous.upload?.chunksize || USUAL_CHUNK);
  }

  uploadFileFromLocalDisk(file: Blob): Promise<string> {
    return readAsDataUrl(file);
  }

  /** Cuts a file into parts whose base64 texts are as long as a chunk; no part but the last needs filling up. */
  separateDocumentOnChunks(file: Blob): Blob[] {
    const length = 3 * Math.max(1, Math.floor(this.chunkSize / 4));
    return Array.from({ length: Math.ceil(file.size / length) }, (_part, index) =>
      file.slice(index * length, (index + 1) * length),
    );
  }

  /**
   * Uploads the held files that are new, the last picked first. They stay held, so that a second try for the same
   * target sends only what is missing; whoever has finished the message or homework then calls `clearDocuments`.
   */
  uploadDocuments(road: UploadRoad): Promise<void> {
    const isPicked = (document: HeldDocument): document is PickedFile => document.id == null;
    return this.uploadFiles(this.documents.filter(isPicked).reverse(), road);
  }

  /** Uploads files one after another, but for those that have arrived already. */
  async uploadFiles(files: PickedFile[], road: UploadRoad): Promise<void> {
    if (!this.chunkSize) this.calcChunkSize();
    try {
      for (const file of files) {
        const isKnown = isSameTarget(file.target, road.target);
        if (isKnown && file.uploaded) continue;
        if (isKnown && file.attachment_id != null) {
          await road.discard?.({ ...road.target, attachment_id: file.attachment_id });
        }
        this.sending = file;
        await uploadFile(file, this.separateDocumentOnChunks(file), road, (part) => this._read(part, file));
      }
    } finally {
      this.sending = null;
    }
  }

  /** Saves a document, and opens it in the phone shell; without base64 its content is the text itself. */
  async downloadDocument(document: DownloadableDocument, isBase64 = true): Promise<void> {
    let ready: ReadyDocument;
    try {
      ready = readyDocument(document);
      if (!this._shell) saveInBrowser(ready, isBase64);
    } catch (error) {
      const params = { ERROR_MESSAGE: (error as Error).message };
      this._tell({ text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE', params, error });
      throw error;
    }
    if (!this._shell) return;
    if (!isBase64) ready.content = base64OfText(ready.content);
    await this.downloadDocumentInShell(ready.name, ready);
  }

  async downloadDocumentInShell(name: string, { url, content, mime_type }: Omit<ReadyDocument, 'name'>): Promise<void> {
    await (url
      ? this._openInShell('ERROR_NOTIFICATION.DOWNLOAD_DOCUMENT2', mime_type, (shell) => shell.preview(url, name))
      : this._openInShell('ERROR_NOTIFICATION.DOWNLOAD_DOCUMENT', mime_type, (shell) =>
          shell.saveAndOpen({ name, mimeType: mime_type, content }),
        ));
  }

  /** Saves a spreadsheet under a base name; the mark at its start tells other programs how its letters are written. */
  async downloadCSV(rows: CsvCell[][], baseName: string): Promise<void> {
    const text = `\uFEFF${convertArrayOfObjectsToCSV(rows)}`;
    const name = `${safeFileName(baseName)}.csv`;
    if (!this._shell) return saveBlob(new Blob([text], { type: 'text/csv' }), name);
    await this._openInShell('ERROR_NOTIFICATION.DOWNLOAD_CSV', 'text/csv', (shell) =>
      shell.saveAndOpen({ name, mimeType: 'text/csv', content: base64OfText(text) }),
    );
  }

  /** Rejects without a reason: the user has been told. */
  private async _openInShell(
    failureText: string,
    mimeType: string,
    open: (shell: ShellDocuments) => Promise<void>,
  ): Promise<void> {
    try {
      if (!this._shell?.documents) throw new Error('This app can not open documents.');
      await open(this._shell.documents);
    } catch (error) {
      const code = (error as { code?: unknown } | null)?.code ?? error;
      if (code === NO_APP) this._tell({ text: 'ERROR_NOTIFICATION.NO_APP_INSTALLED', error: mimeType });
      else this._tell({ text: failureText, error });
      return Promise.reject();
    }
  }

  /** A file can have been moved or changed since it was picked. */
  private async _read(part: Blob, file: PickedFile): Promise<string> {
    try {
      const address = await this.uploadFileFromLocalDisk(part);
      return address.slice(address.indexOf(this.base64Marker) + this.base64Marker.length);
    } catch (error) {
      this._tell({ text: 'ERROR_NOTIFICATION.FILE_UNREADABLE', params: { DOCUMENT_NAME: nameOf(file) } });
      throw error;
    }
  }

  /** Nothing here needs the network, so a failure is told without one too. */
  private _tell(request: NotificationRequest): void {
    void this._notificationService.showErrorNotification({ ...request, forceHandleNetworkError: true });
  }
}

/** What the record has already comes without a size. */
function sizeOf(documents: HeldDocument[]): number {
  return documents.reduce((total, { size = 0 }) => total + size, 0);
}

function isSameTarget(one: UploadTarget | undefined, other: UploadTarget): boolean {
  return !!one && Object.entries(other).every(([name, id]) => sameId(one[name], id));
}
