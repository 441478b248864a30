import { baseApi } from '../../core/store/base-api';
import { formats } from '../../ui/dates/date-formats';
import { readDate } from '../../ui/dates/dates';

type Pounds = number | string | null;

export interface CateringTransaction<When = number | string> {
  id: unknown;
  /** Milliseconds, or the server's text where that can't be read. */
  date: When;
  items?: { item?: string | null; price?: Pounds }[] | null;
}

interface CateringAccount<When = number | string> {
  balance?: Pounds;
  transactions?: CateringTransaction<When>[] | null;
}

export function reshapeAccount({ balance, transactions }: CateringAccount<string | null>): CateringAccount {
  const timeOf = (date: string | null) => readDate(date, formats.apiDateTimeFull)?.valueOf() ?? date ?? '';
  return { balance, transactions: transactions?.map((bought) => ({ ...bought, date: timeOf(bought.date) })) };
}

/** A dash for what is no amount. */
export function poundsOf(amount: Pounds | undefined): string {
  const number = Number(String(amount ?? '').trim() || NaN);
  return Number.isFinite(number) ? `£${number.toFixed(2)}` : '-';
}

export const cateringApi = baseApi.injectEndpoints({
  endpoints: (build) => ({
    getCatering: build.query<CateringAccount, { learner_id?: string }>({
      query: (data) => ({
        methodName: 'Quorvel.Catering',
        data,
        demoUrl: './jsons/Quorvel/Quorvel.Catering.json',
        preloader: true,
      }),
      transformResponse: reshapeAccount,
    }),
  }),
});
