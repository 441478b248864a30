import { Injectable, inject } from '@angular/core';
import { RequestService } from '../../core/request/request-service';
import { EstablishmentService } from '../../core/session/establishment-service';
import { Resettable, RestoreService } from '../../core/session/restore-service';
import {
  AssessmentGrid,
  CURRENT,
  CardCell,
  FormattedTables,
  YearGroup,
  formatDataToMobileView,
  getFormattedTablesData,
  getSelectOption,
  gridsOf,
} from './assessment-grids';

/** A learner's grids, and the year and tab to start with. */
export interface GridsOpening {
  grids: AssessmentGrid[];
  year?: string;
  tab?: string;
}

type ShownGrid = AssessmentGrid & { formattedTables: FormattedTables | null; mobileViewData: CardCell[][] };

/** One learner's assessment grids, and which of them is shown. */
@Injectable({ providedIn: 'root' })
export class AssessmentService implements Resettable {
  private readonly _establishmentService = inject(EstablishmentService);
  private readonly _requestService = inject(RequestService);
  private _grids: AssessmentGrid[] = [];
  /** Those of the chosen year. */
  private _tabs: AssessmentGrid[] = [];

  selectOptions: string[] = [];
  activeSelect = CURRENT;
  currentTabs: string[] = [];
  currentTab: string | null = null;
  /** The place of the tab shown: two can have one name. */
  currentPlace = 0;
  activeTabData: ShownGrid | null = null;

  constructor() {
    inject(RestoreService).register('AssessmentService', this);
  }

  initValues(force?: boolean): void {
    if (force) this.open({ grids: [] });
  }

  get yearGroups(): YearGroup[] {
    return this._establishmentService.establishment?.year_groups ?? [];
  }

  async getAssessmentGridsFromDb(params: { learner_id?: string }): Promise<AssessmentGrid[]> {
    type Reply = { assessment?: AssessmentGrid[] | null };
    return (await this._requestService.getData<Reply>('assessment', 'assessment_grids', params)).assessment ?? [];
  }

  open({ grids, year, tab }: GridsOpening): void {
    this._grids = grids;
    this.selectOptions = getSelectOption(grids, this.yearGroups);
    // The address may name a year that only the learner before had.
    const hasYear = !!year && gridsOf(grids, year, this.yearGroups).length > 0;
    this.getCurrentTabs(hasYear ? year : CURRENT, tab);
  }

  getCurrentTabs(year: string, tab?: string): void {
    this.activeSelect = year;
    this._tabs = gridsOf(this._grids, year, this.yearGroups);
    this.currentTabs = this._tabs.map(({ name }) => name);
    this.renderTab(Math.max(0, this.currentTabs.indexOf(tab!)));
  }

  renderTab(place: number): void {
    const grid = this._tabs.at(place) ?? null;
    this.currentPlace = place;
    this.currentTab = grid && grid.name;
    this.activeTabData = grid && {
      ...grid,
      formattedTables: getFormattedTablesData(grid),
      mobileViewData: formatDataToMobileView(grid),
    };
  }
}
