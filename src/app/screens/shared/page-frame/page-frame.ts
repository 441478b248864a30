import { Component, inject } from '@angular/core';
import { RouteClassService } from '../../../core/routing/route-class-service';
import { ParkedMenu } from '../../services/parked-menu';

/**
 * The room around a page's content, beside the parked menu and above the footer; a click beside the content lands on
 * it. It fades while the menu comes back.
 */
@Component({
  selector: 'page-frame',
  template: '<ng-content />',
  styleUrl: './page-frame.scss',
  host: {
    class: 'container',
    role: 'main',
    '[class._docked]': 'parkedMenu.isParked',
    '[class._animation-out]': 'parkedMenu.isParked && routeClassService.isMenuIn',
  },
})
export class PageFrame {
  protected readonly parkedMenu = inject(ParkedMenu);
  protected readonly routeClassService = inject(RouteClassService);
}
