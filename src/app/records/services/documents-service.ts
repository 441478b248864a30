import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';

/** A file that belongs to a document of the school. */
export interface DocumentAttachment {
  identifier: string;
  name?: string;
}

/** Fetches the files of the school's documents. */
@Injectable({ providedIn: 'root' })
export class DocumentsService {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _requestService = inject(RequestService);

  getDocumentDataFromDb(documentId: string | number, identifier: string): Promise<{ result: DownloadableDocument }> {
    const params = { attachment_identifier: identifier, document_id: documentId, format: 2 };
    return this._requestService.getData('documents', 'single_document', params);
  }

  /** Saves or opens a file under its own name. */
  async downloadDocument(documentId: string | number, { identifier, name }: DocumentAttachment): Promise<void> {
    const { result } = await this.getDocumentDataFromDb(documentId, identifier);
    await this._attachmentsService.downloadDocument({ ...result, filename: name || 'document' });
  }
}
