import { Component, input } from '@angular/core';
import { UIRouterModule } from '@uirouter/angular';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { Booking } from './booking';
import { TParentEvent } from './t-parent-event';

/** The sheet of a booking grid; the page's own buttons are its content. */
@Component({
  selector: 'booking-sheet',
  imports: [I18nPipe, SvgUse, TParentEvent, UIRouterModule, UiPageContainer],
  template: `
    <ui-page-container>
      <h2 sheetHead><bdi>{{ booking().model.event?.name || ('PARENTS_EVENING.BOOK_SLOT' | i18n) }}</bdi></h2>
      <div sheetHead class="actions"><ng-content /></div>
      <a sheetHead class="icon-button" [uiSref]="closesTo()" [attr.aria-label]="'ACTION_WORD.CLOSE' | i18n">
        <svg-use name="cross" />
      </a>
      <t-parent-event [model]="booking().model.options" [desk]="booking()" />
    </ui-page-container>
  `,
  styles: `
    h2 {
      min-inline-size: 7rem;
      overflow-wrap: anywhere;
    }

    // Where both don't fit, the buttons take two lines before the title is squeezed.
    .actions {
      display: flex;
      flex: 99 1 16rem;
      flex-wrap: wrap;
      align-items: center;
      justify-content: end;
      gap: var(--s2);
      max-inline-size: max-content;
    }

    @media (width <= 740px) {
      .actions {
        flex-basis: 100%;
        order: 1;
        justify-content: start;
        max-inline-size: none;
      }
    }
  `,
})
export class BookingSheet {
  readonly booking = input.required<Booking>();
  readonly closesTo = input.required<string>();
}
