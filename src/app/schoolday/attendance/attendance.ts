/*
 * Shows one learner's attendance on the tab that the address names. The figures live in
 * `AttendanceService`, filled by the route's load or, when another child is chosen, by `page`
 * here. The component keeps its own `menu`, renewed after such a load if the tabs differ, and
 * `currentTab` picks from it which part of the summary the template draws. While there is nothing
 * to show, the loader stands in, or the empty notice once no load is running.
 */
import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForLearner } from '../../screens/services/load-for-person';
import { TabItem } from '../../screens/services/navigation-service';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { ColorService } from '../../ui/charts/color-service';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { AttendanceGraph } from './attendance-graph';
import { AttendanceService } from './attendance-service';
import { AttendanceSummary } from './attendance-summary';
import { BAttendanceToday } from './b-attendance-today';
import { StatutoryAttendance } from './statutory-attendance';

/** A learner's attendance: by subject, by month, over the year, and today. */
@Component({
  selector: 'attendance',
  imports: [
    AttendanceGraph,
    BAttendanceToday,
    BLoader,
    PageFrame,
    PageTabs,
    PrChildSelector,
    StatutoryAttendance,
    UiEmpty,
    UiPageContainer,
  ],
  template: `
    <page-frame>
      <pr-child-selector />
      @if (menu.length) {
        <page-tabs [menu]="menu" />
      }
      <ui-page-container padded>
        @if (shown; as attendance) {
          @switch (currentTab) {
            @case ('lesson-academic-year') {
              <div class="subjects">
                @for (lesson of attendance.lesson; track $index) {
                  <section>
                    @if (lesson.subject) {
                      <h2>{{ lesson.subject }}</h2>
                    }
                    <attendance-graph [values]="lesson.values" />
                  </section>
                } @empty {
                  <ui-empty icon="attendance" />
                }
              </div>
            }
            @case ('statutory-month') {
              <statutory-attendance [months]="attendance.statutoryMonth" />
            }
            @case ('statutory-academic-year') {
              <statutory-attendance [year]="attendance.statutoryYear" />
            }
            @case ('attendance-today') {
              <b-attendance-today [today]="attendance.attendanceToday" />
            }
            @default {
              <ui-empty icon="attendance" />
            }
          }
        } @else if (page.status === 'loading' || service.loading.isRunning) {
          <b-loader class="_page" />
        } @else {
          <ui-empty icon="attendance" />
        }
      </ui-page-container>
    </page-frame>
  `,
  styles: `
    .subjects {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, 14rem), 1fr));
      gap: var(--s6);
    }

    h2 {
      margin-block-end: var(--s3);
      font-size: var(--t-lead);
    }

    ui-empty {
      grid-column: 1 / -1;
    }
  `,
})
export class Attendance {
  private readonly _globals = inject(UIRouterGlobals);
  protected readonly service = inject(AttendanceService);
  /**
   * Taken from what the service holds when the page is built, so `service` must be declared above.
   * It is empty without figures, and the tabs are then not drawn.
   */
  protected menu = this.service.generateMenu();

  protected readonly page = loadForLearner(async ({ id }, isWanted) => {
    // The route's load may already have this learner in hand, and asking again would only repeat
    // it.
    if (id === this.service.loading.learnerId) return;
    // The tab still comes from the menu of the learner before; the service asks again in full if
    // the reply says that the new one doesn't have it.
    await this.service.getAttendanceDataFromDB(id, this.currentTab);
    // Another child may have other tabs.
    const menu = this.service.generateMenu();
    const namesOf = (tabs: TabItem[]) => tabs.map(({ name }) => name).join();
    // An answer for a child who is no longer chosen must not change the tabs, and an equal set of
    // names keeps the old array.
    if (isWanted() && namesOf(menu) !== namesOf(this.menu)) this.menu = menu;
  });

  constructor() {
    inject(ColorService).clear();
  }

  /** A child who is chosen while another page is on its way has nothing here yet. */
  protected get shown(): AttendanceSummary | null {
    return this.page.status === 'ready' ? this.service.attendance : null;
  }

  /**
   * A `page` that this menu lacks falls back to the first tab: with only the two statutory tabs,
   * `attendance-today` in the address gives `statutory-month`. An empty menu gives undefined,
   * which the template's default case takes.
   */
  protected get currentTab(): string | undefined {
    const pages = this.menu.map(({ params }) => params.page);
    return pages.find((page) => page === this._globals.params['page']) ?? pages[0];
  }
}
