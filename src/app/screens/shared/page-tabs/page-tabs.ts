import { Component, inject, input } from '@angular/core';
import { TabItem } from '../../services/navigation-service';
import { BNavigation } from '../b-navigation/b-navigation';
import { SlNavigation } from '../sliders/sl-navigation/sl-navigation';
import { DeviceService } from '../../../ui/layout/device-service';

/** A page's tabs in the form that fits the window. They come directly before the sheet, and stand on its edge. */
@Component({
  selector: 'page-tabs',
  imports: [BNavigation, SlNavigation],
  template: `
    @if (deviceService.isMobileScreen()) {
      <sl-navigation [menu]="menu()" [params]="params()" />
    } @else {
      <b-navigation [menu]="menu()" [params]="params()" />
    }
  `,
  styles: ':host { display: block; }',
})
export class PageTabs {
  protected readonly deviceService = inject(DeviceService);

  readonly menu = input.required<TabItem[]>();
  /** Each tab is a page of its own. */
  readonly params = input(false);
}
