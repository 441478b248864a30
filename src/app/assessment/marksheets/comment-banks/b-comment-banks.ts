/*
 * Walks down to an area through a BankCascade and lets its comments be edited, saved and removed
 * one at a time. The answers of the cascade arrive in a single callback, which merges the school's
 * list with the entries on screen. Saves and removals share _write, which ends by asking for the
 * comments again. That reload is what gives a newly added entry its id, so a second save or a
 * removal that comes sooner has to look the id up first.
 */
import { Component, DestroyRef, Injector, OnInit, inject, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { HELD_BACK } from '../../../core/faults/faults';
import { Actions } from '../../../core/flow/action';
import { Creation } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BlockedTransitionService, holdWhile } from '../../../core/session/blocked-transition-service';
import { sameId } from '../../../core/utilities/same-id';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { injectDeletionQuestion } from '../../../ui/modals/deletion-question';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownDialogs } from '../../../ui/modals/own-dialogs';
import { injectReplaceQuestion } from '../../../ui/modals/replace-question';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { Id, Named } from '../marks/marksheet-records';
import { BankCascade } from './bank-cascade';
import { BankSelects } from './bank-selects';
import { CommentEntry, isNew, mergeEntries } from './bank-texts';
import { BankParams, CommentBankService, StoredComment, Variables, noChoice } from './comment-bank-service';
import { FCommentBank } from './f-comment-bank';

/** The editor of the comment bank: the comments of one area of one subject and year. */
@Component({
  selector: 'b-comment-banks',
  imports: [BankSelects, FCommentBank, I18nPipe, SvgUse, UIRouterModule, UiPageContainer],
  template: `
    <ui-page-container padded>
      <h2 sheetHead>{{ 'COMMENT_BANK.COMMENT_BANK_CAPITALISE' | i18n }}</h2>
      <button sheetHead type="button" class="button" (click)="showManageAreasModal()">
        {{ 'AREA.MANAGE_AREAS' | i18n }}
      </button>
      <a sheetHead class="icon-button" uiSref="marksheets.selections" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n">
        <svg-use name="cross" />
      </a>
      <bank-selects [cascade]="cascade" [asksFirst]="true" />
      @if (cascade.hasArea) {
        @for (entry of comments; track entry) {
          <f-comment-bank
            [comment]="entry"
            [variables]="variables"
            [action]="writes.of(entry)"
            (save)="saveComment(entry)"
            (remove)="removeComment(entry)"
          />
        }
        <p>
          <button type="button" class="button" (click)="comments.push({ comment: '' })">
            <svg-use name="plus" class="_small" />
            {{ (comments.length ? 'COMMENT_BANK.ADD_NEW' : 'COMMENT_BANK.ADD_NEW_COMMENT') | i18n }}
          </button>
        </p>
      }
    </ui-page-container>
  `,
})
export class BCommentBanks implements OnInit {
  private readonly _askToDelete = injectDeletionQuestion();
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _commentBankService = inject(CommentBankService);
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _injector = inject(Injector);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _notificationService = inject(NotificationService);
  private readonly _own = ownDialogs();

  readonly yearGroups = input.required<Named[]>();

  /**
   * The entry objects are their own keys: the template tracks them, and writes and _creations are
   * looked up by them. So they are changed in place; a copy would lose its field and its running
   * action.
   */
  protected comments: CommentEntry[] = [];
  protected variables: Variables = {};
  protected readonly writes = new Actions<CommentEntry>();
  /**
   * Keeps the Creation of an entry over repeated tries to add it, with _find as the way to see
   * whether the bank already lists that text.
   */
  private readonly _creations = new Actions<CommentEntry, Creation<BankParams & { comment: string }>>(
    () => new Creation({ read: (added) => this._find(added) }, this._injector),
  );
  protected readonly cascade = new BankCascade(
    noChoice(),
    (params) => this._commentBankService.getMarksheetCommentBanksFromDb(params),
    ({ comments, variables }, isSameArea) => {
      // When the same area is loaded again, the entries on screen go into the merge and unsaved
      // texts stay. After any other choice an empty list goes in, so that texts of the former area
      // do not turn up in the new one.
      this.comments = mergeEntries(comments ?? [], isSameArea ? this.comments : []);
      this.variables = variables ?? {};
    },
  );

  constructor() {
    // Puts the cascade back to the choice that last counted, as nobody waits for another one any
    // more.
    this._destroyRef.onDestroy(() => this.cascade.drop());
    // A changed comment with an id holds the page even when its text is now blank, since emptying
    // it is an edit too. One without an id holds it only if it has more than spaces.
    holdWhile(() => this.comments.some(({ id, comment, changed }) => changed && (id !== undefined || comment.trim())));
  }

  ngOnInit(): void {
    // Not in the constructor, as a required input cannot be read before Angular has set it.
    this.cascade.choice.filtersResults.yearGroups = this.yearGroups();
  }

