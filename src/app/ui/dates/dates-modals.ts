/*
 * Entry for the date range modal: its component is imported only when `load` runs, and `bind` maps
 * the caller's scope to its inputs, `select` becoming `add`.
 */
import { ModalEntry, ModalTable } from '../modals/modal-catalogue';

interface DateRangeScope {
  from?: string | null;
  maxDaysRange?: number | null;
  select: (range: { from: string; to: string }) => void;
  cancel: () => void;
}

export const datesModals = {
  'modal-select-date-range': {
    load: () => import('./f-select-date-range/f-select-date-range').then((file) => file.FSelectDateRange),
    bind: ({ scope: { select, from, maxDaysRange, cancel } }: ModalEntry<DateRangeScope>) => ({
      add: select,
      from,
      maxDaysRange,
      cancel,
    }),
  },
} satisfies ModalTable;
