import { Component, ViewEncapsulation, booleanAttribute, input } from '@angular/core';

/**
 * The look of every table, laid around a plain `<table>`. Classes say what its parts are: row `_next` is the one to do
 * next; cell `_fit` is as narrow as it can, `_number` stands at the end, `_extra` is left out where there is no room;
 * a link or button `_row` in the first cell can be pressed anywhere on its row.
 */
@Component({
  selector: 'ui-table',
  template: '<ng-content />',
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
  /** "fullPage" has no frame of its own. */
  readonly variant = input<'default' | 'fullPage'>('default');
  /**
   * On phones each row is a card, with each cell's `data-title` beside its value, or above it in cells `_below`.
   */
  readonly transformToCards = input(false, { transform: booleanAttribute });
  /** For grids wider than the page: they scroll in a box of their own, past their first column and their head. */
  readonly fixedColumn = input(false, { transform: booleanAttribute });
  /** For hundreds of rows: the columns' widths as a grid template, so that a change lays out its own row only. */
  readonly columns = input<string>();
}
