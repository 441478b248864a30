import { Component, OnChanges, input, viewChild } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ChangeLimitOnScroll } from '../../../ui/layout/change-limit-on-scroll';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { AttendedClub, ClubAttendanceAnalytics, attendedOf, clubColumn } from './attendance-rows';

/** A row for each learner and a column for each club. */
@Component({
  selector: 't-club-attendance-overview',
  imports: [ChangeLimitOnScroll, I18nPipe, UiSortButton, UiTable],
  templateUrl: './t-club-attendance-overview.html',
  styleUrl: './t-club-attendance-overview.scss',
})
export class TClubAttendanceOverview implements OnChanges {
  private readonly _shown = viewChild(ChangeLimitOnScroll);
  /** A club's sort key is its name, which another column may have too. */
  private _sortedClub?: AttendedClub;

  readonly analyticsData = input.required<ClubAttendanceAnalytics>();

  protected readonly rows = useSortableItems(() => this.analyticsData().learners, {
    columns: () => (this._sortedClub ? clubColumn(this._sortedClub) : {}),
  });
  protected readonly tags = [
    { key: 'eal', title: 'STUDENT_ACCOUNT_DETAILS.EAL' },
    { key: 'pupil_premium', title: 'STUDENT_ACCOUNT_DETAILS.PP' },
    { key: 'sen', title: 'SEN.SEN' },
  ] as const;
  protected readonly attendedOf = attendedOf;

  /** A new report keeps an order by name, total or one of its clubs; after any other it is sorted by name. */
  ngOnChanges(): void {
    const { key, reverse } = this.rows.state;
    if (key) reverse[key] = !reverse[key];
    const column = key === 'name' || key === 'total' ? key : undefined;
    const club = column ? undefined : this.analyticsData().clubs.find(({ club_name }) => key && club_name === key);
    this.rows.requestSort(column ?? club?.club_name ?? 'name');
    if (key) this.sorted(club);
  }

  protected sorted(club?: AttendedClub): void {
    this._sortedClub = club;
    this._shown()?.restart();
  }
}
