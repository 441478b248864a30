/*
 * Shows one homework to its learner and carries out what can be done with it: fetching
 * attachments, opening an outside link, marking it completed and deleting it. The list's item
 * arrives as an input, and fuller details are queried on top when the homework has any. Changes
 * are not written into the item here; completing and deleting invalidate the list's tag, and the
 * new state comes back through the input. Linking, completing and removing have an action each.
 */
import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { PHONE_SHELL } from '../../core/shell/phone-shell';
import { appStore } from '../../core/store/app-store';
import { Query, mutate, useQuery } from '../../core/store/use-query';
import { selectUserId } from '../../core/store/user-slice';
import { openSafelyLater } from '../../core/utilities/safe-url';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { HomeworkFacts } from '../details/homework-facts';
import { OutsideLinks } from '../details/outside-links';
import { injectRemovalQuestion } from '../details/removal-question';
import { hasDetails } from '../services/homework-lists';
import { HomeworkItem, Id, OWN_SOURCE } from '../services/homework-records';
import { LearnerHomeworkItem, homeworkApi } from './homework-api';

/** One homework in full, for the learner who has to do it. */
@Component({
  selector: 'learner-homework-details',
  imports: [BLoader, Busy, HomeworkFacts, I18nPipe, OutsideLinks, SvgUse],
  templateUrl: './learner-homework-details.html',
  styles: 'b-loader { padding: var(--s7) }',
})
export class LearnerHomeworkDetails implements OnInit {
  /**
   * Kept for useQuery, which is called in ngOnInit, where inject is no longer possible.
   */
  private readonly _destroyRef = inject(DestroyRef);
  private readonly _handle = inject(ModalHandle);
  private readonly _isToGo = injectRemovalQuestion();
  private readonly _shell = inject(PHONE_SHELL);

  readonly homework = input.required<LearnerHomeworkItem>();

  /**
   * The empty data stays in place for a homework without details, so the template can read
   * details.data in either case.
   */
  protected details: Pick<Query<Partial<HomeworkItem>>, 'data'> = { data: {} };
  protected readonly linking = new Action('load');
  protected readonly completing = new Action();
  protected readonly removing = new Action();

  /**
   * An arrow function in a field keeps its this when it is handed on as a value. The homework's id
   * is read at the call, not when the field is set.
   */
  protected readonly fetchAttachment = (attachment_id: Id) =>
    mutate(homeworkApi.fetchHomeworkAttachment, { homework_id: this.homework().id, attachment_id, format: 2 });

  /**
   * The required input has no value while the fields are being set, so the query can start here at
   * the earliest.
   */
  ngOnInit(): void {
    if (!hasDetails(this.homework())) return;
    const { id: homework_id, source } = this.homework();
    const close = () => this._handle.close();
    // Id and source are taken once: a later change of the input does not start another query.
    this.details = useQuery(homeworkApi.getHomeworkDetails, { homework_id, source }, close, this._destroyRef);
  }

  /**
   * A homework without a source counts as an empty text, which is not in the list, so it can't be
   * completed here.
   */
  protected get canComplete(): boolean {
    return [OWN_SOURCE, 'SIMS'].includes(this.homework().source ?? '');
  }

  /**
   * The link itself is not opened: the server is asked for the address to open in its place.
   */
  protected openMoodle(link_url: string): void {
    void this.linking.run(() => openSafelyLater(() => mutate(homeworkApi.getExternalLink, { link_url }), this._shell));
  }

  /**
   * Sends the opposite of what the item says now: a completed of true goes out as false, and a
   * missing one as true. The learner's id is read from the store at the click.
   */
  protected toggleCompleted(): void {
    const { id: homework_id, source, completed } = this.homework();
    const params = { homework_id, source, completed: !completed, learner_id: selectUserId(appStore.getState()) };
    void this.completing.run(() => mutate(homeworkApi.completeHomework, params));
  }

  /** The dialog goes after a refusal too. */
  protected async delete(): Promise<void> {
    // A declined question ends here, with nothing sent and the dialog still open.
    if (!(await this._isToGo(this.homework()))) return;
    await this.removing.run(() => mutate(homeworkApi.deleteHomework, { homework_id: this.homework().id }));
    this._handle.close();
  }
}
