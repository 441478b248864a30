/*
 * Builds one request that adds the selected learners of a session to a second one. The two selects
 * write the session and the reason id into fields, while the comment is read from the textarea at
 * the moment of submitting. Sending goes through an action that also drives the busy button and
 * locks the session select. Once the service answers, the form shows its notices, hands the
 * refused ids to the opener and closes the dialog, in that order.
 */
import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { DetentionLearner, ListedSession } from '../../services/detention-records';
import { DetentionsService } from '../../services/detentions-service';

/** Puts learners of one session into another as well. */
@Component({
  selector: 'f-add-learners-to-detention',
  imports: [BInputContainer, BSelect, Busy, CancelDialog, I18nPipe, WithFloatLabel],
  template: `
    <form novalidate (submit)="$event.preventDefault(); submit(comment.value)">
      <div class="modal__body">
        <b-select
          label="DETENTION.DETENTION"
          placeholder="DETENTION.SELECT_SESSION"
          itemLabel="sessionData"
          [items]="sessions()"
          [isDisabled]="saving.isUncertain"
          [isRequired]="true"
          [(value)]="session"
        />
        <b-select
          label="DETENTION.DETENTION_REASON"
          placeholder="DETENTION.PICK_REASON"
          itemLabel="description"
          itemValue="id"
          [items]="reasons"
          [isSearchable]="false"
          [isRequired]="isReasonRequired"
          [isClearable]="!isReasonRequired"
          [(value)]="reasonId"
        />
        <b-input-container caption="DETENTION.STAFF_COMMENTS_OPTIONAL" help="COMMUNICATOR.CHARACTERS_USED">
          <textarea #comment withFloatLabel name="staff_comments" rows="3" maxlength="200"></textarea>
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="saving" [disabled]="!isComplete">
          {{ 'ACTION_WORD.SUBMIT' | i18n }}
        </button>
      </div>
    </form>
  `,
})
export class FAddLearnersToDetention {
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);

  readonly selectedLearners = input.required<readonly DetentionLearner[]>();
  /** Those to choose from. */
  readonly sessions = input.required<readonly ListedSession[]>();
  /** Gets the ids of those whom the session has refused. */
  readonly onSuccess = input.required<(failedLearners: DetentionLearner['id'][]) => void>();

  /**
   * Read once at creation, together with the flag below; the form doesn't ask the service for them
   * again.
   */
  protected readonly reasons = this._detentionsService.detentionReasons;
  protected readonly isReasonRequired = this._detentionsService.isReasonRequired;
  /** A session whose answer was lost may have taken them, so no other one is offered until it has answered. */
  protected readonly saving = new Action();
  /**
   * Written by the select's two-way binding, and null again when the choice is cleared.
   */
  protected session: ListedSession | null = null;
  /**
   * Holds the bare id, since the select has itemValue set. Where no reason is required, null is a
   * valid choice and is sent as it is.
   */
  protected reasonId: number | null = null;

  /**
   * The reason is compared with null and not tested for truth, so an id of 0 would count as
   * chosen.
   */
  protected get isComplete(): boolean {
    return !!this.session && (!this.isReasonRequired || this.reasonId !== null);
  }

  protected submit(staff_comments: string): void {
    // The assertion on the session below relies on this check.
    if (!this.isComplete) return;
    // The one comment is repeated for each learner. Ids 4 and 7 with "Late" give two entries that
    // both carry staff_comments "Late"; with a blank comment the entries hold the id alone, as
    // spreading an empty string adds no key.
    const request = {
      detention_session_id: this.session!.id,
      learners: this.selectedLearners().map(({ id }) => ({ id, ...(staff_comments && { staff_comments }) })),
      reason_for_detention_id: this.reasonId,
    };
    void this.saving.run(() => this._detentionsService.addLearner(request, this.selectedLearners()), {
      done: ({ failed_learners, taken }) => {
        // One answer can both refuse some and take others, so the warning and the success notice
        // may appear together.
        if (failed_learners.length) {
          void this._notificationService.showWarningNotification({
            text: 'DETENTION.CANNOT_ADD_STUDENTS_TO_DETENTION',
          });
        }
        if (taken)
          void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.CHANGES_SUBMITTED' });
        // Called also when nobody was refused, then with an empty list.
        this.onSuccess()(failed_learners.map(({ id }) => id));
        this._modalHandle.close();
      },
    });
  }
}
