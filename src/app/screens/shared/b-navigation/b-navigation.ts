import { Component, DestroyRef, OnChanges, inject, input } from '@angular/core';
import { TransitionService } from '@uirouter/angular';
import { I18nPipe } from '../../../core/i18n/i18n-pipe';
import { ModalDefaultService } from '../../../ui/modals/modal-default-service';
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
  private readonly _modalDefaultService = inject(ModalDefaultService);
  private readonly _navigationService = inject(NavigationService);

  readonly menu = input.required<TabItem[]>();
  /** Each tab is a page of its own. */
  readonly params = input(false);
  /** No tab is marked. */
  readonly inactive = input(false);

  constructor() {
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
    return !!tab.active && !this.inactive();
  }

  protected setActiveTab(): void {
    if (!this.inactive()) this._navigationService.followAddress(this.menu(), this.params());
  }

  /** The register's marks would take the place of a seating plan that is not saved, so that is asked about. */
  protected selectTab({ params }: TabItem): void {
    this._navigationService.clickedTab = params.page;
    if (params.page !== 'marks' || !this._navigationService.seatingPlanChanged) {
      void this.transition(params);
      return;
    }
    this._modalDefaultService.showModalWithTemplates(
      'modal-changes-detected',
      { transition: () => this.transition(params) },
      { title: 'MODAL_TITLE.CHANGES_DETECTED' },
    );
  }

  protected transition(params: TabItem['params']): Promise<void> {
    return this._navigationService.openTab(params, this.params());
  }
}
