import { Component, inject, input } from '@angular/core';
import { I18nPipe } from '../../core/i18n/i18n-pipe';
import { NavigationService, TabItem } from '../services/navigation-service';

/** Within the `<ui-empty>` of a tab: what the menu counts waits in another one, or on another page. */
@Component({
  selector: 'waits-elsewhere',
  imports: [I18nPipe],
  template: `
    @if (count()) {
      @let name = tab().name | i18n;
      <p>{{ 'COMMON.WAITING_IN_TAB' | i18n: { COUNT: count(), TAB: name } }}</p>
      <button type="button" class="button" (click)="open()">{{ name }}</button>
    }
  `,
  styles: `
    p {
      margin-block-end: var(--s3);
    }
  `,
})
export class WaitsElsewhere {
  private readonly _navigationService = inject(NavigationService);

  readonly count = input<number>();
  readonly tab = input.required<TabItem>();
  /** The tab is a page of its own, which its `page` names. */
  readonly hasState = input(false);

  protected open(): void {
    void this._navigationService.openTab(this.tab().params, this.hasState());
  }
}
