import { Component, DestroyRef, inject } from '@angular/core';
import { UIRouterGlobals, UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { PermissionService } from '../../../core/session/permission-service';
import { PrChildSelector } from '../../../people/shared/pr-child-selector/pr-child-selector';
import { loadForPerson, personLoad } from '../../../screens/services/load-for-person';
import { TabItem } from '../../../screens/services/navigation-service';
import { PageTabs } from '../../../screens/shared/page-tabs/page-tabs';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { ClubsService } from '../../services/clubs-service';
import { ClubMoves } from '../club-moves';
import { TClubs } from './t-clubs';

type Page = string | null | undefined;

/** Without a tab named, the first one is shown. */
const isOwnTab = (page: Page) => !page || page === 'my_clubs';

function loadClubs(clubsService: ClubsService, page: Page) {
  const learner_id = clubsService.getActiveLearnerId();
  return clubsService.getClubs({ member: isOwnTab(page), ...(learner_id && { learner_id }) });
}

export const clubsPrepService = personLoad('clubsPrepService', ({ get, params }) =>
  loadClubs(get(ClubsService), params['page']),
);

/** The clubs of the person shown, or all that are on offer. */
@Component({
  selector: 'clubs-list',
  imports: [I18nPipe, PageTabs, PrChildSelector, TClubs, UIRouterModule, UiEmpty, UiPageContainer],
  template: `
    <pr-child-selector />
    <page-tabs [menu]="menu" />
    <ui-page-container>
      @if (clubs.value?.length) {
        <t-clubs [clubs]="clubs.value!" />
      } @else if (clubs.value) {
        <ui-empty icon="clubs" text="CLUB.NO_CLUBS">
          @if (isOwn) {
            <a class="button" uiSref="." [uiParams]="{ page: 'available_clubs' }">{{ 'CLUB.ALL_CLUBS' | i18n }}</a>
          }
        </ui-empty>
      }
      @if (canCreate) {
        <a sheetBar class="button _main" uiSref="clubs.create">{{ 'ACTION_WORD.CREATE' | i18n }}</a>
      }
    </ui-page-container>
  `,
})
export class ClubsList {
  private readonly _clubsService = inject(ClubsService);
  private readonly _globals = inject(UIRouterGlobals);

  protected readonly canCreate =
    inject(PermissionService).hasCapability('club.create') && this._clubsService.isStaffView;
  protected readonly isOwn = isOwnTab(this._globals.params['page']);
  protected readonly menu: TabItem[] = [
    { name: 'CLUB.MY_CLUBS', params: { page: 'my_clubs' } },
    { name: 'CLUB.ALL_CLUBS', params: { page: 'available_clubs' } },
  ];
  protected readonly clubs = loadForPerson(() => loadClubs(this._clubsService, this._globals.params['page']), {
    opensWith: clubsPrepService,
  });

  constructor() {
    const clubMoves = inject(ClubMoves);
    clubMoves.shownList = this.clubs;
    inject(DestroyRef).onDestroy(() => {
      if (clubMoves.shownList === this.clubs) clubMoves.shownList = null;
    });
  }
}
