import { Component, inject } from '@angular/core';
import { UIRouterGlobals } from '@uirouter/core';
import { PermissionService } from '../../core/session/permission-service';
import { PageTabs } from '../../screens/shared/page-tabs/page-tabs';
import { BReservations } from '../b-reservations/b-reservations';
import { BChanges } from '../changes/b-changes';
import { BReport } from '../report/b-report';
import { bookingTabs, shownTab } from './booking-tabs';

/** The page's tabs, and the one that the address names. Each brings its own sheet. */
@Component({
  selector: 'b-resource-booking',
  imports: [BChanges, BReport, BReservations, PageTabs],
  template: `
    <page-tabs [menu]="menu" />
    @switch (tab) {
      @case ('bookings') {
        <b-reservations />
      }
      @case ('changes') {
        <b-changes />
      }
      @case ('report') {
        <b-report />
      }
    }
  `,
  styles: ':host { display: block; }',
})
export class BResourceBooking {
  private readonly _globals = inject(UIRouterGlobals);

  protected readonly menu = bookingTabs(inject(PermissionService));

  protected get tab(): string {
    return shownTab(this.menu, this._globals.params['page']);
  }
}
