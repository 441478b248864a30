/*
 * Draws a table of the areas it is given, with a button to rename and one to remove in each row.
 * It changes nothing itself: a click emits the area of its row, and the parent asks, sends and
 * passes in a new list.
 */
import { Component, input, output } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RowAction } from '../../../ui/tables/row-action';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { Named } from '../marks/marksheet-records';

/** The comment areas, each to rename or remove. */
@Component({
  selector: 't-manage-areas',
  imports: [I18nPipe, RowAction, UiTable],
  template: `
    @let editLabel = 'ACTION_WORD.EDIT' | i18n;
    @let removeLabel = 'ACTION_WORD.REMOVE' | i18n;
    <ui-table transformToCards style="--head-at: 0px">
      <table>
        <thead>
          <tr>
            <th>{{ 'AREA.NAME' | i18n }}</th>
            <th><span class="hidden">{{ editLabel }}</span></th>
            <th><span class="hidden">{{ removeLabel }}</span></th>
          </tr>
        </thead>
        <tbody>
          @for (area of areas(); track area.id) {
            <tr>
              <th scope="row">{{ area.name }}</th>
              <td class="_fit" [attr.data-title]="editLabel">
                <button rowAction="edit" [rowName]="area.name" (click)="edit.emit(area)"></button>
              </td>
              <td class="_fit" [attr.data-title]="removeLabel">
                <button rowAction="remove" [rowName]="area.name" (click)="remove.emit(area)"></button>
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styles: `
    td {
      align-items: center;
    }
  `,
})
export class TManageAreas {
  /**
   * Rows are tracked by id, so a renamed area keeps its row over a reload. Two areas must not
   * share an id.
   */
  readonly areas = input.required<Named[]>();
  /**
   * Carries the area with its name as listed at the click, which the parent uses as the former
   * name.
   */
  readonly edit = output<Named>();
  readonly remove = output<Named>();
}
