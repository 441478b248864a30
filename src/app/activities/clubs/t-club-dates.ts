import { SlicePipe } from '@angular/common';
import { Component, inject, input } from '@angular/core';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { DateFilter } from '../../ui/dates/date-filter';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { RowAction } from '../../ui/tables/row-action';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { ClubSession } from '../services/club-records';
import { ClubsService } from '../services/clubs-service';

/** A club's sessions: to be removed, to have their register taken, or with a learner's attendance. */
@Component({
  selector: 't-club-dates',
  imports: [ChangeLimitOnScroll, ColonPipe, DateFilter, I18nPipe, RowAction, SlicePipe, SvgUse, UiTable],
  templateUrl: './t-club-dates.html',
  styles: `
    ui-table table tr > :is(th, td) {
      padding-inline: var(--s2);
      overflow-wrap: normal;
    }

    ui-table table tr > [colspan] {
      border-inline-end: 0;
    }

    svg-use {
      vertical-align: middle;
    }

    .good {
      color: var(--green);
    }

    .missed {
      color: var(--red);
    }

    /* With large text a phone has no room for the columns: what does not fit goes below the day. */
    @media (width <= 20rem) {
      ui-table thead {
        display: none;
      }

      ui-table table tr {
        display: flex;
        flex-wrap: wrap;
        align-items: center;
        border-block-end: 1px solid var(--rule);

        > td {
          inline-size: auto;
          block-size: auto;
          border: 0;
        }
      }
    }
  `,
})
export class TClubDates {
  protected readonly hasAttendance = inject(ClubsService).isLearnerView;

  readonly dates = input.required<ClubSession[]>();
  readonly onRemove = input<(session: ClubSession) => void>();
  /** Opens a session's register. */
  readonly onSelect = input<(session: ClubSession) => void>();
}
