/*
 * Draws one button for each menu item and marks the one whose state is the router's current one.
 * Pressing another button goes to its state.
 */
import { Component, inject, input } from '@angular/core';
import { StateService, UIRouterGlobals } from '@uirouter/core';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';

export interface TabMenuItem {
  /** Translation key. */
  name: string;
  /** The page that the tab leads to. */
  state: string;
}

/** The tabs of a page's sub-pages. */
@Component({
  selector: 'b-tabs-nav',
  imports: [I18nPipe],
  template: `
    <nav>
      @for (item of menu(); track item.state) {
        <button type="button" [attr.aria-current]="isActive(item) ? 'page' : null" (click)="open(item)">
          {{ item.name | i18n }}
        </button>
      }
    </nav>
  `,
  styleUrl: './b-tabs-nav.scss',
  styles: ':host { display: block; }',
})
export class BTabsNav {
  private readonly _stateService = inject(StateService);
  private readonly _globals = inject(UIRouterGlobals);

  /**
   * The template tracks the buttons by `state`, so it must differ between the items of one menu.
   */
  readonly menu = input.required<TabMenuItem[]>();

  /**
   * The names must be equal in full: a tab for `a` is not marked while `a.b` is current.
   */
  protected isActive({ state }: TabMenuItem): boolean {
    return this._globals.current.name === state;
  }

  protected open(item: TabMenuItem): void {
    if (!this.isActive(item)) void this._stateService.go(item.state);
  }
}
