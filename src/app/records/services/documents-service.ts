import { Injectable, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { RequestService } from '../../core/request/request-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import { AttachmentsService } from '../../ui/files/attachments-service';
import { DownloadableDocument } from '../../ui/files/downloadable-document';

/** A file that belongs to a document of the school. */
export interface DocumentAttachment {
  identifier: string;
  name?: string;
}

/** What the school keeps about a learner: a report, a letter, a certificate. */
export interface LearnerDocument<Attachment = DocumentAttachment> {
  id: string | number;
  summary?: string | null;
  type?: string | null;
  date?: string | null;
  attachments?: Attachment[] | null;
}

/** Somebody has opened a file. */
export interface AccessLogEntry {
  accessed?: string | null;
  user_type?: string | null;
  name?: string | null;
}

/** Fetches the learners' documents, their files, and who has opened them. */
@Injectable({ providedIn: 'root' })
export class DocumentsService implements Resettable {
  private readonly _attachmentsService = inject(AttachmentsService);
  private readonly _requestService = inject(RequestService);

  /** By the learner's id. */
  documents: Record<string, LearnerDocument[]> = {};

  constructor() {
    inject(RestoreService).register('documentsService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.documents = {};
  }

  async getDocumentsDataFromDb(learnerId: string): Promise<LearnerDocument[]> {
    const params = { learner_id: learnerId, format: 2 };
    const reply = await this._requestService.getData<{ documents?: LearnerDocument[] | null }>(
      'documents',
      'documents_data',
      params,
    );
    // The same list, for a page may be showing it.
    const documents = (this.documents[learnerId] ??= []);
    documents.splice(0, documents.length, ...(reply.documents ?? []));
    return documents;
  }

  /** Asks only for a learner whose documents have not come yet. */
  async getDocuments(learnerId: string): Promise<LearnerDocument[]> {
    return this.documents[learnerId] ?? this.getDocumentsDataFromDb(learnerId);
  }

  /** For whoever enters the page: the kept list at once, and in it what is new as soon as that has come. */
  async openDocuments(learnerId: string): Promise<LearnerDocument[]> {
    const kept = this.documents[learnerId];
    const fresh = this.getDocumentsDataFromDb(learnerId);
    if (!kept) return fresh;
    fresh.catch(reportFault);
    return kept;
  }

  getDocumentDataFromDb(documentId: string | number, identifier: string): Promise<{ result: DownloadableDocument }> {
    return this._requestService.getData('documents', 'single_document', fileParams(documentId, identifier));
  }

  documentAccessLog(documentId: string | number, identifier: string): Promise<{ log?: AccessLogEntry[] | null }> {
    return this._requestService.getData('documents', 'access_log', fileParams(documentId, identifier));
  }

  /** Saves or opens a file under its own name. */
  async downloadDocument(documentId: string | number, { identifier, name }: DocumentAttachment): Promise<void> {
    const { result } = await this.getDocumentDataFromDb(documentId, identifier);
    await this._attachmentsService.downloadDocument({ ...result, filename: name || 'document' });
  }
}

function fileParams(documentId: string | number, identifier: string) {
  return { attachment_identifier: identifier, document_id: documentId, format: 2 };
}
