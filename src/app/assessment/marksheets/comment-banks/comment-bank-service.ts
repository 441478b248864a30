import { Injectable, inject } from '@angular/core';
import { Once } from '../../../core/request/once';
import { RequestService } from '../../../core/request/request-service';
import { Resettable, RestoreService } from '../../../core/session/restore-service';
import { Id, Named } from '../marks/marksheet-records';

export interface StoredComment {
  id: Id;
  comment: string | null;
}

/** The labels of tokens, under their groups' headings. */
export type Variables = Record<string, Record<string, string>>;

/** Holds the list one step below the last id that was asked with. */
export interface CommentBankResult {
  year_groups?: Named[] | null;
  subjects?: Named[] | null;
  areas?: Named[] | null;
  comments?: StoredComment[] | null;
  variables?: Variables | null;
}

export type BankParams = Partial<Record<'year_id' | 'subject_id' | 'area_id' | 'learner_id', Id>>;

/** How far somebody has walked down the bank, and the lists that came on the way. */
export interface BankChoice {
  filters: { year: Id | null; subject: Id | null; area: Id | null };
  filtersResults: { yearGroups: Named[]; subjects: Named[]; areas: Named[] };
}

export const noChoice = (): BankChoice => ({
  filters: { year: null, subject: null, area: null },
  filtersResults: { yearGroups: [], subjects: [], areas: [] },
});

/** The school's ready-written comments, filed by year, subject and area. */
@Injectable({ providedIn: 'root' })
export class CommentBankService implements Resettable {
  private readonly _requestService = inject(RequestService);

  /** The picker opens where it was left, for as long as the grid is open. */
  pickerChoice = noChoice();

  constructor() {
    inject(RestoreService).register('commentBankService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.pickerChoice = noChoice();
  }

  getMarksheetCommentBanksFromDb(params: BankParams = {}) {
    return this._requestService.getData<CommentBankResult>('marksheets', 'marksheet_comment_bank', params);
  }

  addComment(params: BankParams & { comment: string }, once: Once) {
    return this._requestService.getData('marksheets', 'marksheet_comment_add', { ...params }, once);
  }

  updateComment(params: { comment_id: Id; comment: string; id: Id }) {
    return this._requestService.getData('marksheets', 'marksheet_comment_update', params);
  }

  removeComment(params: { comment_id: Id }) {
    return this._requestService.getData('marksheets', 'marksheet_comment_delete', params);
  }

  getMarksheetCommentBankCommentAreasFromDb() {
    return this._requestService.getData<CommentBankResult>('marksheets', 'marksheet_comment_bank_comment_areas', {});
  }

  addCommentArea(params: { name: string }, once: Once) {
    return this._requestService.getData('marksheets', 'marksheet_comment_area_add', params, once);
  }

  updateCommentArea(params: { area_id: Id; name: string }) {
    return this._requestService.getData('marksheets', 'marksheet_comment_area_update', params);
  }

  deleteCommentArea(params: { area_id: Id }) {
    return this._requestService.getData('marksheets', 'marksheet_comment_area_delete', params);
  }
}
