import { Component, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { DateFilter } from '../../ui/dates/date-filter';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { HomeworkItem } from '../services/homework-records';
import { HomeworkMark } from './homework-cells';

/** The homework behind one learner's line of the report. */
@Component({
  selector: 't-homework-preview',
  imports: [DateFilter, HomeworkMark, I18nPipe, UiTable],
  template: `
    <div class="modal__body">
      <ui-table transformToCards>
        <table>
          <thead>
            <tr>
              <th class="_fit">{{ 'DATE_TIMING.DUE_DATE_CAPITALISE' | i18n }}</th>
              <th>{{ 'HOMEWORK.HOMEWORK_NAME' | i18n }}</th>
              <th class="_fit">{{ 'HOMEWORK.COMPLETE' | i18n }}</th>
            </tr>
          </thead>
          <tbody>
            @for (item of homeworks(); track $index) {
              <tr>
                <td class="_fit _plain" [attr.data-title]="'HOMEWORK.DUE' | i18n">
                  {{ item.due_date | date: 'dd/MM/yyyy' }}
                </td>
                <td class="_title" [attr.data-title]="'HOMEWORK.NAME' | i18n"><bdi>{{ item.activity }}</bdi></td>
                <td class="_tag" [attr.data-title]="'HOMEWORK.COMPLETE' | i18n">
                  <homework-mark [value]="!!item.completed" />
                </td>
              </tr>
            }
          </tbody>
        </table>
      </ui-table>
    </div>
  `,
})
export class THomeworkPreview {
  readonly homeworks = input.required<HomeworkItem[]>();
}
