/*
 * Keeps a shrinking list of refused learners and sends it to one session after another. The list
 * starts from the scope and is replaced by the refusals of each answer that still has some.
 * Choosing a session first fetches it anew, and adding is possible only once that has succeeded.
 * When nobody is left over, the dialog closes and tells its opener. From creation to destruction
 * it also registers as unsaved work, so that leaving the page is held back.
 */
import { Component, DestroyRef, inject, input, linkedSignal } from '@angular/core';
import { Transition, UIRouterGlobals } from '@uirouter/core';
import { reportFault } from '../../../core/faults/faults';
import { Action } from '../../../core/flow/action';
import { Latest } from '../../../core/flow/latest';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BlockedTransitionService } from '../../../core/session/blocked-transition-service';
import { joinName } from '../../../core/utilities/join-name';
import { sameId } from '../../../core/utilities/same-id';
import { Busy } from '../../../ui/forms/busy';
import { CancelDialog } from '../../../ui/modals/cancel-dialog';
import { ModalHandle } from '../../../ui/modals/modal-handle';
import { NotificationService } from '../../../ui/notifications/notification-service';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { ListedSession, Refusals, SelectDetentionScope } from '../../services/detention-records';
import { DetentionsService } from '../../services/detentions-service';

/** Offers another session to the learners whom one has refused, until all have a place. */
@Component({
  selector: 'f-select-detention',
  imports: [BSelect, Busy, CancelDialog, I18nPipe],
  template: `
    <form novalidate (submit)="$event.preventDefault(); add()">
      <div class="modal__body">
        <div aria-live="polite">
          <p>
            {{ (refusals().at_max_capacity ? 'DETENTION.DETENTION_FULL' : 'DETENTION.COULD_NOT_BE_ADDED') | i18n }}
            {{ 'DETENTION.DIFFERENT_SESSION' | i18n }}
          </p>
          <ul>
            @for (name of names; track $index) {
              <li><bdi>{{ name }}</bdi></li>
            }
          </ul>
        </div>
        <b-select
          label="DETENTION.DETENTION"
          placeholder="DETENTION.SELECT_SESSION"
          itemLabel="sessionData"
          [items]="scope().sessions"
          [isDisabled]="adding.isUncertain"
          [value]="chosen"
          (valueChange)="choose($event)"
        />
      </div>
      <div class="modal__foot">
        <button cancelDialog></button>
        <button type="submit" class="button _main" [busy]="adding" [disabled]="!canAdd && !adding.isRunning">
          {{ 'ACTION_WORD.ADD' | i18n }}
        </button>
      </div>
    </form>
  `,
  styles: `
    ul {
      margin: var(--s2) 0 0;
      padding: 0;
      font-weight: 700;
      list-style: none;
    }
  `,
})
export class FSelectDetention {
  private readonly _detentionsService = inject(DetentionsService);
  private readonly _modalHandle = inject(ModalHandle);
  private readonly _notificationService = inject(NotificationService);
  /**
   * Tells whether the chosen session is still being fetched; the Add button waits for it.
   */
  private readonly _sessionLoad = new Latest();

  readonly scope = input.required<SelectDetentionScope>();

  /**
   * Follows the scope, but can be overwritten by a later answer. A new scope would reset it.
   */
  protected readonly refusals = linkedSignal<Refusals>(() => this.scope());
  /** A session whose answer was lost may have taken them, so no other one is offered until it has answered. */
  protected readonly adding = new Action();
  protected chosen: ListedSession | null = null;

  constructor() {
    // Read once, at creation: a move started later is a different object and so is not let through
    // by the comparison below.
    const { transition } = inject(UIRouterGlobals);
    // Nothing else knows who still needs a place. The page that was opening already may come beneath.
    const isKeptBy = (move: Transition) => move === transition;
    // Counts as changed from the start, even if the user has touched nothing.
    const release = inject(BlockedTransitionService).hold({ isChanged: () => true, isOfPage: true, isKeptBy });
    // Tied to destruction, so the hold ends however the dialog is closed.
    inject(DestroyRef).onDestroy(release);
  }

  /**
   * Refusals carry ids, so the names come from the scope's full list. With learners 1, 2 and 3 and
   * a refusal of 2, only the name of 2 is shown.
   */
  protected get names(): string[] {
    const { learners } = this.scope();
    return this.refusals().failed_learners.map(({ id }) => joinName(learners.find((one) => sameId(one.id, id))));
  }

  /**
   * The default entry of the list is no real session and can't be added to.
   */
  protected get canAdd(): boolean {
    return !!this.chosen && !this.chosen.isDefault && !this._sessionLoad.isRunning;
  }

  /** The list may be minutes old, so only a session that still loads is taken. */
  protected async choose(session: ListedSession | null): Promise<void> {
    // Set before the fetch, so the select shows the choice at once, while the running load keeps
    // it from being added to.
    this.chosen = session;
    // Must come before the return below: clearing the choice also has to end interest in the
    // session picked before.
    this._sessionLoad.drop();
    if (!session || session.isDefault) return;
    try {
      await this._sessionLoad.run(() => this._detentionsService.fetchSession(session.id));
    } catch (failure) {
      // Without a choice canAdd is false, so a session that can't be fetched is not sent.
      this.chosen = null;
      reportFault(failure);
    }
  }

  protected add(): void {
    if (!this.canAdd) return;
    const { incident_id, reason_for_detention_id, onPlaced, learners } = this.scope();
    // Sends just those still without a place. If five were refused and the first try takes three,
    // the next request holds the remaining two.
    const request = {
      detention_session_id: this.chosen!.id,
      learners: this.refusals().failed_learners,
      incident_id,
      reason_for_detention_id,
    };
    // The scope's full list goes along as second argument, not the shortened one.
    void this.adding.run(() => this._detentionsService.addLearner(request, learners), {
      done: ({ taken, ...refusals }) => {
        // The dialog stays open with the new, usually shorter list, and the user picks again.
        // Those already taken are no longer in it, so they aren't sent twice.
        if (refusals.failed_learners.length) {
          this.refusals.set(refusals);
          void this._notificationService.showErrorNotification({ text: 'ERROR_NOTIFICATION.REALLOCATE_LEARNER' });
          return;
        }
        if (taken)
          void this._notificationService.showSuccessNotification({ text: 'SUCCESS_NOTIFICATION.CHANGES_SUBMITTED' });
        this._modalHandle.close();
        // Reached only when nobody is refused any more; cancelling doesn't call it.
        onPlaced?.();
      },
    });
  }
}
