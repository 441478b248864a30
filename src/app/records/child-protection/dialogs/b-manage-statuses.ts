import { Component, inject } from '@angular/core';
import { reportFault } from '../../../core/faults/faults';
import { Creation } from '../../../core/flow/creation';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { BInputContainer } from '../../../ui/forms/b-input-container/b-input-container';
import { Busy } from '../../../ui/forms/busy';
import { injectFormCheck } from '../../../ui/forms/form-check';
import { WithFloatLabel } from '../../../ui/forms/with-float-label';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { ownQuestions } from '../../../ui/modals/own-dialogs';
import { ChildProtectionService } from '../child-protection-service';
import { ReferralStatus, liveStatuses } from '../referrals';

/** The school's list of statuses that a referral can be given. */
@Component({
  selector: 'b-manage-statuses',
  imports: [BInputContainer, Busy, I18nPipe, SvgUse, WithFloatLabel],
  template: `
    <form #form novalidate (submit)="$event.preventDefault(); addStatus(form, name)">
      <div class="modal__body">
        <!-- A deleted status takes its button along, so the question gives the focus back to the list. -->
        <ul #list class="modal__rows" tabindex="-1">
          @for (status of statuses; track status) {
            <li>
              <bdi>{{ status.name }}</bdi>
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="('CHILD_PROTECTION.DELETE_STATUS' | i18n) + ': ' + (status.name ?? '')"
                (click)="list.focus({ preventScroll: true }); showDeletingModal(status)"
              >
                <svg-use name="cross" />
              </button>
            </li>
          }
        </ul>
        <b-input-container caption="CHILD_PROTECTION.STATUS_NAME">
          <input #name withFloatLabel type="text" required autocomplete="off" />
        </b-input-container>
      </div>
      <div class="modal__foot">
        <button type="submit" class="button _main" [busy]="adding">{{ 'CHILD_PROTECTION.ADD_STATUS' | i18n }}</button>
      </div>
    </form>
  `,
})
export class BManageStatuses {
  private readonly _childProtectionService = inject(ChildProtectionService);
  private readonly _isComplete = injectFormCheck();
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _questions = ownQuestions();
  /** Out of the list while the school is asked to delete them. */
  private readonly _leaving = new Set<ReferralStatus>();

  protected readonly adding = new Creation<string>({
    known: () => this._childProtectionService.statusOptions,
    read: async (name) => {
      await this._childProtectionService.getManageReferralsFromDB();
      return liveStatuses(this._childProtectionService.statusOptions).filter((status) => status.name === name);
    },
  });

  protected get statuses(): ReferralStatus[] {
    return liveStatuses(this._childProtectionService.statusOptions).filter((status) => !this._leaving.has(status));
  }

  protected addStatus(form: HTMLFormElement, box: HTMLInputElement): void {
    if (!this._isComplete(form)) return;
    const name = box.value;
    void this.adding.make(name, (once) => this._childProtectionService.addStatus(name, once), {
      done: () => (box.value = ''),
      // The school may have it all the same, and the list then shows it. Nobody waits for that.
      undo: () => void this._childProtectionService.getManageReferralsFromDB().catch(reportFault),
    });
  }

  protected showDeletingModal(status: ReferralStatus): void {
    void this._modalDefaultService.confirm({
      title: 'CHILD_PROTECTION.DELETE_STATUS',
      message: 'CHILD_PROTECTION.CONFIRM_STATUS_DELETION',
      deletes: true,
      params: { NAME: status.name },
      signal: this._questions,
      onYes: () => {
        this._leaving.add(status);
        return this._childProtectionService.deleteStatus(status.id).finally(() => this._leaving.delete(status));
      },
    });
  }
}
