/*
 * Splits a list of names at shown and joins each part with commas. When some are left over, the
 * first part becomes a button that unfolds the rest; otherwise the names stand as plain text. Both
 * parts are cut at the same index, so no name is lost or shown twice.
 */
import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** Whom a message, a notice or a document is for: the first names, and the others at a press. */
@Component({
  selector: 'recipient-names',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (others(); as others) {
      <!-- A closed <details> anywhere in a page makes each keystroke in a long mail half as slow again. -->
      <button type="button" [attr.aria-expanded]="isOpen" (click)="isOpen = !isOpen">
        <span>
          <bdi>{{ first() }}</bdi>
          {{ 'COMMUNICATOR.AND_OTHERS' | i18n: { COUNT: names().length - shown() } }}
        </span>
        <svg-use class="_small" name="down" />
      </button>
      <p tabindex="0" [hidden]="!isOpen"><bdi>{{ others }}</bdi></p>
    } @else {
      <bdi>{{ first() }}</bdi>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }

    button {
      display: flex;
      align-items: center;
      gap: var(--s2);
      margin-block: -0.625rem;
      padding-block: 0.625rem;
      text-align: start;
    }

    [aria-expanded='true'] svg-use {
      rotate: 180deg;
    }

    p {
      max-block-size: min(12rem, 30dvh);
      overflow: auto;
    }
  `,
})
export class RecipientNames {
  readonly names = input.required<string[]>();
  /** Names that always show. */
  readonly shown = input(3);

  /**
   * Belongs to the component and not to the list, so an unfolded list stays open when the names
   * change.
   */
  protected isOpen = false;
  protected readonly first = computed(() => this.names().slice(0, this.shown()).join(', '));
  /**
   * Five names with shown at 3 give 'A, B, C' and 'D, E', and the button counts 5 - 3 = 2 others.
   * With three names or fewer this is an empty string, which the template takes as false, so no
   * button appears.
   */
  protected readonly others = computed(() => this.names().slice(this.shown()).join(', '));
}
