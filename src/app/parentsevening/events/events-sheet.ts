import { Component, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Answer } from '../../core/flow/answer';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { whenGivenUp } from '../../core/routing/last-move-wins';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson, personLoad } from '../../screens/services/load-for-person';
import { ClosePage } from '../../screens/shared/close-page';
import { OwnTabs } from '../../screens/shared/own-tabs/own-tabs';
import { Awaits } from '../../ui/layout/awaits';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { ParentsEveningService } from '../services/parents-evening-service';
import { TEvents } from './t-events';

export const eventsLoad = personLoad('events', ({ get, params, transition }) => {
  const service = get(ParentsEveningService);
  // The page that stays may be another learner's list.
  whenGivenUp(transition, service.holdEvents());
  const learner_id: string | undefined = params['studentId'];
  return learner_id ? service.fetchAll({ learner_id }) : service.fetchOwnEvents();
});

/** The list of events: the user's own, or on a learner's pages that learner's. */
@Component({
  selector: 'events-sheet',
  imports: [Awaits, BLoader, ClosePage, I18nPipe, OwnTabs, PrChildSelector, TEvents, UiPageContainer],
  template: `
    @if (service.childOfStaff) {
      <pr-child-selector />
    }
    @if (isStaffPage) {
      <own-tabs [list]="tabs" [index]="shownTab" [asked]="askedTab" (onChange)="selectTab(tabs.indexOf($event.tab))" />
    }
    <ui-page-container>
      <h2 sheetHead>{{ 'PARENTS_EVENING.CHOOSE_EVENT' | i18n }}</h2>
      @if (!canAdd) {
        <button sheetHead closePage></button>
      }
      @if (person.status === 'loading') {
        <b-loader class="_page" />
      } @else if (person.value && service.events; as list) {
        <t-events [awaits]="coming" [events]="list" [nextState]="nextState" />
      }
      @if (canAdd) {
        <button sheetBar type="button" class="button _main" (click)="openEventCreatingModal()">
          {{ 'EVENT.ADD_EVENT' | i18n }}
        </button>
      }
    </ui-page-container>
  `,
})
export class EventsSheet {
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _isEmployee = inject(RoleFlagsService).isEmployee;
  private readonly _isLearnerPage = !!inject(UserService).user?.activeStudent;
  private readonly _own = ownDialogs();

  /** The tab that was pressed last, until its list has come. */
  protected readonly coming = new Answer<number, unknown>((tab) => this.service.fetchOwnEvents(tab === 1));
  protected readonly service = inject(ParentsEveningService);
  protected readonly isStaffPage = this._isEmployee && !this._isLearnerPage;
  protected readonly canAdd = this.service.isAdmin && !this._isLearnerPage;
  protected readonly tabs = [{ name: 'PARENTS_EVENING.ACTIVE' }, { name: 'PARENTS_EVENING.ARCHIVED' }];

  /** Nothing when the load has failed: the service then still holds the list of another page. */
  protected readonly person = loadForPerson(
    // Staff choose another of their children without a move; parents see those of all.
    async () => !this.isStaffPage || this.service.fetchOwnEvents(this.service.isArchive),
    { opensWith: eventsLoad },
  );

  protected get nextState(): string {
    if (this._isLearnerPage) return 'student.parentevent.parentEvent';
    return this._isEmployee && !this.service.childOfStaff ? 'parentevent.teacherEvent' : 'parentevent.parentEvent';
  }

  protected get shownTab(): number {
    return this.service.isArchive ? 1 : 0;
  }

  protected get askedTab(): number {
    return this.coming.isRunning ? this.coming.asked! : this.shownTab;
  }

  protected selectTab(tab: number): void {
    if (tab === this.askedTab) return;
    this.coming.ask(tab).catch(reportFault);
  }

  protected openEventCreatingModal(): void {
    const options = { title: 'EVENT.CREATE_EVENT' };
    this._own(this._modalDefaultService.showModalWithTemplates('modal-create-event', null, options));
  }
}
