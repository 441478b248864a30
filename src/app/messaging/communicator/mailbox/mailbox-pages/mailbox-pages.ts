import { Component, inject } from '@angular/core';
import { reportFault } from '../../../../core/faults/faults';
import { I18nPipe } from '../../../../core/i18n/i18n-pipe';
import { sameId } from '../../../../core/utilities/same-id';
import { Busy } from '../../../../ui/forms/busy';
import { SvgUse } from '../../../../ui/icons/svg-use/svg-use';
import { Mailbox } from '../../../services/mailbox';

/** The buttons that lead through the pages of a folder. */
@Component({
  selector: 'mailbox-pages',
  imports: [Busy, I18nPipe, SvgUse],
  template: `
    @let pages = mailbox.pagination;
    <nav [attr.aria-label]="'COMMUNICATOR.PAGES' | i18n">
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="'ACTION_WORD.PREVIOUS' | i18n"
        [resting]="!pages.previous_page || mailbox.hideNavigateButtons()"
        (click)="getPage(pages.previous_page)"
      >
        <svg-use class="_turns _small earlier" name="next" />
      </button>
      @for (page of mailbox.visiblePages; track page) {
        <button
          type="button"
          class="icon-button"
          [attr.aria-current]="sameId(page, pages.current_page) ? 'page' : null"
          (click)="getPage(page)"
        >
          {{ page }}
        </button>
      }
      <button
        type="button"
        class="icon-button"
        [attr.aria-label]="'ACTION_WORD.NEXT' | i18n"
        [resting]="!pages.next_page || mailbox.hideNavigateButtons()"
        (click)="getPage(pages.next_page)"
      >
        <svg-use class="_turns _small" name="next" />
      </button>
    </nav>
  `,
  styles: `
    nav {
      display: flex;
      justify-content: center;
      padding: var(--s2);
      border-block-start: 1px solid var(--rule);
    }
    .earlier {
      rotate: 180deg;
    }
    .icon-button[aria-current] {
      border-color: var(--pen);
      background: var(--pen-wash);
      color: var(--pen);
      font-weight: 700;
    }
  `,
})
export class MailboxPages {
  protected readonly mailbox = inject(Mailbox);
  protected readonly sameId = sameId;

  protected getPage(page: number | null | undefined): void {
    this.mailbox.getPage(page).catch(reportFault);
  }
}
