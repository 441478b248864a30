/*
 * Shows the sessions held by ProfilesService as a sortable table. useSortableItems reads the list
 * from the service and hands a sorted one back to it, so the order is kept there and not in this
 * component.
 */
import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../../ui/layout/ui-page-container/ui-page-container';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { ProfilesService } from '../profiles-service';

const COLUMNS = [
  { key: 'name', title: 'PROFILE.NAME' },
  { key: 'status', title: 'PROFILE.STATUS' },
];

/** The teacher's profile sessions. */
@Component({
  selector: 'l-sessions',
  imports: [I18nPipe, UIRouterModule, UiEmpty, UiPageContainer, UiSortButton, UiTable],
  templateUrl: './l-sessions.html',
  styleUrl: '../../shared/link-list.scss',
})
export class LSessions {
  protected readonly profilesService = inject(ProfilesService);
  protected readonly columns = COLUMNS;
  /**
   * A new order moves sessions to other positions, so an index taken earlier may point elsewhere;
   * ProfilesLoads looks it up again by id.
   */
  protected readonly rows = useSortableItems(() => this.profilesService.sessions, {
    onSort: (sessions) => (this.profilesService.sessions = sessions),
  });
}
