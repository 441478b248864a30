/*
 * Shows one homework in a dialog, with its facts and files above and, where there is something to
 * do, a foot with links and a delete button. The opener supplies both the homework and the
 * function that removes it; this component asks first, runs that function and closes the dialog.
 */
import { Component, inject, input } from '@angular/core';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { Busy } from '../../ui/forms/busy';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ModalHandle } from '../../ui/modals/modal-handle';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkItem, Id } from '../services/homework-records';
import { HomeworkFacts } from './homework-facts';
import { OutsideLinks } from './outside-links';
import { injectRemovalQuestion } from './removal-question';

/** One homework in full, for staff and parents. */
@Component({
  selector: 'b-homework-detail',
  imports: [Busy, HomeworkFacts, I18nPipe, OutsideLinks, SvgUse],
  template: `
    @let item = homework();
    <homework-facts [homework]="item" [fetchAttachment]="fetchAttachment" />
    @if (item.deletable || (isEmployee && (item.google_link || item.web_url))) {
      <div class="modal__foot">
        @if (isEmployee) {
          <outside-links [homework]="item" />
        }
        @if (item.deletable) {
          <button type="button" class="button _danger" [busy]="removing" (click)="delete()">
            <svg-use name="bin" class="_small" />
            {{ 'ACTION_WORD.DELETE' | i18n }}
          </button>
        }
      </div>
    }
  `,
})
export class BHomeworkDetail {
  private readonly _handle = inject(ModalHandle);
  private readonly _homeworkDataService = inject(HomeworkDataService);
  /**
   * Has to be set up in a field initialiser, because `injectRemovalQuestion` itself calls
   * `inject`.
   */
  private readonly _isToGo = injectRemovalQuestion();

  readonly homework = input.required<HomeworkItem>();
  readonly remove = input.required<() => unknown>();

  protected readonly isEmployee = inject(RoleFlagsService).isEmployee;
  protected readonly removing = new Action();
  /**
   * An arrow function, as it is handed to `homework-facts` and called from there, where a plain
   * method would lose its `this`. The homework's id is read at the time of the call.
   */
  protected readonly fetchAttachment = (id: Id) =>
    this._homeworkDataService.homeworkAttachmentFetch(this.homework().id, id);

  /** The dialog goes after a refusal too. */
  protected async delete(): Promise<void> {
    // Whoever says no stays in the open dialog, and nothing is run.
    if (!(await this._isToGo(this.homework()))) return;
    // `this.remove()` only reads the input; the function it yields is left for the action to call.
    await this.removing.run(this.remove());
    this._handle.close();
  }
}
