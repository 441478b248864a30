import { Pipe, PipeTransform } from '@angular/core';
import { dayjs } from '../../../ui/dates/dates';
import { formatLastVisitDate } from './message-texts';

/** The day of a message, as `formatLastVisitDate` names it. A list reads its dates again only when `today` changes. */
@Pipe({ name: 'messageDay' })
export class MessageDay implements PipeTransform {
  transform(text: string | null | undefined, today: number): string {
    return formatLastVisitDate(text, dayjs(today));
  }
}
