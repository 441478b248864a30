/*
 * Lists the cars of a field in a table and removes a row on request, working on the field object
 * that the parent passed in. Adding a car is not handled here.
 */
import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RowAction } from '../../../ui/tables/row-action';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { CarItem, ListField } from '../../services/data-collection-records';
import { removeFieldItem } from '../rules/lists';

/**
 * With null or empty data the whole table is left out, headings included. Rows are tracked by
 * position, so two cars with equal details still count as two rows. A read-only field keeps its
 * remove buttons, but disabled.
 */
@Component({
  selector: 't-cars',
  imports: [I18nPipe, RowAction, UiTable],
  template: `
    @if (field().data?.length) {
      <ui-table transformToCards>
        <table>
          <thead>
            <tr>
              <th scope="col">{{ 'CAR.MODEL' | i18n }}</th>
              <th scope="col">{{ 'CAR.COLOUR' | i18n }}</th>
              <th scope="col">{{ 'CAR.REGISTRATION' | i18n }}</th>
              <th scope="col" class="_fit"><span class="hidden">{{ 'ACTION_WORD.REMOVE' | i18n }}</span></th>
            </tr>
          </thead>
          <tbody>
            @for (car of field().data; track $index) {
              <tr>
                <td class="_title" [attr.data-title]="'CAR.MODEL' | i18n">{{ car.model }}</td>
                <td [attr.data-title]="'CAR.COLOUR' | i18n">{{ car.colour }}</td>
                <td [attr.data-title]="'CAR.REGISTRATION' | i18n">{{ car.registration }}</td>
                <td [attr.data-title]="'ACTION_WORD.REMOVE' | i18n">
                  <button
                    rowAction="remove"
                    [rowName]="car.registration"
                    [disabled]="field().read_only"
                    (click)="remove(car)"
                  ></button>
                </td>
              </tr>
            }
          </tbody>
        </table>
      </ui-table>
    }
  `,
  styleUrl: './editor-table.scss',
})
export class TCars {
  /**
   * The parent's own object, not a copy: a removal is made on it and needs no output to reach the
   * parent.
   */
  readonly field = input.required<ListField<CarItem>>();

  /**
   * Hands over the very object that the loop drew, so the row is identified by the entry itself
   * and not by its registration.
   */
  protected remove(car: CarItem): void {
    removeFieldItem(this.field(), car);
  }
}
