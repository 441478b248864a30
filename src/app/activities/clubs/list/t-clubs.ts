import { Component, inject, input } from '@angular/core';
import { Action } from '../../../core/flow/action';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { formats } from '../../../ui/dates/date-formats';
import { readAnyDate, writeDate } from '../../../ui/dates/dates';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../../ui/tables/use-sortable-items';
import { ClubRecord } from '../../services/club-records';
import { ClubMoves } from '../club-moves';
import { ClubDetails } from '../details/club-details';

/** Clubs; a tap on one opens its details. */
@Component({
  selector: 't-clubs',
  imports: [I18nPipe, UiSortButton, UiTable],
  templateUrl: './t-clubs.html',
  styles: `
    tbody[aria-busy='true'] ._row {
      cursor: progress;
    }

    td,
    thead th {
      overflow-wrap: break-word;
    }

    /* A card is as narrow as its window, also around a long address. */
    @media (width <= 740px) {
      td {
        overflow-wrap: anywhere;
      }
    }
  `,
})
export class TClubs {
  private readonly _clubDetails = inject(ClubDetails);
  private readonly _clubMoves = inject(ClubMoves);

  readonly clubs = input.required<ClubRecord[]>();

  protected readonly opening = new Action('load');
  protected readonly rows = useSortableItems(() => this.clubs(), {
    key: 'name',
    columns: {
      capacity: { value: ({ capacity }) => Number(capacity?.bookings ?? 0) },
      next_session: { value: ({ next_session }) => readAnyDate(next_session)?.format(formats.apiDateTime) },
    },
  });

  protected nextSession({ next_session }: ClubRecord): string {
    const next = readAnyDate(next_session);
    return next ? writeDate(next, 'h:mm a dddd, D MMMM') : '';
  }

  protected open(club: ClubRecord): void {
    void this.opening.run(() => this._clubDetails.showClubDetails(club), {
      undo: () => void this._clubMoves.readList(),
    });
  }
}
