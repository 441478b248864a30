/*
 * Holds the document filters and the answer of the access report. From the filters and the picked
 * learners update builds a query and asks with it; the Answer runs _ask, which fetches the rows,
 * fits them to the picks in demo mode and adds the names. The Answer gets the finished query, so
 * filters changed later do not alter a question already asked.
 */
import { Injectable, inject } from '@angular/core';
import { ReportPicks } from '../../../assessment/shared/report-picks';
import { Answer } from '../../../core/flow/answer';
import { RequestService } from '../../../core/request/request-service';
import { DemoModeService } from '../../../core/session/demo-mode-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { joinName } from '../../../core/utilities/join-name';
import { StudentsService } from '../../../people/services/students-service';
import { DocumentAttachment, LearnerDocument } from '../../../records/services/documents-service';
import { AccessFilters, AccessQuery, DocumentType, Reader, accessQuery } from './access-query';

export interface AccessedFile extends DocumentAttachment {
  /**
   * Both the whole record and a single reader in it may be missing, so a reader without an entry
   * is not the same as false.
   */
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
  private readonly _picks = inject(ReportPicks);
  readonly report = new Answer<AccessQuery, AccessRow[]>((query) => this._ask(query));

  /**
   * These two are kept here and not in the form, so they outlast the component; resetValues clears
   * them together with the answer.
   */
  documentType: DocumentType | null = null;
  documentName: string | null = null;

  constructor() {
    inject(RestoreService).register('documentAccessReportService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.resetValues();
  }

  resetValues(): void {
    this.report.reset();
    this.documentType = this.documentName = null;
  }

  /** Gives false when the report was left before its reply. */
  update(accessed: AccessFilters['accessed']): Promise<boolean> {
    const { documentType, documentName } = this;
    const { learners } = this._picks;
    return this.report.ask(accessQuery({ learners, documentType, documentName, accessed }));
  }

  private async _ask(query: AccessQuery): Promise<AccessRow[]> {
    const params = { ...query, format: 2 };
    type Reply = { learners?: AccessRow[] | null };
    // The order matters: _rowsFor may put other ids on the rows, and the names are looked up by
    // those ids.
    const reply = await this._requestService.getData<Reply>('documents', 'document_access_report', params);
    return this._named(this._rowsFor(query.learner_ids, reply.learners ?? []));
  }

  /** The demo has one answer whoever is picked, so its rows are dealt out to them. */
  private _rowsFor(ids: string[], rows: AccessRow[]): AccessRow[] {
    // With rows A and B and three picks, the learners get A, B and A, each under their own id.
    // With no rows, place % 0 is NaN and the spread adds nothing, so every pick still gets a row
    // with just an id.
    return this._demoModeService.isDemoMode ? ids.map((id, place) => ({ ...rows[place % rows.length], id })) : rows;
  }

  private _named(rows: AccessRow[]): AccessRow[] {
    // Names are matched by place, so everyoneOf has to give one entry for each id in the order
    // asked; a gap closed up would put names on the wrong learners. Ids may be numbers, hence
    // String.
    const learners = this._studentsService.students.everyoneOf(rows.map(({ id }) => String(id)));
    return rows.map((row, place) => ({ ...row, name: joinName(learners[place]) }));
  }
}
