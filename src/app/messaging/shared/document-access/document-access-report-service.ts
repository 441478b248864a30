import { Injectable, inject } from '@angular/core';
import { Latest } from '../../../core/flow/latest';
import { RequestService } from '../../../core/request/request-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { joinName } from '../../../core/utilities/join-name';
import { StudentsService } from '../../../people/services/students-service';
import { DocumentAttachment, LearnerDocument } from '../../../records/services/documents-service';
import { AccessFilters, DocumentType, Reader, accessQuery } from './access-query';

export interface AccessedFile extends DocumentAttachment {
  accessed?: Partial<Record<Reader, boolean>> | null;
}

export interface AccessRow {
  id: string | number;
  name?: string;
  documents?: LearnerDocument<AccessedFile>[] | null;
}

/** Who has opened the documents of the picked learners. */
@Injectable({ providedIn: 'root' })
export class DocumentAccessReportService implements Resettable {
  private readonly _demoModeService = inject(DemoModeService);
  private readonly _requestService = inject(RequestService);
  private readonly _studentsService = inject(StudentsService);
  private readonly _latest = new Latest();

  analytics: AccessRow[] | null = null;
  documentType: DocumentType | null = null;
  documentName: string | null = null;

  constructor() {
    inject(RestoreService).register('documentAccessReportService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this._latest.drop();
    this.analytics = this.documentType = this.documentName = null;
  }

  /** Gives false when the report was left before its reply. */
  update(accessed: AccessFilters['accessed']): Promise<boolean> {
    const { documentType, documentName } = this;
    const query = accessQuery({
      learners: this._studentsService.selectedStudents,
      documentType,
      documentName,
      accessed,
    });
    return this._latest.run(
      () =>
        this._requestService.getData<{ learners?: AccessRow[] | null }>('documents', 'document_access_report', {
          ...query,
          format: 2,
        }),
      ({ learners }) => (this.analytics = this._named(this._rowsFor(query.learner_ids, learners ?? []))),
    );
  }

  /** The demo has one answer whoever is picked, so its rows are dealt out to them. */
  private _rowsFor(ids: string[], rows: AccessRow[]): AccessRow[] {
    return this._demoModeService.isDemoMode ? ids.map((id, place) => ({ ...rows[place % rows.length], id })) : rows;
  }

  private _named(rows: AccessRow[]): AccessRow[] {
    const known = new Map(this._studentsService.students.students.map((learner) => [String(learner.id), learner]));
    return rows.map((row) => ({ ...row, name: joinName(known.get(String(row.id))) }));
  }
}
