import { Component, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { DateFilter } from '../../../ui/dates/date-filter';
import { UiSortButton } from '../../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { FormListEntry } from '../form-records';
import { FormDone } from './form-done';
import { FormList } from './form-list';
import { injectOpenOwnForm } from './own-forms';
import { useSortedForms } from './sort-forms';

/** The forms sent to a member of staff: the user, or the colleague who is named. */
@Component({
  selector: 't-personal-forms',
  imports: [DateFilter, FormDone, I18nPipe, UiSortButton, UiTable],
  template: `
    <ui-table variant="fullPage" transformToCards>
      <table>
        <thead>
          <tr>
            <th scope="col" uiSortButton="subject" [sorts]="rows">{{ 'FORM.FORM_NAME' | i18n }}</th>
            <th scope="col" uiSortButton="due" [sorts]="rows">{{ 'DATE_TIMING.DUE_DATE_CAPITALISE' | i18n }}</th>
            <th scope="col">{{ 'FORM.COMPLETED' | i18n }}</th>
          </tr>
        </thead>
        <tbody>
          @for (form of rows.items; track form.id) {
            <tr>
              <th scope="row" [attr.data-title]="'FORM.FORM_NAME' | i18n">
                <button type="button" class="_row" (click)="openFormModal(form)">{{ form.subject || '-' }}</button>
              </th>
              <td [attr.data-title]="'DATE_TIMING.DUE_DATE_CAPITALISE' | i18n">
                <bdi dir="ltr">{{ form.due | date: 'dd/MM/yyyy HH:mm' }}</bdi>
              </td>
              <td class="_tag" [attr.data-title]="'FORM.COMPLETED' | i18n">
                <form-done [isDone]="!!form.submitted" />
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
})
export class TPersonalForms {
  readonly forms = input.required<FormListEntry[]>();
  readonly colleague = input<string>();
  readonly reload = input.required<FormList['reload']>();

  protected readonly rows = useSortedForms(() => this.forms());
  protected readonly openFormModal = injectOpenOwnForm(
    'employee_id',
    () => this.colleague(),
    () => this.reload()(),
  );
}
