import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { SvgUse } from '../../ui/icons/svg-use/svg-use';

/** Whom a message, a notice or a document is for: the first names, and the others at a press. */
@Component({
  selector: 'recipient-names',
  imports: [I18nPipe, SvgUse],
  template: `
    @if (others(); as others) {
      <details>
        <summary>
          <span>
            <bdi>{{ first() }}</bdi>
            {{ 'COMMUNICATOR.AND_OTHERS' | i18n: { COUNT: names().length - shown() } }}
          </span>
          <svg-use class="_small" name="down" />
        </summary>
        <p tabindex="0"><bdi>{{ others }}</bdi></p>
      </details>
    } @else {
      <bdi>{{ first() }}</bdi>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }

    summary {
      display: flex;
      align-items: center;
      gap: var(--s2);
      margin-block: -0.625rem;
      padding-block: 0.625rem;
      cursor: pointer;

      &::-webkit-details-marker {
        display: none;
      }
    }

    [open] svg-use {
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

  protected readonly first = computed(() => this.names().slice(0, this.shown()).join(', '));
  protected readonly others = computed(() => this.names().slice(this.shown()).join(', '));
}
