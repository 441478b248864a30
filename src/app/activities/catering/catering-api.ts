import { languagePayload } from '../../core/i18n/language-payload';
import { fallbackLanguage, writingTag } from '../../core/i18n/languages';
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

let format: Intl.NumberFormat | undefined;

/** The amount as the chosen language writes it, or a dash for what is none. */
export function poundsOf(amount: Pounds | undefined): string {
  const number = Number(String(amount ?? '').trim() || NaN);
  const { lang } = languagePayload();
  if (!Number.isFinite(number)) return '-';
  if (lang === fallbackLanguage.code) return `£${number.toFixed(2)}`;
  format ??= new Intl.NumberFormat([lang, fallbackLanguage.code].map(writingTag), {
    style: 'currency',
    currency: 'GBP',
    currencyDisplay: 'narrowSymbol',
    useGrouping: false,
  });
  // Elsewhere the sign may name the country too, "UK£".
  return format.formatToParts(number).reduce((text, { type, value }) => text + (type === 'currency' ? '£' : value), '');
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
