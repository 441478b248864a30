import {
  Component,
  DestroyRef,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  booleanAttribute,
  contentChildren,
  inject,
  input,
} from '@angular/core';
import { DeviceService } from '../../layout/device-service';
import { UiSortButton } from '../ui-sort-button/ui-sort-button';
import { SortField } from './sort-field';

/**
 * The look of every table, laid around a plain `<table>`. Classes say what its parts are: row `_next` is the one to do
 * next; cell `_fit` is as narrow as it can, `_number` stands at the end, `_extra` is left out where there is no room;
 * a link or button `_row` in the first cell can be pressed anywhere on its row.
 */
@Component({
  selector: 'ui-table',
  imports: [SortField],
  template: `
    @if (sortsCards() && heads().length && deviceService.isMobileScreen()) {
      <sort-field [heads]="heads()" />
    }
    <ng-content />
  `,
  styleUrl: './ui-table.scss',
  encapsulation: ViewEncapsulation.None,
  host: {
    '[class._full-page]': "variant() === 'fullPage'",
    '[class._cards]': 'transformToCards()',
    '[class._fixed]': 'fixedColumn()',
    '[attr.scrollable-block]': "fixedColumn() ? '' : null",
    '[class._long]': '!!columns()',
    '[style.--columns]': 'columns()',
  },
})
export class UiTable {
  protected readonly deviceService = inject(DeviceService);
  protected readonly heads = contentChildren(UiSortButton, { descendants: true });

  /** "fullPage" has no frame of its own. */
  readonly variant = input<'default' | 'fullPage'>('default');
  /**
   * On phones each row is a card: the row's head or a cell `_title` comes first, with a cell `_tag` at its end; then
   * pairs of `data-title` and value in two columns. A cell `_below` takes a line of its own, a `_beside` one has its
   * title beside its value, of a `_plain` one it is only spoken, and so is all of a `_spoken` one.
   */
  readonly transformToCards = input(false, { transform: booleanAttribute });
  /** A phone offers the order of the cards. */
  readonly sortsCards = input(false, { transform: booleanAttribute });
  /** For grids wider than the page: they scroll in a box of their own, past their first column and their head. */
  readonly fixedColumn = input(false, { transform: booleanAttribute });
  /** For hundreds of rows: the columns' widths as a grid template, so that a change lays out its own row only. */
  readonly columns = input<string>();

  constructor() {
    const box = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const table = () => box.querySelector('table')!;
    // Only then: the head of a table in a box that scrolls no longer stays in view on the page.
    const sizes = new ResizeObserver(() => box.classList.toggle('_wide', table().offsetWidth > box.clientWidth));
    afterNextRender(() => [box, table()].forEach((part) => sizes.observe(part)));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
  }
}