  protected saveComment(entry: CommentEntry): void {
    // Chosen before sending: once done has set added, the entry no longer counts as new and the
    // wrong text would come out.
    const text = isNew(entry) ? 'SUCCESS_NOTIFICATION.ADDED' : 'SUCCESS_NOTIFICATION.UPDATED';
    const comment = entry.comment.trim();
    // Another area may be open by the time that the school is asked to add it.
    const added = { comment, ...this.cascade.params };
    const save = async () => {
      // An entry that was added but has no id yet is looked up, so that saving it again updates it
      // and does not add it twice. Without an id, because it is new or the list does not have it,
      // it is added.
      const id = await this._idOf(entry, added);
      return id === undefined
        ? this._creations.of(entry).send(added, (once) => this._commentBankService.addComment(added, once))
        : this._update(entry, id, added);
    };
    // The field may have been typed in during the request. If "Good" was sent and the field now
    // says "Good work", changed stays true and the reload keeps the longer text; with "Good " it
    // becomes false, and the reload puts in the stored text.
    void this._write(entry, save, text, () =>
      Object.assign(entry, { added: comment, changed: entry.comment.trim() !== comment }),
    );
  }

  protected async removeComment(entry: CommentEntry): Promise<void> {
    // Taken before the question is asked, so that the lookup below goes to the area of this entry
    // even if another one is open by the time of the answer.
    const { params } = this.cascade;
    const takeOut = () => (this.comments = this.comments.filter((other) => other !== entry));
    // The school has nothing of a new entry, so it goes without a question or a request.
    if (isNew(entry)) takeOut();
    else if (await this._askToDelete(entry.stored ?? entry.added)) {
      const remove = async () => {
        const id = await this._idOf(entry, params);
        // If the school no longer lists the comment, nothing is sent and the removal still counts
        // as done.
        if (id !== undefined) await this._commentBankService.removeComment({ comment_id: id });
      };
      void this._write(entry, remove, 'SUCCESS_NOTIFICATION.REMOVED', takeOut);
    }
  }

  protected showManageAreasModal(): void {
    const callback = () => {
      // Read when an area changes, not when the dialog opens. Asking for the areas of the subject
      // again also resets the chosen area, which empties the comments.
      const { subject } = this.cascade.shown;
      if (subject !== null) void this.cascade.getAreas(subject);
    };
    const title = 'COMMENT_BANK.MANAGE_AREAS';
    // A change there closes the area that is being edited.
    this._blockedTransitionService.leave(() => {
      this._own(this._modalDefaultService.showModalWithTemplates('modal-manage-areas', { callback }, { title }));
    });
  }

  /** Only the list tells the id of a new one, and may not have come since it was added. */
  private async _idOf(entry: CommentEntry, params: BankParams): Promise<Id | undefined> {
    const { id, added } = entry;
    // Called for its effect on the entry, not for the list it returns. If the entry was added as
    // "Good" and the bank lists "Good" with id 7, the entry gets id 7; if nothing is found, it
    // stays without one.
    if (id === undefined && added !== undefined) mergeEntries(await this._find({ ...params, comment: added }), [entry]);
    // Read from the entry again, because the id taken out above is from before the merge.
    return entry.id;
  }

  private _update(
    { opened }: CommentEntry,
    id: Id,
    { comment, ...params }: BankParams & { comment: string },
  ): Promise<unknown> {
    // mergeEntries sets opened whenever it gives an entry its id, and clears both together, so it
    // is there for an entry with an id.
    return opened!.save(
      { comment },
      {
        // Asks with the params of the save, not with those of the area that is open by now.
        read: async () => {
          const { comments } = await this._commentBankService.getMarksheetCommentBanksFromDb(params);
          return comments?.find((stored) => sameId(stored.id, id));
        },
        write: (changed) =>
          this._commentBankService.updateComment({ comment_id: id, comment: changed.comment ?? '', id }),
        replaces: async (clashes) => {
          const replaced = await this._askToReplace({ comment: 'COMMENT_BANK.COMMENT' })(clashes);
          // What does not replace a colleague's text stays in its field.
          if (!replaced.length) throw HELD_BACK;
          return replaced;
        },
      },
    );
  }

  /**
   * The match is exact, and saveComment trims a text before sending it, so the trimmed text has to
   * be passed in. Equal comments in one area all come back.
   */
  private async _find({ comment, ...params }: BankParams & { comment: string }): Promise<StoredComment[]> {
    const { comments } = await this._commentBankService.getMarksheetCommentBanksFromDb(params);
    return (comments ?? []).filter((stored) => stored.comment === comment);
  }

  private async _write(
    entry: CommentEntry,
    send: () => Promise<unknown>,
    text: string,
    done: () => unknown,
  ): Promise<void> {
    // Each entry has an action of its own, so one can be saved while another is still being sent.
    // The reload afterwards is for the area shown by then, which need not be the one written to.
    await this.writes.of(entry).run(send, {
      done: () => {
        done();
        void this._notificationService.showSuccessNotification({ text });
      },
    });
    // After a refusal too: a colleague may have deleted it.
    if (this.cascade.hasArea && !this._destroyRef.destroyed) void this.cascade.getComments(this.cascade.shown.area!);
  }
}
