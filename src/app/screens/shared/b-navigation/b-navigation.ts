/*
 * Draws a row of tabs and keeps the marked one in step with the address. A click only asks the
 * navigation service to open the tab; the mark is worked out again from the address after each
 * successful move, and whenever an input changes.
 */
import { Component, DestroyRef, OnChanges, inject, input } from '@angular/core';
import { TransitionService } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { NavigationService, TabItem } from '../../services/navigation-service';

/** The tabs of a page in a wide window. */
@Component({
  selector: 'b-navigation',
  imports: [I18nPipe],
  template: `
    <nav>
      @for (tab of menu(); track tab.params.page) {
        <button
          type="button"
          [class._active]="isActive(tab)"
          [attr.aria-current]="isActive(tab) ? 'page' : null"
          (click)="selectTab(tab)"
        >
          {{ tab.name | i18n }}
        </button>
      }
    </nav>
  `,
  styleUrl: '../../../ui/forms/b-tabs-nav/b-tabs-nav.scss',
})
export class BNavigation implements OnChanges {
  private readonly _navigationService = inject(NavigationService);

  /**
   * Each `params.page` has to be unique, as the template tracks the tabs by it.
   */
  readonly menu = input.required<TabItem[]>();
  /** Each tab is a page of its own. */
  readonly params = input(false);
  /** No tab is marked. */
  readonly inactive = input(false);

  constructor() {
    // The transition service outlives this component, so the hook must be removed with it, or it
    // would go on working for tabs that are gone.
    const stop = inject(TransitionService).onSuccess({}, () => this.setActiveTab());
    inject(DestroyRef).onDestroy(() => {
      stop();
      this._navigationService.initValues(true);
    });
  }

  ngOnChanges(): void {
    this.setActiveTab();
  }

  protected isActive(tab: TabItem): boolean {
    // A tab may still carry `active` from before, so `inactive` has to be asked here as well.
    return !!tab.active && !this.inactive();
  }

  protected setActiveTab(): void {
    if (!this.inactive()) this._navigationService.followAddress(this.menu(), this.params());
  }

  protected selectTab({ params }: TabItem): void {
    this._navigationService.clickedTab = params.page;
    void this._navigationService.openTab(params, this.params());
  }
}
