import { Component, inject, input } from '@angular/core';
import { Action } from '../../../../core/flow/action';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { RequestService } from '../../../../core/request/request-service';
import { BInputContainer } from '../../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../../ui/forms/busy';
import { injectFormCheck } from '../../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../../ui/modals/modal-handle';
import { Id, NoticeboardSnippet } from '../../noticeboard-records';
import { NoticeboardService } from '../../noticeboard-service';
import { VisibilityFields } from '../visibility-fields';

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
  private readonly _isComplete = injectFormCheck('FORM_FIELD.FILL_FIELDS');

  readonly snippet = input<NoticeboardSnippet>();

  protected readonly openedAt = new Date();
  protected readonly saving = new Action();

  protected save(
    form: HTMLFormElement,
    title: HTMLInputElement,
    text: HTMLTextAreaElement,
    visibility: VisibilityFields,
  ): void {
    if (!this._isComplete(form)) return;
    const old = this.snippet();
    const method = old ? 'noticeboard_snippet_update' : 'noticeboard_snippet_add';
    const snippet = {
      ...old,
      ...visibility.fields,
      title: title.value,
      content: text.value,
      external_url: old?.external_url || undefined,
    };
    let id: Id;
    void this.saving.run(() => this._requestService.getData<{ snippet_id: Id }>('noticeboard', method, snippet), {
      done: ({ snippet_id }) => {
        id = snippet_id ?? old?.id;
        this._modalHandle.close();
      },
      reload: () => this._list.showSaved({ ...snippet, id }, (listed, saved) => ({ ...listed, ...saved })),
    });
  }
}
