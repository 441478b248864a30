import { Injectable, inject } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/angular';
import { reportFault } from '../../core/faults/faults';
import { Resettable, RestoreService } from '../../core/session/restore-service';

/** A tab that is no page of its own, but a value of the page's `page` parameter. */
export interface TabItem {
  /** A translation key, or a text as it is shown. */
  name: string;
  /** `page` names a state where the tabs are pages of their own; else further parameters may be set with it. */
  params: { page: string; [name: string]: unknown };
  active?: boolean;
}

/** A tab that is a page of its own, by the name of its state. */
export interface TabMenuItem {
  name: string;
  state: string;
}

/** Knows which tab of the current page is shown; the address decides. */
@Injectable({ providedIn: 'root' })
export class NavigationService implements Resettable {
  private readonly _globals = inject(UIRouterGlobals);
  private readonly _stateService = inject(StateService);

  currentTab!: string | null;
  /** The tab that was chosen last, also while its page still loads. */
  clickedTab!: string | null;

  constructor() {
    inject(RestoreService).register('navigationService', this);
    this.initValues(true);
  }

  initValues(force?: boolean): void {
    if (force) this.currentTab = this.clickedTab = null;
  }

  /** Marks the tab that the address names, or the first when it names none of the user's own, and gives its place. */
  followAddress(menu: TabItem[], hasStates: boolean): number {
    const page = hasStates ? this._globals.current.name : this._globals.params['page'];
    const index = Math.max(
      menu.findLastIndex(({ params }) => params.page === page),
      0,
    );
    for (const [place, tab] of menu.entries()) tab.active = place === index;
    this.currentTab = menu[index]?.params.page ?? null;
    return index;
  }

  /** Shows a tab; the page's other parameters stay. */
  async openTab(tab: TabItem['params'], hasStates: boolean): Promise<void> {
    const { '#': _hash, ...params } = this._globals.params;
    const move = hasStates ? this._stateService.go(tab.page) : this._stateService.go('.', { ...params, ...tab });
    // Unsaved changes may hold the move.
    await move.catch(reportFault);
  }
}
