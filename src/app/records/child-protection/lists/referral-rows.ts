import { readAnyDate } from '../../../ui/dates/dates';
import { SortColumn, SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { ReferralRecord } from '../referrals';

export interface ReferralRow extends ReferralRecord {
  /** `created` in milliseconds, read once: sorting asks for it thousands of times. */
  time: number | null;
}

/** The referrals of either table. The date starts with the newest, every other column upwards. */
export class ReferralRows {
  /** Null until they have come. */
  all: ReferralRow[] | null = null;
  readonly sorts: SortableItems<ReferralRow>;

  constructor(columns?: Record<string, SortColumn<ReferralRow>>) {
    this.sorts = useSortableItems(() => this.all, {
      columns: {
        created: { value: ({ time }) => time ?? 0 },
        learner: { value: ({ learner }) => learner?.name },
        acknowledged: { value: ({ acknowledged }) => Number(!!acknowledged) },
        ...columns,
      },
    });
  }

  /** The newest come on top, unless the rows are to stand as the school sends them. */
  take(referrals: ReferralRecord[], newestFirst = true): void {
    this.all = referrals.map((referral) => ({
      ...referral,
      time: readAnyDate(referral.created)?.valueOf() ?? null,
    }));
    const { state } = this.sorts;
    if (newestFirst) {
      state.reverse['created'] = true;
      this.sorts.requestSort('created');
    } else state.key = undefined;
  }
}
