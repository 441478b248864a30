import { Injectable, inject } from '@angular/core';
import { markTold } from '../../core/faults/faults';
import { UserService } from '../../core/session/user-service';
import { PHONE_SHELL, ShellDocuments } from '../../core/shell/phone-shell';
import { NotificationRequest, NotificationService } from '../notifications/notification-service';
import { CsvCell, convertArrayOfObjectsToCSV } from './csv';
import { DownloadableDocument, ReadyDocument, readyDocument } from './downloadable-document';
import { base64OfText, markUtf8, readAsDataUrl, safeFileName, saveBlob, saveInBrowser } from './save-file';

/** Where a school does not say how much one call may carry. */
const USUAL_CHUNK = 500;
/** The phone's code for a kind of file that none of its apps opens. */
const NO_APP = 53;

/** Reads and cuts files for an `Upload`, and saves and opens documents. */
@Injectable({ providedIn: 'root' })
export class AttachmentsService {
  private readonly _notificationService = inject(NotificationService);
  private readonly _userService = inject(UserService);
  private readonly _shell = inject(PHONE_SHELL);

  readonly base64Marker = ';base64,';

  /** The length of one part of an upload, in characters of base64 text. */
  get chunkSize(): number {
    return 1000 * (this._userService.user?.miscellaneous.upload?.chunksize || USUAL_CHUNK);
  }

  formatToMib(bytes: number): number {
    return Math.ceil(bytes / 1024 / 1024);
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

  /** Saves a document, and opens it in the phone shell; without base64 its content is the text itself. */
  async downloadDocument(
    document: DownloadableDocument | null | undefined,
    isBase64 = true,
    isExport = false,
  ): Promise<void> {
    let ready: ReadyDocument;
    try {
      ready = readyDocument(document);
      if (isExport) ready.content = markUtf8(ready.name, ready.content, isBase64);
      if (!this._shell) saveInBrowser(ready, isBase64);
    } catch (error) {
      const params = { ERROR_MESSAGE: (error as Error).message };
      this._tell({ text: 'ERROR_NOTIFICATION.ERROR_WITH_MESSAGE', params, error });
      throw markTold(error);
    }
    if (!this._shell) return;
    if (!isBase64) ready.content = base64OfText(ready.content);
    await this.downloadDocumentInShell(ready.name, ready);
  }

  /** Saves what the school has exported, for a spreadsheet. What somebody has attached stays byte for byte. */
  downloadExport(document: DownloadableDocument | null | undefined, isBase64 = true): Promise<void> {
    return this.downloadDocument(document, isBase64, true);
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

  /** A failure is told here. */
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
      throw markTold(new Error(failureText, { cause: error }));
    }
  }

  /** Nothing here needs the network, so a failure is told without one too. */
  private _tell(request: NotificationRequest): void {
    void this._notificationService.showErrorNotification({ ...request, forceHandleNetworkError: true });
  }
}
