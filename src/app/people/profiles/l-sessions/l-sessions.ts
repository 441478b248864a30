import { Component, inject } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { SortDataService } from '../../../ui/tables/sort-data-service';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { ProfilesService } from '../profiles-service';

const COLUMNS = [
  { key: 'name', title: 'PROFILE.NAME' },
  { key: 'status', title: 'PROFILE.STATUS' },
];

/** The teacher's profile sessions. */
@Component({
  selector: 'l-sessions',
  imports: [I18nPipe, SvgUse, UIRouterModule, UiSortButton, UiTable],
  templateUrl: './l-sessions.html',
  styleUrl: '../profiles-list.scss',
})
export class LSessions {
  private readonly _sortDataService = inject(SortDataService);
  protected readonly profilesService = inject(ProfilesService);
  protected readonly columns = COLUMNS;
  /** True for a column that the next press sorts downwards. */
  protected readonly reverse: Record<string, boolean> = {};
  private _sortedBy = '';

  protected directionOf(key: string): 'asc' | 'desc' | '' {
    if (key !== this._sortedBy) return '';
    return this.reverse[key] ? 'asc' : 'desc';
  }

  protected sort(key: string): void {
    this._sortedBy = key;
    const sessions = this.profilesService.sessions ?? [];
    this.profilesService.sessions = this._sortDataService.sortBy(sessions, [key], this.reverse);
  }
}
