/*
 * Shows the exam table of the open tab, with the tabs, the countdown and the download around it.
 * The service holds the menu, the exams and the learner they belong to; this class reads them
 * through getters at each drawing and keeps no copy. `page` loads the exams of a learner whom the
 * service does not hold yet. Until it is ready `exams` is null, which hides the tables and the
 * download and leaves room for the loader. The notice that there is no data comes last, when
 * nothing is loading.
 */
import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { deviceMarginConstants } from '../../core/constants';
import { Action } from '../../core/flow/action';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { UserService } from '../../core/session/user-service';
import { sameId } from '../../core/utilities/same-id';
import { PrChildSelector } from '../../people/shared/pr-child-selector/pr-child-selector';
import { loadForLearner } from '../../screens/services/load-for-person';
import { PageFrame } from '../../screens/shared/page-frame/page-frame';
import { Busy } from '../../ui/forms/busy';
import { BLoader } from '../../ui/layout/b-loader/b-loader';
import { UiEmpty } from '../../ui/layout/ui-empty/ui-empty';
import { UiPageContainer } from '../../ui/layout/ui-page-container/ui-page-container';
import { WindowWidthService } from '../../ui/layout/window-width-service';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { TextTable, sortedTexts } from '../parts/text-table';
import { entryColumns, resultColumns, timetableColumns } from './exam-columns';
import { ExamCountdown } from './exam-countdown';
import { ExamsService } from './exams-service';

/** When a learner's exams are, what they are entered for, and their results. */
@Component({
  selector: 'exams',
  imports: [
    BLoader,
    Busy,
    ExamCountdown,
    I18nPipe,
    PageFrame,
    PageTabs,
    PrChildSelector,
    TextTable,
    UiEmpty,
    UiPageContainer,
  ],
  template: `
    @let exams = this.exams;
    <page-frame>
      @if (hasChildChoice) {
        <pr-child-selector />
      }
      @if (service.menu.length) {
        <page-tabs [menu]="service.menu" />
      }
      <ui-page-container padded>
        @if (exams?.timetable?.length) {
          @if (service.countdown; as countdown) {
            <exam-countdown [exam]="countdown.exam" [endTime]="countdown.endTime" />
          }
          <text-table [table]="tExamTimetable" />
        } @else if (exams?.entries?.length) {
          <text-table [table]="tExamEntries" />
        } @else if (exams?.results?.length) {
          <text-table [table]="tExamResults" />
        } @else if (page.status === 'loading' || (!exams && service.loading.isRunning)) {
          <b-loader class="_page" />
        } @else {
          <ui-empty icon="exams" text="EXAM.NO_EXAM_DATA" />
        }
        @if (canDownload) {
          <button sheetBar type="button" class="button _main" [busy]="downloading" (click)="download()">
            {{ 'ACTION_WORD.DOWNLOAD' | i18n }}
          </button>
        }
      </ui-page-container>
    </page-frame>
  `,
})
export class Exams {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _userService = inject(UserService);
  private readonly _windowWidthService = inject(WindowWidthService);
  protected readonly service = inject(ExamsService);

  protected readonly downloading = new Action('load');
  /**
   * Opens in the order of the start times. The rows are read through a function, as the service
   * replaces its `exams` with each reply.
   */
  protected readonly tExamTimetable = sortedTexts(() => this.exams?.timetable, timetableColumns, {
    key: 'datetime',
  });
  protected readonly tExamEntries = sortedTexts(() => this.exams?.entries, entryColumns, { key: 'season' });
  /**
   * Results open with the latest first, so the direction is given here, unlike for the two tables
   * above.
   */
  protected readonly tExamResults = sortedTexts(() => this.exams?.results, resultColumns, {
    key: 'date',
    direction: 'desc',
  });

  protected readonly page = loadForLearner(async ({ id }) => {
    // The route may have loaded this learner already, and then a second request is spared. For
    // another learner the tab in the address is asked for; if that learner lacks it, the service
    // falls back to the first one offered.
    if (!sameId(id, this.service.loading.learnerId))
      await this.service.getExamsDataFromDb(id, this._globals.params['page']);
  });

  /** A child who is chosen while another page is on its way has none here yet. */
  protected get exams(): ExamsService['exams'] {
    // Without this check the exams of the learner before would stand on the page until the new
    // ones arrive.
    return this.page.status === 'ready' ? this.service.exams : null;
  }

  protected get hasChildChoice(): boolean {
    const isNarrow = this._windowWidthService.windowWidth < deviceMarginConstants.MOBILE_MARGIN;
    // A missing user or list of children counts as zero, and a single child leaves nothing to
    // choose.
    return isNarrow && (this._userService.user?.children?.length ?? 0) > 1;
  }

  protected get canDownload(): boolean {
    // The service sets the list of the open tab alone, so a timetable that is there means that its
    // tab is shown. An empty list counts as well.
    return !!this.exams?.timetable && this._windowWidthService.windowWidth > deviceMarginConstants.MOBILE_MARGIN;
  }

  protected download(): void {
    // The learner is the one whose exams were loaded, not the one in the address. The id can be
    // asserted because the button is drawn only once a timetable is there, and that was loaded for
    // a learner. Running it through the action lets the button show that it is busy.
    void this.downloading.run(() => this.service.downloadExamTimetablePDF(this.service.loading.learnerId!));
  }
}
