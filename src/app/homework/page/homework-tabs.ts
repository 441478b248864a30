import { Component, inject, input } from '@angular/core';
import { TabItem } from '../../screens/services/navigation-service';
import { BNavigation } from '../../screens/shared/b-navigation/b-navigation';
import { SlNavigation } from '../../screens/shared/sliders/sl-navigation/sl-navigation';
import { DeviceService } from '../../ui/layout/device-service';

/** The tabs that everybody has. */
export const listTabs = (): TabItem[] => [
  { name: 'HOMEWORK.CURRENT', params: { page: 'current' } },
  { name: 'HOMEWORK.PAST', params: { page: 'past' } },
];

@Component({
  selector: 'homework-tabs',
  imports: [BNavigation, SlNavigation],
  template: `
    @if (deviceService.isMobileScreen()) {
      <sl-navigation [menu]="menu()" />
    } @else {
      <b-navigation [menu]="menu()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    b-navigation {
      display: block;
      position: relative;
      margin: 0 var(--s4) -1px;
    }
  `,
})
export class HomeworkTabs {
  protected readonly deviceService = inject(DeviceService);

  readonly menu = input.required<TabItem[]>();
}
