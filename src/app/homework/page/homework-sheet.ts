import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { RoleFlagsService } from '../../core/session/role-flags-service';
import { UserService } from '../../core/session/user-service';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson } from '../../screens/services/load-for-person';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { ownDialogs } from '../../ui/modals/own-dialogs';
import { HomeworkForms } from '../form/homework-forms';
import { HomeworkDataService } from '../services/homework-data-service';
import { HomeworkLists } from '../services/homework-records';
import { TAdministrateHomework } from '../tables/t-administrate-homework';
import { THomework } from '../tables/t-homework';
import { THomeworkReport } from '../tables/t-homework-report';
import { listTabs } from './list-tabs';

/** What staff and parents see: the homework that somebody has set, or that one learner has to do. */
@Component({
  selector: 'homework-sheet',
  imports: [
    BLoader,
    PageTabs,
    I18nPipe,
    PrChildSelector,
    TAdministrateHomework,
    THomework,
    THomeworkReport,
    UiEmpty,
    UiPageContainer,
  ],
  template: `
    <pr-child-selector />
    <page-tabs [menu]="menu" />
    <ui-page-container>
      <!-- Each tab has a table of its own, with its own order. -->
      @for (page of [tab]; track page) {
        @let lists = service.homework;
        @if (!service.isLoaded) {
          <b-loader class="_page" />
        } @else if (!lists[page]?.length) {
          <ui-empty icon="homework" text="HOMEWORK.NO_HOMEWORK_DATA" />
        } @else if (page === 'report') {
          <t-homework-report [homework]="lists.report!" />
        } @else if (isActiveLearner) {
          <t-homework [homework]="lists[page]!" />
        } @else {
          <t-administrate-homework [homework]="lists[page]!" />
        }
      }
      @if (canAdd) {
        <button sheetBar type="button" class="button _main" (click)="own(forms.openLearnerSelectModal())">
          {{ 'HOMEWORK.ADD_HOMEWORK' | i18n }}
        </button>
      }
    </ui-page-container>
  `,
})
export class HomeworkSheet {
  private readonly _globals = inject(UIRouterGlobals);

  protected readonly service = inject(HomeworkDataService);
  protected readonly forms = inject(HomeworkForms);
  /** The picker goes with the page; a form above it stays, with what was typed. */
  protected readonly own = ownDialogs();
  protected readonly canAdd = this.service.canAdd;
  protected readonly isActiveLearner =
    !inject(RoleFlagsService).isEmployee || !!inject(UserService).user?.activeStudent;
  protected readonly menu = listTabs();

  constructor() {
    if (this.service.homework.report) this.menu.push({ name: 'HOMEWORK.REPORT', params: { page: 'report' } });

    // The state has loaded, but maybe for another child: a parent chooses one without a move.
    let isDue = !this.service.isLoaded;
    loadForPerson(async () => isDue && this.service.getShownHomework(this.tab));
    isDue = true;
  }

  /** An address that names no tab of this user shows the first. */
  protected get tab(): keyof HomeworkLists {
    const { page } = this._globals.params;
    return this.menu.some(({ params }) => params.page === page) ? page : 'current';
  }
}
