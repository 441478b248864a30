import { readAnyDate } from '../../../ui/dates/dates';
import { SortColumn, SortableItems, useSortableItems } from '../../../ui/tables/use-sortable-items';
import { ReferralRecord } from '../referrals';

export interface ReferralRow extends ReferralRecord {
  /** `created` in milliseconds, read once: sorting asks for it thousands of times. */
  time: number | null;
}

export function referralRow(referral: ReferralRecord): ReferralRow {
  return { ...referral, time: readAnyDate(referral.created)?.valueOf() ?? null };
}

/** The rows of either table. The date starts with the newest, every other column upwards. */
export function useReferralRows(
  getRows: () => ReferralRow[] | null,
  columns?: Record<string, SortColumn<ReferralRow>>,
): SortableItems<ReferralRow> {
  return useSortableItems(getRows, {
    state: { reverse: { created: true } },
    columns: {
      created: { value: ({ time }) => time ?? 0 },
      learner: { value: ({ learner }) => learner?.name },
      acknowledged: { value: ({ acknowledged }) => Number(!!acknowledged) },
      ...columns,
    },
  });
}
