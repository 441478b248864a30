import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { readAnyDate, writeDate } from '../../ui/dates/dates';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { compareNumbers } from '../../ui/tables/comparators';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../ui/tables/use-sortable-items';

export interface EventAttendanceLearner {
  name?: string;
  summary?: { bookings?: { total: number; attended: number; missed: number }; total_parents?: number };
  slots?: {
    parent?: { name: string; attended: boolean };
    teacher?: { name: string };
    subjects?: string;
    start_time: string;
  }[];
}

type Learner = EventAttendanceLearner & { isOpened?: boolean };

const COUNTS = [
  { key: 'total', title: 'ATTENDANCE.NUMBER_OF_SLOTS', value: ({ summary }: Learner) => summary?.bookings?.total },
  { key: 'attended', title: 'ATTENDANCE.TIMES_ATTENDED', value: ({ summary }: Learner) => summary?.bookings?.attended },
  { key: 'missed', title: 'ATTENDANCE.NOT_ATTENDED', value: ({ summary }: Learner) => summary?.bookings?.missed },
  { key: 'parents', title: 'ATTENDANCE.NO_PARENTS', value: ({ summary }: Learner) => summary?.total_parents },
];

/** Whose parents came to their appointments; a learner's row unfolds them. */
@Component({
  selector: 't-attendance-overview',
  imports: [ChangeLimitOnScroll, I18nPipe, SvgUse, UiEmpty, UiSortButton, UiTable],
  templateUrl: './t-attendance-overview.html',
  styleUrl: './t-attendance-overview.scss',
  host: { class: 'modal__body' },
})
export class TAttendanceOverview {
  readonly data = input<Learner[]>();

  protected readonly counts = COUNTS;
  protected readonly rows = useSortableItems(() => this.data(), {
    key: 'name',
    columns: Object.fromEntries(COUNTS.map(({ key, value }) => [key, { value, compare: compareNumbers }])),
  });

  protected toggleRow(learner: Learner): void {
    learner.isOpened = !learner.isOpened;
  }

  protected timeOf(text: string): string {
    const time = readAnyDate(text);
    return time ? writeDate(time, 'h:mm A') : '';
  }
}
