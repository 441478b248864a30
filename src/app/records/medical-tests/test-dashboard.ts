import { Component, computed, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { LanguageService } from '../../core/i18n/language-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { ChangeLimitOnScroll } from '../../ui/layout/change-limit-on-scroll';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { UiTable } from '../../ui/tables/ui-table/ui-table';
import { MedicalTestDashboardRow } from './medical-test-data-service';
import { resultText } from './test-results';
import { testTabs } from './test-tabs';
import { utcTime } from './test-times';

interface Column {
  title: string;
  text: (row: MedicalTestDashboardRow, translate: (key: string) => string) => unknown;
}

const groupColumns: Column[] = [
  { title: 'MEDICAL.FORM', text: (row) => row.form },
  { title: 'GROUP.YEAR', text: (row) => row.year },
];
const testColumns: Column[] = [
  { title: 'MEDICAL.UNUSED_TESTS', text: (row) => row.unused_tests },
  { title: 'MEDICAL.LATEST_RESULT', text: (row, translate) => translate(resultText(row.result) ?? '') },
  { title: 'MEDICAL.SCHEDULED', text: (row) => utcTime(row.test_date) },
  { title: 'MEDICAL.SUBMITTED', text: (row) => utcTime(row.last_submitted_time) },
  { title: 'MEDICAL.NEXT_SCHEDULED', text: (row) => utcTime(row.next_scheduled) },
];

/** How the tests stand for each member of staff, or for each learner. */
@Component({
  selector: 'test-dashboard',
  imports: [ChangeLimitOnScroll, I18nPipe, PageFrame, PageTabs, UiEmpty, UiPageContainer, UiTable],
  template: `
    <page-frame>
      <page-tabs [menu]="menu" [params]="true" />
      <ui-page-container>
        @if (lines().length) {
          <ui-table variant="fullPage" transformToCards>
            <table>
              <thead>
                <tr>
                  <th scope="col">{{ 'STUDENT_ACCOUNT_DETAILS.NAME' | i18n }}</th>
                  @for (column of columns(); track column) {
                    <th scope="col">{{ column.title | i18n }}</th>
                  }
                </tr>
              </thead>
              <tbody
                #shown="changeLimitOnScroll"
                [changeLimitOnScroll]="{ startCount: 25, increaseBy: 50 }"
                [limit]="lines().length"
              >
                @for (line of shown.firstOf(lines()); track $index) {
                  <tr>
                    <th scope="row">
                      <bdi>{{ line.name || '-' }}</bdi>
                    </th>
                    @for (text of line.texts(); track $index) {
                      <td [attr.data-title]="columns()[$index].title | i18n">{{ text }}</td>
                    }
                  </tr>
                }
              </tbody>
            </table>
          </ui-table>
        } @else if (rows()) {
          <ui-empty icon="medicaltest" heading="COMMON.NO_DATA" text="MEDICAL.NO_TESTS" />
        }
      </ui-page-container>
    </page-frame>
  `,
  styleUrl: './test-dashboard.scss',
})
export class TestDashboard {
  private readonly _languageService = inject(LanguageService);
  private readonly _translate = (key: string) => this._languageService.translate(key);
  readonly type = input<'employee' | 'learner'>();
  readonly rows = input<MedicalTestDashboardRow[] | null>();

  protected readonly menu = testTabs();
  protected readonly columns = computed(() => [...(this.type() === 'learner' ? groupColumns : []), ...testColumns]);
  /** A row's times are read once, when it is first drawn. */
  protected readonly lines = computed(() =>
    (this.rows() ?? []).map((row) => ({
      name: row.name,
      texts: computed(() => this.columns().map(({ text }) => text(row, this._translate))),
    })),
  );
}
