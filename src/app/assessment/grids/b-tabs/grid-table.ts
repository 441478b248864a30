import { Component, input } from '@angular/core';
import { SvgUse } from '../../../ui/icons/svg-use/svg-use';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { AssessmentRow, LinkedSubgrid, parseStyles } from '../assessment-grids';

interface ShownTable {
  thead: AssessmentRow;
  tbody: { data: AssessmentRow; subTables?: LinkedSubgrid[]; showSubTables?: boolean }[];
}

/** The table of a grid as the school has laid it out; a row opens to its sub-grids, which are such tables too. */
@Component({
  selector: 'grid-table',
  imports: [CleanHtml, SvgUse, UiTable],
  templateUrl: './grid-table.html',
  styleUrl: './grid-table.scss',
})
export class GridTable {
  readonly table = input.required<ShownTable>();
  readonly name = input.required<string>();

  protected readonly parseStyles = parseStyles;
}
