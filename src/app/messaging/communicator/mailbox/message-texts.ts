import { Dayjs } from 'dayjs';
import { formats } from '../../../ui/dates/date-formats';
import { formatDate, readAnyDate } from '../../../ui/dates/dates';
import { asMarkup } from '../../../ui/rich-text/as-markup';
import { linkAddresses } from '../../../ui/rich-text/link-addresses';
import { CommunicatorMessage, SentRecipient, textAsMarkup } from '../../services/message-records';

/** The server's digits count as they are, whatever the device's time zone. */
const readTime = (text: string | null | undefined) => readAnyDate(text?.replaceAll('/', '-'));

/** The day of a message in the list: a translation key for today and yesterday, else the date. */
export function formatLastVisitDate(text: string | null | undefined, now: Dayjs): string {
  const time = readTime(text);
  if (!time) return '-';
  if (time.isSame(now, 'day')) return 'DATE_TIMING.TODAY';
  return time.isSame(now.subtract(1, 'day'), 'day') ? 'DATE_TIMING.YESTERDAY' : formatDate(time, formats.defaultDate);
}

export function formatMessageTime(text: string | null | undefined): string {
  return formatDate(readTime(text), formats.defaultDateTime);
}

/** The first names of a list that may hold a whole school. */
export function getFormattedRecipientNames(recipients: SentRecipient[] | null | undefined, most: number): string {
  const names = (recipients ?? []).slice(0, most).flatMap(({ name }) => name || []);
  return names.join(', ') + ((recipients?.length ?? 0) > most ? '...' : '');
}

/** What a message says, as markup. An e-mail brings its own links for those who get rich text. */
export function messageMarkup({ body, subject, type }: CommunicatorMessage, hasRichText: boolean): string {
  const markup = asMarkup(body) || textAsMarkup(subject);
  return type === 'email' && hasRichText ? markup : linkAddresses(markup);
}
