import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { RoleFlagsService } from '../../../core/session/role-flags-service';
import { DateFilter } from '../../../ui/dates/date-filter';
import { UiTable } from '../../../ui/tables/ui-table/ui-table';
import { FormListEntry } from '../form-records';
import { FormDone } from './form-done';
import { FormList } from './form-list';
import { injectOpenOwnForm } from './own-forms';

/** The forms sent to a learner, or to a parent about each child. */
@Component({
  selector: 't-parent-forms',
  imports: [DateFilter, FormDone, I18nPipe, UiTable],
  template: `
    <ui-table variant="fullPage" transformToCards>
      <table>
        <thead>
          <tr>
            <th scope="col">{{ 'FORM.FORM_NAME' | i18n }}</th>
            @if (isParent) {
              <th scope="col">{{ 'ROLE.CHILD' | i18n }}</th>
            }
            <th scope="col">{{ 'DATE_TIMING.DUE_DATE_CAPITALISE' | i18n }}</th>
            <th scope="col">{{ 'FORM.COMPLETED' | i18n }}</th>
          </tr>
        </thead>
        <tbody>
          @for (form of forms(); track $index) {
            <tr>
              <th scope="row" [attr.data-title]="'FORM.FORM_NAME' | i18n">
                <button
                  type="button"
                  class="_row"
                  [attr.aria-describedby]="isParent ? 'form-child-' + $index : null"
                  (click)="openModal(form)"
                >
                  {{ form.subject || '-' }}
                </button>
              </th>
              @if (isParent) {
                <td [attr.data-title]="'ROLE.CHILD' | i18n">
                  <bdi [id]="'form-child-' + $index">{{ form.childName }}</bdi>
                </td>
              }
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
export class TParentForms {
  readonly forms = input.required<FormListEntry[]>();
  readonly reload = input.required<FormList['reload']>();

  protected readonly isParent = inject(RoleFlagsService).isParent;
  protected readonly openModal = injectOpenOwnForm(
    'learner_id',
    ({ childName }) => childName,
    () => this.reload()(),
  );
}
