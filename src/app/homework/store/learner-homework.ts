/*
 * Fetches a learner's homework once for both tabs and draws the table of the tab named in the
 * route, or an empty state if that tab has none. Moving between tabs fetches the list again.
 * Learners who may create homework also get a button for the dialog, which reports nothing back
 * here: the list follows through the cache tag that a release invalidates.
 */
import { Component, DestroyRef, inject } from '@angular/core';
import { TransitionService, UIRouterGlobals } from '@uirouter/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { isMoving } from '../../core/routing/last-move-wins';
import { appStore } from '../../core/store/app-store';
import { useQuery } from '../../core/store/use-query';
import { selectLearnerCanCreateHomework } from '../../core/store/user-slice';
import { MenuService } from '../../screens/services/menu-service';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { ModalDefaultService } from '../../ui/modals/modal-default-service';
import { listTabs } from '../page/list-tabs';
import { homeworkApi } from './homework-api';
import { LearnerHomeworkTable } from './learner-homework-table';

/** A learner's own homework. */
@Component({
  selector: 'learner-homework',
  imports: [PageTabs, I18nPipe, LearnerHomeworkTable, UiEmpty, UiPageContainer],
  template: `
    @if (list.data; as data) {
      <page-tabs [menu]="menu" />
      <ui-page-container>
        <!-- Each tab has a table of its own, with its own order. -->
        @for (page of pages; track page) {
          @if (page === tab) {
            @if (data.homework[page].length) {
              <learner-homework-table [homework]="data.homework[page]" [hiddenFields]="data.hidden_fields" />
            } @else {
              <ui-empty icon="homework" text="HOMEWORK.NO_HOMEWORK_DATA" />
            }
          }
        }
        @if (canCreate) {
          <button sheetBar type="button" class="button _main" (click)="add()">
            {{ 'HOMEWORK.ADD_HOMEWORK_UPPERCASE' | i18n }}
          </button>
        }
      </ui-page-container>
    }
  `,
})
export class LearnerHomework {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _menuService = inject(MenuService);
  private readonly _modalDefaultService = inject(ModalDefaultService);

  /**
   * These names serve both as values of the route's page parameter and as keys of the fetched
   * homework, so all three have to agree.
   */
  protected readonly pages = ['current', 'past'] as const;
  protected readonly menu = listTabs();
  /**
   * Read once when the page is made; a later change in the store does not show or hide the button.
   */
  protected readonly canCreate = selectLearnerCanCreateHomework(appStore.getState());
  /**
   * Going home is left out while a transition is under way, since it would override the move that
   * the user has already begun.
   */
  protected readonly list = useQuery(homeworkApi.getHomework, { format: 2 }, () => {
    if (!isMoving(this._globals)) this._menuService.goHome();
  });

  constructor() {
    // A change of tab is a transition from this state to itself, so that pair is what the hook
    // listens for. It runs on success, not for a move that was rejected.
    const anotherTab = { from: 'homework.list', to: 'homework.list' };
    const stop = inject(TransitionService).onSuccess(anotherTab, () => this.list.refetch());
    // The transition service outlives this page. Without taking the hook off, each earlier visit
    // would go on refetching its list.
    inject(DestroyRef).onDestroy(() => stop());
  }

  /**
   * Read from the route at each check, so the view follows the parameter without a copy of its
   * own. No parameter means the current tab; a value outside pages would match no table.
   */
  protected get tab(): string {
    return this._globals.params['page'] ?? 'current';
  }

  /**
   * There is no scope to pass, as the new homework starts from nothing.
   */
  protected add(): void {
    this._modalDefaultService.showModalWithTemplates('modal-add-own-homework', null, {
      title: 'HOMEWORK.ADD_HOMEWORK',
    });
  }
}
