/*
 * Collects a notice's title, text and visibility, then adds it or updates the one it was given.
 * _add goes through Creation, which can look for a notice of the same title; _update goes through
 * Opened, which gets a fresh copy, a write and a question for clashes. Both give back the notice
 * as saved, so that the list can show it without loading everything. _creating and _opened are
 * kept between tries of the same form.
 */
import { Component, inject, input } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { Creation } from '../../../../core/flow/creation';
import { Opened } from '../../../../core/flow/opened';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RequestService } from '../../../../core/request/request-service';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { injectReplaceQuestion } from '../../../../ui/modals/replace-question';
import { Id, NoticeboardSnippet } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { VisibilityFields } from '../visibility-fields';

/**
 * The id is missing for a new notice and comes in with the old one's fields for a change.
 */
type Fields = Omit<NoticeboardSnippet, 'id'> & { id?: Id };
type Reply = { snippet_id?: Id };

/** Writes a notice, or changes the one that it is given. */
@Component({
  selector: 'f-snippet',
  imports: [BInputContainer, Busy, CancelDialog, I18nPipe, VisibilityFields, WithFloatLabel],
  templateUrl: './f-snippet.html',
})
export class FSnippet {
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _requestService = inject(RequestService);
  private readonly _list = inject(NoticeboardService).allSnippets;
  private readonly _askToReplace = injectReplaceQuestion();
  private readonly _isComplete = injectFormCheck();

  readonly snippet = input<NoticeboardSnippet>();

  /**
   * Taken once, so it does not move on while the form stays open.
   */
  protected readonly openedAt = new Date();
  protected readonly saving = new Action();
  /**
   * Notices are matched by their exact title alone; a different text does not rule one out.
   */
  private readonly _creating = new Creation<Fields>({
    known: () => this._list.known,
    read: async ({ title }) => (await this._list.readAll()).filter((notice) => notice.title === title),
  });
  /**
   * Stays undefined as long as the form only adds.
   */
  private _opened: Opened<Fields> | undefined;

  protected save(
    form: HTMLFormElement,
    title: HTMLInputElement,
    text: HTMLTextAreaElement,
    visibility: VisibilityFields,
  ): void {
    if (!this._isComplete(form)) return;
    const old = this.snippet();
    // The form's values come after the old ones and override them. The form does not edit
    // external_url: it is carried over, with an empty one turned into undefined.
    const snippet: Fields = {
      ...old,
      ...visibility.fields,
      title: title.value,
      content: text.value,
      external_url: old?.external_url || undefined,
    };
    // Filled by done and read by reload, so as long as done has not run, reload loads the whole
    // list.
    let saved: NoticeboardSnippet | undefined;
    void this.saving.run(() => (old ? this._update(old, snippet, visibility) : this._add(snippet)), {
      done: (reply) => {
        saved = reply;
        this._modalHandle.close();
        visibility.tellUnseen(saved);
      },
      // In the merge the second argument wins wherever both objects have a field, while fields
      // found only in the first are kept.
      reload: () =>
        saved ? this._list.showSaved(saved, (listed, kept) => ({ ...listed, ...kept })) : this._list.load(),
    });
  }

  private async _add(snippet: Fields): Promise<NoticeboardSnippet | undefined> {
    const reply = await this._creating.send(snippet, (once) =>
      this._requestService.getData<Reply>('noticeboard', 'noticeboard_snippet_add', snippet, once),
    );
    // Without a reply there is no new id to build a notice from. The result is then undefined,
    // which sends reload to the full list.
    return reply && { ...snippet, id: reply.snippet_id! };
  }

  /** A colleague may have changed the notice while its form was open. */
  private _update(old: NoticeboardSnippet, snippet: Fields, visibility: VisibilityFields): Promise<NoticeboardSnippet> {
    // Only the first try sets the starting point. Both this copy and the fresh one pass through
    // visibility.unchanged, so that they are compared in the same form.
    this._opened ??= new Opened<Fields>(visibility.unchanged(old));
    return this._opened.save(snippet, {
      read: async () => visibility.unchanged(await this._list.fresh(old)),
      write: async (changed) => {
        const reply = await this._requestService.getData<Reply>('noticeboard', 'noticeboard_snippet_update', changed);
        // The reply may name an id, which then counts; otherwise the notice keeps the one it had.
        return { ...changed, id: reply.snippet_id ?? old.id };
      },
      replaces: this._askToReplace({ title: 'SNIPPET.TITLE', content: 'SNIPPET.CONTENT', ...visibility.names }),
    });
  }
}
