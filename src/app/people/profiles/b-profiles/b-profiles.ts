import { Component, OnDestroy, inject } from '@angular/core';
import { StateService, UIRouterModule } from '@uirouter/angular';
import { AppEventPayloads, AppEvents } from '../../../core/events/app-events';
import { reportFault } from '../../../core/faults/faults';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { BlockedTransitionService, holdWhile } from '../../../core/session/blocked-transition-service';
import { PrTeacherService } from '../../../screens/services/pr-teacher-service';
import { PageFrame } from '../../../screens/shared/page-frame/page-frame';
import { Busy } from '../../../ui/forms/busy';
import { BLoader } from '../../../ui/layout/b-loader/b-loader';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
import { hasChangedSection } from '../profile-records';
import { ProfilesService } from '../profiles-service';
import { SaveEntry } from '../save-entry';

/** The profiles pages: whose profiles on the left, what there is to choose or write on the right. */
@Component({
  selector: 'b-profiles',
  imports: [BLoader, Busy, I18nPipe, PageFrame, UIRouterModule, UiPageContainer],
  template: `
    <page-frame>
      <div class="columns">
        <ui-view class="left" name="profilesLeft" />
        @if (turning.isRunning) {
          <ui-page-container><b-loader class="_page" /></ui-page-container>
        }
        <ui-view name="profilesRight" [hidden]="turning.isRunning" />
        @if (isShowEntryBtn) {
          <div class="action-bar sheet">
            <button
              type="button"
              class="button _main"
              [busy]="saveEntry.saving"
              [disabled]="!hasChanges"
              (click)="saveEntry.save()"
            >
              {{ 'COMMENT_BANK.SAVE_ENTRY' | i18n }}
            </button>
          </div>
        }
      </div>
    </page-frame>
  `,
  styleUrl: '../../../screens/shared/teacher-selector/teacher-columns.scss',
})
export class BProfiles implements OnDestroy {
  private readonly _blockedTransitionService = inject(BlockedTransitionService);
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _profilesService = inject(ProfilesService);
  private readonly _routeClassService = inject(RouteClassService);
  private readonly _stateService = inject(StateService);
  private readonly _stopListening = inject(AppEvents).on('blockNavigationBetweenStudents', (move) =>
    setTimeout(() => this._askBeforeNextLearner(move)),
  );

  protected readonly saveEntry = inject(SaveEntry);
  protected readonly turning = inject(PrTeacherService).turning;

  constructor() {
    // The comments of a group are kept from one learner to the next.
    holdWhile(
      () => this._profilesService.hasChanges,
      (move) => move.to().name === move.from().name,
    );
  }

  ngOnDestroy(): void {
    this._stopListening();
  }

  protected get isShowEntryBtn(): boolean {
    const isEntryPage = this._routeClassService.fullStateName === 'profiles.comment';
    return isEntryPage && this._profilesService.typeOfViewComments === 'Entry';
  }

  protected get hasChanges(): boolean {
    return hasChangedSection(this._profilesService.areas);
  }

  /** Asks to save this learner's changes; those of others are still there when one comes back to them. */
  private _askBeforeNextLearner({ stateName, link }: AppEventPayloads['blockNavigationBetweenStudents']): void {
    const move = () => this._stateService.go(stateName, link as Record<string, string>).catch(reportFault);
    if (!this.hasChanges) {
      void move();
      return;
    }
    if (this.saveEntry.saving.isRunning) {
      void this._blockedTransitionService.ask(() => this.hasChanges, move);
      return;
    }
    void this._modalDefaultService.confirm({
      title: 'MODAL_TITLE.CHANGES_DETECTED',
      message: 'MODAL_TITLE.SAVE_UNSAVED_CHANGES',
      onYes: async () => (await this.saveEntry.save()) && move(),
    });
  }
}
