import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { joinName } from '../../core/utilities/join-name';
import { sameId } from '../../core/utilities/same-id';
import { DateText } from '../../ui/dates/date-text';
import { BookingCell } from '../services/booking-grid';

/** What a dialog says of a slot: texts by the translation key of their name. One that is undefined has no line. */
@Component({
  selector: 'slot-facts',
  imports: [DateText, I18nPipe],
  template: `
    <dl>
      @for (fact of facts(); track fact[0]) {
        @if (fact[1] !== undefined) {
          <dt>{{ fact[0] | i18n }}</dt>
          <dd><bdi>{{ fact[1] | dateText }}</bdi></dd>
        }
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: auto minmax(0, 1fr);
      gap: var(--s2) var(--s5);
      margin: 0;
    }

    dt {
      color: var(--ink-soft);
    }

    dd {
      margin: 0;
      white-space: pre-line;
    }
  `,
})
export class SlotFacts {
  readonly facts = input.required<[string, string | undefined][]>();
}

/** Whose booking a cell holds, if that is one of the parents it knows. */
export function bookingParent({ parents, parent_id }: BookingCell): string | undefined {
  const parent = parents.find(({ id }) => sameId(id, parent_id));
  return parent && joinName(parent);
}
