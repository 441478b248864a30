import { Component, OnChanges, OnDestroy, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { deviceMarginConstants } from '../../../core/constants';
import { LanguageService } from '../../../core/i18n/language-service';
import { isMoving } from '../../../core/routing/last-move-wins';
import { CarouselSettings } from '../../../screens/shared/b-carousel/carousel-settings';
import { SlAssessments } from '../../../screens/shared/sliders/sl-assessments/sl-assessments';
import { DetectDeviceService } from '../../../ui/layout/detect-device-service';
import { UiEmpty } from '../../../ui/layout/ui-empty/ui-empty';
import { WindowWidthService } from '../../../ui/layout/window-width-service';
import { CleanHtml } from '../../../ui/rich-text/clean-html/clean-html';
import { BSelect } from '../../../ui/selects/b-select/b-select';
import { CURRENT, parseStyles } from '../assessment-grids';
import { AssessmentService, GridsOpening } from '../assessment-service';
import { GridTable } from './grid-table';
import { TabSwitcher } from './tab-switcher';

const LEARNER_PAGE = 'student.assessment.list';

/** A learner's grids by year and tab: a table in a wide window, a card for each row in a narrow one. */
@Component({
  selector: 'b-tabs',
  imports: [BSelect, CleanHtml, GridTable, SlAssessments, TabSwitcher, UiEmpty],
  templateUrl: './b-tabs.html',
  styleUrl: './b-tabs.scss',
})
export class BTabs implements OnChanges, OnDestroy {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _languageService = inject(LanguageService);
  private readonly _stateService = inject(StateService);
  private readonly _windowWidthService = inject(WindowWidthService);
  private _timer?: ReturnType<typeof setTimeout>;
  protected readonly service = inject(AssessmentService);

  /** Null if they could not be loaded. */
  readonly opening = input.required<GridsOpening | null>();

  protected readonly isTouchDevice = !inject(DetectDeviceService).desktop;
  protected readonly parseStyles = parseStyles;
  protected readonly nameOf = (year: string) =>
    year === CURRENT
      ? this._languageService.translate('GROUP.CURRENT_YEAR')
      : `${year}`.replace(/(?<=^|\s)\S/g, (first) => first.toUpperCase());
  /** A carousel starts at `initialSlide` whenever it is built: for another year, or when the device is turned. */
  protected readonly carousel: CarouselSettings = {
    sideStrip: 50,
    hasDots: true,
    isEndless: true,
    afterChange: (place) => this.changeTab(place),
  };

  ngOnChanges(): void {
    this.service.open(this.opening() ?? { grids: [] });
    if (this.opening()) this._follow();
  }

  ngOnDestroy(): void {
    clearTimeout(this._timer);
  }

  protected get isMobileScreen(): boolean {
    return this._windowWidthService.windowWidth <= deviceMarginConstants.MOBILE_MARGIN;
  }

  protected changeYear(year: string): void {
    this.service.getCurrentTabs(year);
    this._follow();
  }

  protected changeTab(place: number): void {
    this.service.renderTab(place);
    this._follow();
  }

  /** On a learner's page, year and tab replace the address, so that Back leaves the page. */
  private _follow(): void {
    const { activeSelect: year, currentTab: tab, currentPlace } = this.service;
    this.carousel.initialSlide = currentPlace;
    clearTimeout(this._timer);
    this._timer = setTimeout(() => {
      const { current, params } = this._globals;
      if (current.name !== LEARNER_PAGE || isMoving(this._globals)) return;
      // A move to the same place could write the address back over that of a Back just pressed.
      if (params['year'] === year && params['tab'] === tab) return;
      void this._stateService.go(LEARNER_PAGE, { year, tab }, { location: 'replace' });
    });
  }
}
