/*
 * Lets the user pick bank comments by year, subject and area, and hands the changed text back
 * through setComment. The cascade asks for each list by way of _ask; its answers pass _offered,
 * which drops what can't be shown, and end in _setSelectedComments, which fills the list. _text
 * carries the ticks of areas already left, comments those of the area on show, so the current
 * result is always the two merged by applyComments. Nothing reaches the caller before save.
 */
import { Component, OnDestroy, OnInit, inject, input } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { LProfilesCommentBank } from '../../../people/shared/l-profiles-comment-bank/l-profiles-comment-bank';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { Id } from '../marks/marksheet-records';
import { BankCascade } from './bank-cascade';
import { BankSelects } from './bank-selects';
import { TickedComment, applyComments } from './bank-texts';
import { BankParams, CommentBankResult, CommentBankService, StoredComment } from './comment-bank-service';

/** Puts comments of the bank into a text, and takes them out again. */
@Component({
  selector: 'modal-comment-banks',
  imports: [BLoader, BankSelects, CancelDialog, I18nPipe, LProfilesCommentBank, UiEmpty],
  template: `
    @if (isLoading) {
      <div class="modal__body"><b-loader /></div>
    } @else {
      <div class="modal__body">
        <bank-selects [cascade]="cascade" />
        @if (notice) {
          <ui-empty [text]="notice" />
        } @else if (!cascade.hasArea) {
          <b-loader />
        } @else if (comments.length) {
          <l-profiles-comment-bank [commentBank]="comments" />
        } @else {
          <ui-empty />
        }
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="button" class="button _main" (click)="save()">{{ 'ACTION_WORD.CONFIRM' | i18n }}</button>
      </div>
    }
  `,
})
export class ModalCommentBanks implements OnInit, OnDestroy {
  private readonly _commentBankService = inject(CommentBankService);
  private readonly _modalHandle = inject(ModalHandle);

  /** Whose name the school puts into the comments. */
  readonly learnerId = input<Id>();
  readonly comment = input('');
  readonly setComment = input.required<(text: string) => void>();

  protected isLoading = true;
  /** With what was ticked and unticked in the areas before. */
  private _text = '';
  /** Never those of the last opening, which speak of another learner. */
  protected comments: (TickedComment & { id: string })[] = [];
  /**
   * The choice object belongs to the service, so filters set earlier can still be in it when
   * ngOnInit reads them.
   */
  protected readonly cascade = new BankCascade(
    this._commentBankService.pickerChoice,
    (params) => this._ask(params),
    (answer) => this._setSelectedComments(this._offered(answer)),
  );

  ngOnInit(): void {
    this._text = this.comment();
    // Compares the merged text with the one passed in, so what counts is whether the outcome
    // differs, not whether something was clicked.
    this._modalHandle.holdsMore = () => applyComments(this._text, this.comments) !== this.comment();
    const { choice } = this.cascade;
    const { area } = choice.filters;
    // Until its comments have come: after a refusal the bank would pass for empty.
    choice.filters = { ...choice.filters, area: null };
    this.cascade.drop();
    const start = area === null ? this._getYearGroups() : this.cascade.getComments(area);
    // The loader goes after a failure too, so the selects can still be used once the fault is
    // reported.
    void start.catch(reportFault).finally(() => (this.isLoading = false));
  }

  ngOnDestroy(): void {
    this.cascade.drop();
  }

  /**
   * Names the first gap in the order year, subject, area: with a year but no subject it asks for
   * the subject. The empty string is falsy, so the template then goes on to the loader or the
   * list.
   */
  protected get notice(): string {
    const { year, subject, area } = this.cascade.shown;
    if (year === null) return 'GROUP.PLEASE_SELECT_YEAR';
    if (subject === null) return 'TIMETABLE.PLEASE_SELECT_SUBJECT';
    return area === null ? 'AREA.PLEASE_SELECT_AREA' : '';
  }

  protected save(): void {
    this.setComment()(applyComments(this._text, this.comments));
    this._modalHandle.close();
  }

  private async _getYearGroups(): Promise<void> {
    const { year_groups } = await this._ask({});
    this.cascade.choice.filtersResults.yearGroups = year_groups ?? [];
  }

  private _ask(params: BankParams) {
    const learner_id = this.learnerId();
    // Only a request for an area's comments names the learner; the empty one from _getYearGroups
    // goes out without.
    const isPersonal = 'area_id' in params && learner_id !== undefined;
    return this._commentBankService.getMarksheetCommentBanksFromDb(isPersonal ? { ...params, learner_id } : params);
  }

  /** Without a learner the school puts no name into a comment, and all would read "{forename}". */
  private _offered({ comments, variables }: CommentBankResult): StoredComment[] {
    // With a learner the token list stays empty and every comment passes. Without one, a group
    // with the key "{forename}" removes "{forename} works hard".
    const groups = this.learnerId() === undefined ? Object.values(variables ?? {}) : [];
    const tokens = groups.flatMap((group) => Object.keys(group ?? {}));
    return (comments ?? []).filter(({ comment }) => !tokens.some((token) => comment?.includes(token)));
  }

  private _setSelectedComments(comments: StoredComment[]): void {
    // Must come before comments is replaced, or the ticks of the area being left would be lost.
    // The ticks below are then read from the updated text.
    this._text = applyComments(this._text, this.comments);
    this.comments = comments.flatMap(({ id, comment }) =>
      comment ? [{ id: String(id), comment, is_selected: this._text.includes(comment) }] : [],
    );
  }
}
