import { Component, computed, input, output } from '@angular/core';
import { ColonPipe } from '../../core/i18n/colon-pipe';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { readAnyDate } from '../../ui/dates/dates';
import { UiSortButton } from '../../ui/tables/ui-sort-button/ui-sort-button';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { useSortableItems } from '../../ui/tables/use-sortable-items';
import { MedicalTestParticipant, ScheduledMedicalTest } from './medical-test-data-service';
import { resultText } from './test-results';
import { timeIn } from './test-times';

/** One participant's tests. */
@Component({
  selector: 't-medical-tests',
  imports: [ColonPipe, I18nPipe, UiSortButton, UiTable],
  template: `
    <h2>
      <bdi>{{ participant().name || '-' }}</bdi>
    </h2>
    <ui-table transformToCards sortsCards>
      <table>
        <thead>
          <tr>
            <th scope="col" uiSortButton="scheduled" [sorts]="rows()">{{ 'DATE_TIMING.DATE' | i18n }}</th>
            <th scope="col" uiSortButton="result" [sorts]="rows()">{{ 'MEDICAL.RESULT' | i18n }}</th>
          </tr>
        </thead>
        <tbody>
          @for (row of rows().items; track $index) {
            <tr>
              <td class="_title">{{ 'DATE_TIMING.DATE' | i18n | colon }} {{ row.scheduled_new }}</td>
              <!-- The result takes the button's place, so the dialog gives the focus back to the cell. -->
              <td #cell tabindex="-1" class="_tag" [attr.data-title]="'MEDICAL.RESULT' | i18n">
                @if (row.test.result; as result) {
                  <span class="tag" [class._green]="result === 'negative'" [class._red]="result === 'positive'">
                    {{ resultText(result) | i18n }}
                  </span>
                } @else {
                  <button type="button" class="button _quiet" (click)="cell.focus(); chosen.emit(row.test)">
                    {{ 'MEDICAL.SUBMIT_RESULT' | i18n }}
                  </button>
                }
              </td>
            </tr>
          }
        </tbody>
      </table>
    </ui-table>
  `,
  styleUrl: './t-medical-tests.scss',
})
export class TMedicalTests {
  readonly participant = input.required<MedicalTestParticipant>();
  /** The test whose result is to be entered. */
  readonly chosen = output<ScheduledMedicalTest>();

  protected readonly resultText = resultText;
  /** Each new list starts in the order in which it came. */
  protected readonly rows = computed(() => {
    const tests = this.participant().requests ?? [];
    const rows = tests.map((test) => ({ test, scheduled_new: timeIn('h:mm a dddd, D MMMM', test.scheduled) }));
    return useSortableItems(() => rows, {
      columns: {
        scheduled: { value: ({ test }) => readAnyDate(test.scheduled)?.valueOf() },
        result: { value: ({ test }) => test.result },
      },
    });
  });
}
